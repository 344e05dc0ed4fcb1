import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Text } from '../text/Text';
import { colors, corners, space, touchSize, type } from '../theme';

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
}

export const RequiredMark = () => (
  <Text kind="note" tone="red">
    {' *'}
  </Text>
);

/** What every field has around its value: the label above, the border, the error below. */
export function Field({
  label,
  hideLabel,
  required,
  error,
  note,
  disabled,
  focused,
  icon,
  onIcon,
  children,
}: FieldProps & { focused?: boolean; icon?: IconName; onIcon?: () => void; children: ReactNode }) {
  return (
    <View style={styles.field}>
      {!!label && !hideLabel && (
        <Text kind="note" tone="quiet">
          {label}
          {required && <RequiredMark />}
        </Text>
      )}
      <View
        style={[
          styles.box,
          focused && [styles.marked, { borderColor: colors.blue }],
          !!error && [styles.marked, { borderColor: colors.red }],
          disabled && { backgroundColor: colors.ground },
        ]}
      >
        {icon && (
          <Pressable aria-hidden focusable={false} disabled={!onIcon} onPress={onIcon} style={styles.icon}>
            <Icon name={icon} size={16} color={colors.quiet} />
          </Pressable>
        )}
        {children}
      </View>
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

/** A field whose value is picked: looks like the others and opens something when pressed. */
export function PickedField({
  text,
  placeholder,
  icon,
  onPress,
  ...field
}: FieldProps & { text?: string; placeholder?: string; icon: IconName; onPress: () => void }) {
  return (
    <Field {...field}>
      <Pressable
        role="button"
        aria-label={[field.label, text || placeholder].filter(Boolean).join(', ')}
        aria-disabled={!!field.disabled}
        disabled={!!field.disabled}
        onPress={() => onPress()}
        style={styles.picked}
      >
        <Text tone={text ? 'plain' : 'quiet'} style={[styles.value, { flex: 1, minWidth: 0 }]}>
          {text || placeholder}
        </Text>
        <Icon name={icon} size={16} color={colors.quiet} />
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
  picked: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.page - 2,
    paddingVertical: space.small,
  },
  value: { fontSize: 16, lineHeight: 22 },
  below: { ...type.text, fontSize: 14, lineHeight: 20 },
});
