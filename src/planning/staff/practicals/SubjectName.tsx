import { useState } from 'react';
import { Dialog, TextField } from '@/components';

/** What speaks against a name. */
export function nameProblem(name: string): string | undefined {
  if (!name) return 'Subject name should not be empty.';
  if (name.length < 4) return 'Subject name should not be less than 4 characters.';
  if (name.length > 100) return 'Subject name should not be more than 100 characters.';
  return undefined;
}

interface Props {
  /** Of a subject that is renamed. */
  name?: string;
  saving: boolean;
  onSave: (name: string) => void;
  onClose: () => void;
}

/** Names a new subject, or another one anew. */
export function SubjectName({ name = '', saving, onSave, onClose }: Props) {
  const [typed, setTyped] = useState(name);
  const [error, setError] = useState<string>();
  const save = () => {
    const problem = nameProblem(typed);
    setError(problem);
    if (!problem) onSave(typed);
  };
  return (
    <Dialog
      open
      title={name ? 'Update Subject' : 'Add Subject'}
      onClose={saving ? undefined : onClose}
      action={{ label: 'Save', loading: saving, onPress: save }}
      cancel={{ label: 'Cancel', disabled: saving, onPress: onClose }}
    >
      <TextField
        label="Subject name"
        value={typed}
        error={error}
        onChange={(text) => {
          setTyped(text);
          setError(undefined);
        }}
      />
    </Dialog>
  );
}
