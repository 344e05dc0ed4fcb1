import { useEffect, useRef } from 'react';
import type { PickedFile } from '@/platform/files';
import { type FieldProps, Labelled } from '../fields/Field';
import { Attachments } from './Attachments';
import { chooseFiles, type FileRules, type Judged, judgeFiles } from './chooseFiles';
import type { ShownFile } from './FilePreview';

export interface FilesFieldProps extends FieldProps {
  /** Files that the portal holds, and those picked now: `pickedOf` gives the ones to send. */
  value: ShownFile[];
  onChange: (value: ShownFile[]) => void;
  rules?: FileRules;
  /** In the place of the rules; given the files that the field holds too. */
  judge?: (picked: PickedFile[], value: ShownFile[]) => Judged;
  addLabel?: string;
  /** Under the button, such as the kinds of files that are taken. */
  hint?: string;
  /** MIME types that the device offers; every file unless given. */
  types?: string[];
  /** Takes one file. */
  single?: boolean;
}

/** The files of a form. */
export function FilesField({
  value,
  onChange,
  rules,
  judge,
  types,
  addLabel,
  hint,
  single,
  disabled,
  ...around
}: FilesFieldProps) {
  // A phone copies what was chosen for a while; meanwhile the form is typed on, and maybe more is chosen.
  const latest = useRef({ value, onChange });
  useEffect(() => {
    latest.current = { value, onChange };
  });
  const add = async () => {
    const judgeAll = (picked: PickedFile[]) => {
      const held = latest.current.value;
      return judge ? judge(picked, held) : judgeFiles(picked, held.length, rules);
    };
    const chosen = await chooseFiles({ single, types, judge: judgeAll });
    const { value: held, onChange: change } = latest.current;
    if (chosen.length > 0) change(single ? chosen : [...held, ...chosen]);
  };
  return (
    <Labelled {...around}>
      <Attachments
        files={value}
        disabled={disabled}
        onRemove={disabled ? undefined : ({ uri }) => onChange(value.filter((file) => file.uri !== uri))}
        addLabel={addLabel}
        note={hint}
        onAdd={single && value.length > 0 ? undefined : add}
      />
    </Labelled>
  );
}

export const pickedOf = (files: ShownFile[]) => files.filter((file): file is PickedFile => 'type' in file);
