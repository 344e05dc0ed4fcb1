import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, type TextInput, View } from 'react-native';
import { useScrollTo } from '../page/Scroller';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Text } from '../text/Text';
import { colors, corners, space, touchSize, type } from '../theme';

/** What all fields have, beside `value` and `onChange`. */
export interface FieldProps {
  label?: string;
  /** The label stands above already, as a heading. */
  hideLabel?: boolean;
  required?: boolean;
  /** What is wrong with the value, in the field's own words. */
  error?: string;
  /** A quiet hint under the field while there is no error. */
  note?: string;
  disabled?: boolean;
  /** From `useForm`: grows when the field has the first error, and brings it into view. */
  attempt?: number;
}

interface LabelledProps extends Omit<FieldProps, 'disabled'> {
  /** Takes the keyboard when the field comes into view. */
  input?: RefObject<TextInput | null>;
  children: ReactNode;
}

/** What every field has around it: the label above, the error below. */
export function Labelled({
  label,
  hideLabel,
  required,
  error,
  note,
  attempt,
  input,
  children,
}: LabelledProps) {
  const whole = useRef<View>(null);
  const scrollTo = useScrollTo();
  useEffect(() => {
    if (!attempt) return;
    input?.current?.focus();
    scrollTo(whole.current);
  }, [attempt]);

  return (
    <View ref={whole} style={styles.field}>
      {!!label && !hideLabel && (
        <Text kind="note" tone="quiet">
          {label}
          {required && (
            <Text kind="note" tone="red">
              {' *'}
            </Text>
          )}
        </Text>
      )}
      {children}
      {error ? (
        <Text role="alert" tone="red" style={styles.below}>
          {error}
        </Text>
      ) : (
        !!note && (
          <Text kind="note" tone="quiet">
            {note}
          </Text>
        )
      )}
    </View>
  );
}

interface BoxProps extends FieldProps, LabelledProps {
  focused?: boolean;
  icon?: IconName;
  onIcon?: () => void;
  /** Puts a cross at the end that empties the field. */
  onClear?: () => void;
}

/** A field whose value stands in a box. */
export function Field({ disabled, focused, icon, onIcon, onClear, children, ...around }: BoxProps) {
  return (
    <Labelled {...around}>
      <View
        style={[
          styles.box,
          focused && [styles.marked, { borderColor: colors.blue }],
          !!around.error && [styles.marked, { borderColor: colors.red }],
          disabled && { backgroundColor: colors.ground },
        ]}
      >
        {icon && (
          <Pressable
            aria-hidden
            focusable={false}
            tabIndex={-1}
            disabled={!onIcon}
            onPress={onIcon}
            style={styles.icon}
          >
            <Icon name={icon} size={16} color={colors.quiet} />
          </Pressable>
        )}
        {children}
        {onClear && (
          <Pressable
            role="button"
            aria-label={`Clear ${around.label ?? ''}`.trim()}
            onPress={() => onClear()}
            style={styles.end}
          >
            <Icon name="times-circle" size={16} color={colors.quiet} />
          </Pressable>
        )}
      </View>
    </Labelled>
  );
}

interface PickedFieldProps extends FieldProps {
  text?: string;
  placeholder?: string;
  icon: IconName;
  onPress: () => void;
  onClear?: () => void;
}

/** A field whose value is picked: looks like the others and opens something when pressed. */
export function PickedField({ text, placeholder, icon, onPress, onClear, ...field }: PickedFieldProps) {
  const clears = !!text && !field.disabled && onClear;
  return (
    <Field {...field} onClear={clears || undefined}>
      <Pressable
        role="button"
        aria-label={[field.label, text || placeholder].filter(Boolean).join(', ')}
        aria-disabled={!!field.disabled}
        disabled={!!field.disabled}
        onPress={() => onPress()}
        style={[styles.picked, clears && { paddingRight: 0 }]}
      >
        <Text tone={text ? 'plain' : 'quiet'} style={styles.value}>
          {text || placeholder}
        </Text>
        {!clears && <Icon name={icon} size={16} color={colors.quiet} />}
      </Pressable>
    </Field>
  );
}

const styles = StyleSheet.create({
  field: { gap: space.tiny },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: touchSize + 2,
    backgroundColor: colors.card,
    borderWidth: 1,
    borderColor: '#cbd3e1',
    borderRadius: corners.control,
  },
  // The border grows outwards, so that the value stays where it is.
  marked: { borderWidth: 2, margin: -1 },
  icon: { paddingLeft: space.medium, minHeight: touchSize, justifyContent: 'center' },
  end: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  picked: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.page - 2,
    paddingVertical: space.small,
  },
  value: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22 },
  below: { ...type.text, fontSize: 14, lineHeight: 20 },
});
