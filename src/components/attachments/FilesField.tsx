import type { PickedFile } from '@/platform/files';
import { type FieldProps, Labelled } from '../fields/Field';
import { Attachments } from './Attachments';
import { chooseFiles, type FileRules, type Judged } from './chooseFiles';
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
export const FilesField = ({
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
}: FilesFieldProps) => (
  <Labelled {...around}>
    <Attachments
      files={value}
      disabled={disabled}
      onRemove={disabled ? undefined : ({ uri }) => onChange(value.filter((file) => file.uri !== uri))}
      addLabel={addLabel}
      note={hint}
      onAdd={
        single && value.length > 0
          ? undefined
          : async () => {
              const judged = judge && ((picked: PickedFile[]) => judge(picked, value));
              const held = value.length;
              onChange([...value, ...(await chooseFiles({ held, single, types, rules, judge: judged }))]);
            }
      }
    />
  </Labelled>
);

export const pickedOf = (files: ShownFile[]) => files.filter((file): file is PickedFile => 'type' in file);
