import { View } from 'react-native';
import { Attachments, Button, Card, FilesField, space, Text, TextField } from '@/components';
import { type FileSet, isUnnamed, upTo25MB } from './fileSets';

const types = [
  'image/*',
  'application/pdf',
  'text/csv',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
];

interface Props {
  value: FileSet[];
  onChange: (sets: FileSet[]) => void;
  error?: string;
  disabled?: boolean;
}

/** Several sets of files, each with its name. One that the portal holds can only lose files. */
export function FileSets({ value, onChange, error, disabled }: Props) {
  const replace = (at: number, ...by: FileSet[]) =>
    onChange(value.flatMap((set, place) => (place === at ? by : set)));
  return (
    <View style={{ gap: space.medium }}>
      {value.map((set, at) => (
        <Card key={at}>
          <View style={{ gap: space.medium, pointerEvents: disabled ? 'none' : 'auto' }}>
            {set.id ? (
              <>
                <Text kind="heading">{set.name}</Text>
                <Attachments
                  files={set.files}
                  onRemove={(file) => replace(at, { ...set, files: set.files.filter((one) => one !== file) })}
                />
              </>
            ) : (
              <>
                <TextField
                  label="Attachment Name"
                  required
                  error={error && isUnnamed(set) ? error : undefined}
                  value={set.name}
                  onChange={(name) => replace(at, { ...set, name })}
                />
                <FilesField
                  value={set.files}
                  types={types}
                  judge={upTo25MB}
                  hint="Pictures, PDF, CSV and XLSX, each up to 25 MB"
                  onChange={(files) => replace(at, { ...set, files })}
                />
              </>
            )}
            <Button kind="plain" label="Remove This Set" onPress={() => replace(at)} />
          </View>
        </Card>
      ))}
      <Button
        kind="tint"
        icon="plus"
        label="Add a Set of Files"
        disabled={disabled}
        onPress={() => onChange([...value, { name: '', files: [] }])}
      />
    </View>
  );
}
