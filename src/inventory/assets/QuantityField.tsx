import { show, toast } from '@/basics';
import { TextField, type TextFieldProps } from '@/components';
import { isQuantity } from '../rules';

interface Props extends Omit<TextFieldProps, 'value' | 'onChange' | 'keyboardType'> {
  value: string;
  onChange: (quantity: string) => void;
  /** Said when something else than a quantity is typed. */
  refusal: string;
  /** The most that there is; without it there is no limit. */
  most?: number;
  tooMuch?: string;
}

/** Takes quantities, which may have decimals. */
export const QuantityField = ({ value, onChange, refusal, most, tooMuch = '', ...field }: Props) => (
  <TextField
    maxLength={10}
    {...field}
    keyboardType="decimal-pad"
    value={value}
    onChange={(text) => {
      const typed = text.trim();
      if (!isQuantity(typed)) show(toast(refusal));
      // What is too much by now can still be taken away digit by digit.
      else if (most !== undefined && Number(typed) > Math.max(most, Number(value) || 0)) show(toast(tooMuch));
      else onChange(typed);
    }}
  />
);
