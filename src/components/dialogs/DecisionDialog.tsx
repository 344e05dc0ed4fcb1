import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Button } from '../buttons/Button';
import { TextField, type TextFieldProps } from '../fields/TextField';
import { Dialog } from './Dialog';
import { dialogStyles } from './DialogContent';

interface Decision {
  label: string;
  /** Sends it, such as `run` of `useAction`; false leaves the dialog open with what was typed. */
  decide: (remark: string) => Promise<boolean>;
}

interface Props extends Pick<TextFieldProps, 'placeholder' | 'maxLength' | 'note'> {
  open: boolean;
  title: string;
  message?: string;
  /** What the text is called. */
  label?: string;
  /** What is said while the text is missing; without it the text may be left out. */
  requiredText?: string;
  /** What else is to be chosen, above the text. */
  children?: ReactNode;
  /** Usually one; the first is the filled button. None while something that they need isn't there. */
  decisions: Decision[];
  /** The text with which it opens: what was typed when it was last closed. */
  typed?: string;
  /** Given each change, where it is to outlive the application. */
  onTyped?: (typed: string) => void;
  /** Given what is typed and not sent. */
  onClose: (typed: string) => void;
}

/** Approves, rejects or cancels something, with a remark. */
export const DecisionDialog = ({ open, ...props }: Props) => open && <Deciding {...props} />;

function Deciding(props: Omit<Props, 'open'>) {
  const {
    title,
    message,
    label = 'Remark',
    requiredText,
    decisions,
    children,
    typed = '',
    onTyped,
    ...rest
  } = props;
  const { onClose, ...field } = rest;
  const [remark, setRemark] = useState(typed);
  const [error, setError] = useState<string>();
  const [under, setUnder] = useState<Decision['label']>();

  const cancel = () => onClose(remark);
  const choose = async ({ label: name, decide }: Decision) => {
    if (requiredText && !remark.trim()) return setError(requiredText);
    setUnder(name);
    const done = await decide(remark).finally(() => setUnder(undefined));
    if (done) onClose('');
  };

  return (
    <Dialog
      open
      title={title}
      message={message}
      onClose={under ? undefined : cancel}
      footer={
        <View style={dialogStyles.buttons}>
          {decisions.map((decision, at) => (
            <Button
              key={decision.label}
              full
              kind={at === 0 ? 'filled' : 'tint'}
              label={decision.label}
              loading={under === decision.label}
              disabled={under !== undefined}
              onPress={() => void choose(decision)}
            />
          ))}
          <Button full kind="plain" label="Cancel" disabled={under !== undefined} onPress={cancel} />
        </View>
      }
    >
      {children}
      <TextField
        {...field}
        multiline
        label={label}
        required={requiredText !== undefined}
        disabled={under !== undefined}
        value={remark}
        error={error}
        onChange={(text) => {
          setRemark(text);
          onTyped?.(text);
          setError(undefined);
        }}
      />
    </Dialog>
  );
}
