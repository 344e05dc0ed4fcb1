import { useState } from 'react';
import { type Paise, toRupees } from '@/basics';
import { TextField, type TextFieldProps } from '@/components';

interface Props extends Pick<TextFieldProps, 'label' | 'disabled'> {
  amount: Paise;
  /** Takes what is typed; answers why it can't stay like that. `left`: it isn't typed any further. */
  onEnter: (text: string, left: boolean) => string | undefined;
}

/** An amount counts as soon as it can, but is judged only when its field is left: "3000" begins with a "3". */
export function AmountField({ amount, onEnter, ...field }: Props) {
  const [typed, setTyped] = useState<string>();
  const [problem, setProblem] = useState<string>();
  return (
    <TextField
      {...field}
      keyboardType="decimal-pad"
      maxLength={20}
      value={typed ?? String(toRupees(amount))}
      error={problem}
      onChange={(text) => {
        setTyped(text);
        setProblem(undefined);
        onEnter(text, false);
      }}
      onBlur={() => {
        if (typed === undefined) return;
        setProblem(onEnter(typed, true));
        setTyped(undefined);
      }}
    />
  );
}
