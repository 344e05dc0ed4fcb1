import { useState } from 'react';
import { dateText, timeText } from '@/basics';
import { Overlay } from '../dialogs/Overlay';
import { Later } from '../page/Later';
import { corners } from '../theme';
import { type FieldProps, PickedField } from './Field';

const load = () => import('./DateTimePickers');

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
  return (
    <Overlay open={open} onClose={onCancel} closeOnPressMask label={label} style={panel} ownScroll>
      <Later load={load}>{({ DatePicker }) => <DatePicker {...picker} onCancel={onCancel} />}</Later>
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

export interface TimeFieldProps extends FieldProps {
  /** "HH:mm" */
  value?: string | null;
  onChange: (value: string) => void;
  placeholder?: string;
}

export function TimeField({ value, onChange, placeholder = 'Select time', ...field }: TimeFieldProps) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <PickedField
        {...field}
        text={timeText(value)}
        placeholder={placeholder}
        icon="clock"
        onPress={() => setOpen(true)}
        onClear={field.required ? undefined : () => onChange('')}
      />
      <Overlay open={open} onClose={close} closeOnPressMask label={field.label || placeholder} style={panel}>
        <Later load={load}>
          {({ TimePicker }) => (
            <TimePicker
              value={value}
              onCancel={close}
              onPick={(time) => {
                close();
                onChange(time);
              }}
            />
          )}
        </Later>
      </Overlay>
    </>
  );
}

const panel = { width: 344, maxWidth: '100%', borderRadius: corners.card } as const;
