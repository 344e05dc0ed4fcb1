import type { PickedFile } from '@/platform/files';
import { type FieldProps, Labelled } from '../fields/Field';
import { Attachments } from './Attachments';
import { chooseFiles, type FileRules } from './chooseFiles';
import type { ShownFile } from './FilePreview';

interface Props extends Omit<FieldProps, 'disabled'> {
  /** Files that the portal holds, and those picked now: `pickedOf` gives the ones to send. */
  value: ShownFile[];
  onChange: (value: ShownFile[]) => void;
  rules?: FileRules;
  /** MIME types that the device offers; every file unless given. */
  types?: string[];
}

/** The files of a form. */
export const FilesField = ({ value, onChange, rules, types, ...around }: Props) => (
  <Labelled {...around}>
    <Attachments
      files={value}
      onRemove={({ uri }) => onChange(value.filter((file) => file.uri !== uri))}
      onAdd={async () => onChange([...value, ...(await chooseFiles({ held: value.length, types, rules }))])}
    />
  </Labelled>
);

export const pickedOf = (files: ShownFile[]) => files.filter((file): file is PickedFile => 'type' in file);
