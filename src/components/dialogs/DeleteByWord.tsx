import { useState } from 'react';
import { TextField } from '../fields/TextField';
import { Text } from '../text/Text';
import { Dialog } from './Dialog';

interface Props {
  open: boolean;
  /** What would be gone, by its name. */
  what?: string;
  question: string;
  explanation: string;
  /** To be typed as it stands. */
  word: string;
  /** Said when something else was typed. */
  wrongWord: string;
  running: boolean;
  onDelete: () => void;
  onClose: () => void;
}

/** Deletes what many depend on: a tap by mistake isn't enough. */
export const DeleteByWord = ({ open, ...props }: Props) => open && <Typing {...props} />;

function Typing(props: Omit<Props, 'open'>) {
  const { what, question, explanation, word, wrongWord, running, onDelete, onClose } = props;
  const [typed, setTyped] = useState('');
  const [error, setError] = useState<string>();
  return (
    <Dialog
      open
      title={question}
      message={explanation}
      onClose={running ? undefined : onClose}
      action={{
        label: 'Yes',
        loading: running,
        onPress: () => (typed.trim() === word ? onDelete() : setError(wrongWord)),
      }}
      cancel={{ label: 'No', disabled: running, onPress: onClose }}
    >
      {!!what && <Text kind="strong">{what}</Text>}
      <TextField
        placeholder={`Please type ${word}`}
        autoCapitalize="characters"
        disabled={running}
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
