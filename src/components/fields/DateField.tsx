import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { dateText } from '@/basics';
import { Overlay } from '../dialogs/Overlay';
import { Later } from '../page/Later';
import { corners } from '../theme';
import { type FieldProps, PickedField } from './Field';

export const loadPickers = () => import('./DateTimePickers');

export interface DayPickerProps {
  open: boolean;
  label: string;
  /** "YYYY-MM-DD" */
  value?: string | null;
  from?: string;
  to?: string;
  onPick: (value: string) => void;
  onCancel: () => void;
}

/** The calendar that picks a day, for whatever opens it. */
export function DayPicker({ open, label, onCancel, ...picker }: DayPickerProps) {
  // The list of years scrolls by itself, but a low window doesn't hold the whole calendar.
  const fits = useWindowDimensions().height > 600;
  return (
    <Overlay open={open} onClose={onCancel} closeOnPressMask label={label} style={panel} ownScroll={fits}>
      <Later load={loadPickers}>{({ DatePicker }) => <DatePicker {...picker} onCancel={onCancel} />}</Later>
    </Overlay>
  );
}

export interface DateFieldProps extends FieldProps {
  /** "YYYY-MM-DD" */
  value?: string | null;
  /** Given an empty text when the day is taken away; a `required` one can only be changed. */
  onChange: (value: string) => void;
  placeholder?: string;
  /** The first and the last day that can be picked, "YYYY-MM-DD". */
  from?: string;
  to?: string;
}

export function DateField({
  value,
  onChange,
  placeholder = 'Select date',
  from,
  to,
  ...field
}: DateFieldProps) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <PickedField
        {...field}
        text={dateText(value)}
        placeholder={placeholder}
        icon="calendar-alt"
        onPress={() => setOpen(true)}
        onClear={field.required ? undefined : () => onChange('')}
      />
      <DayPicker
        open={open}
        label={field.label || placeholder}
        value={value}
        from={from}
        to={to}
        onCancel={close}
        onPick={(day) => {
          close();
          onChange(day);
        }}
      />
    </>
  );
}

export const panel = { width: 344, maxWidth: '100%', borderRadius: corners.card } as const;
