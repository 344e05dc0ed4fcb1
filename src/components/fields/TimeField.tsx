import { useRef, useState } from 'react';
import { StyleSheet, type TextInput } from 'react-native';
import { timeText } from '@/basics';
import { TimeInput } from '@/platform/TimeInput';
import { Overlay } from '../dialogs/Overlay';
import { Later } from '../page/Later';
import { Text } from '../text/Text';
import { colors } from '../theme';
import { loadPickers, panel } from './DateField';
import { Field, type FieldProps, PickedField } from './Field';

export interface TimeFieldProps extends FieldProps {
  /** "HH:mm" */
  value?: string | null;
  onChange: (value: string) => void;
  placeholder?: string;
}

/** The clock of a phone's application. */
function PickedTime({ value, onChange, placeholder = 'Select time', ...field }: TimeFieldProps) {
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
        <Later load={loadPickers}>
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

/** A browser's own field takes the keyboard, the mouse and the finger. */
function TypedTime({ value, onChange, placeholder = 'Select time', ...field }: TimeFieldProps) {
  const input = useRef<TextInput>(null);
  const [focused, setFocused] = useState(false);
  const clears = !!value && !field.required && !field.disabled;
  // Safari on a Mac writes "12:30" into an empty field.
  const whileEmpty = focused ? colors.quiet : 'transparent';
  return (
    <Field {...field} input={input} focused={focused} onClear={clears ? () => onChange('') : undefined}>
      {!value && !focused && (
        <Text aria-hidden tone="quiet" style={styles.placeholder}>
          {placeholder}
        </Text>
      )}
      {TimeInput && (
        <TimeInput
          ref={input}
          label={field.label || placeholder}
          value={value ?? ''}
          onChange={(time) => (time || !field.required) && onChange(time)}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          disabled={field.disabled}
          style={{ color: value ? colors.ink : whileEmpty, paddingRight: clears ? 0 : 14 }}
        />
      )}
    </Field>
  );
}

const styles = StyleSheet.create({
  placeholder: { position: 'absolute', left: 14, fontSize: 16, pointerEvents: 'none' },
});

export const TimeField = TimeInput ? TypedTime : PickedTime;
