import type { Id } from '@/storage';
import { TextField, type TextFieldProps } from './TextField';

interface Props extends Omit<TextFieldProps, 'value' | 'onChange' | 'keyboardType'> {
  /** As it is stored, or the digits that were typed. */
  value: Id;
  onChange: (digits: string) => void;
}

/** Takes digits only. */
export const NumberField = ({ value, onChange, ...field }: Props) => (
  <TextField
    {...field}
    keyboardType="number-pad"
    value={String(value)}
    onChange={(text) => /^\d*$/.test(text) && onChange(text)}
  />
);
