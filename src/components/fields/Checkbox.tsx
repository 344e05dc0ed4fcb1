/*
 * Draws a ticked field in the checkbox role, its mark following `value`.
 */
import { CheckMark, TickedField, type TickedFieldProps } from './Tick';

export const Checkbox = (field: TickedFieldProps) => (
  <TickedField {...field} role="checkbox">
    <CheckMark on={field.value} />
  </TickedField>
);
