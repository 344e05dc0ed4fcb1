import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { type FieldProps, Labelled } from './Field';

interface TickProps {
  role: 'checkbox' | 'radio' | 'switch';
  label: string;
  /** Mixed: some of what belongs to it. */
  checked: boolean | 'mixed';
  disabled?: boolean;
  /** The label is the heading of what stands below it. */
  strong?: boolean;
  /** Drawn in the label's place, where it is more than plain words. */
  content?: ReactNode;
  /** Without it the line can only be read. */
  onPress?: () => void;
  /** The mark. */
  children: ReactNode;
}

/** The whole line is pressed, not only its box. */
export function Tick({ role, label, strong, content, checked, disabled, onPress, children }: TickProps) {
  const still = disabled || !onPress;
  return (
    <Pressable
      role={role}
      aria-label={label}
      aria-checked={checked}
      aria-disabled={still}
      disabled={still}
      onPress={onPress}
      style={({ pressed }) => [styles.line, (pressed || disabled) && { opacity: 0.6 }]}
    >
      {role !== 'switch' && children}
      {content ? (
        <View style={styles.label}>{content}</View>
      ) : (
        <Text kind={strong ? 'heading' : 'text'} style={styles.label}>
          {label}
        </Text>
      )}
      {role === 'switch' && <View style={{ pointerEvents: 'none' }}>{children}</View>}
    </Pressable>
  );
}

/** A field that is on or off. */
export interface TickedFieldProps
  extends Pick<FieldProps, 'error' | 'note' | 'disabled' | 'attempt'>,
    Pick<TickProps, 'strong' | 'content'> {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

/** A line of its own, with its error below. */
export const TickedField = ({
  role,
  label,
  strong,
  content,
  value,
  onChange,
  disabled,
  children,
  ...around
}: TickedFieldProps & Pick<TickProps, 'role' | 'children'>) => (
  <Labelled {...around}>
    <Tick {...{ role, label, strong, content, disabled }} checked={value} onPress={() => onChange(!value)}>
      {children}
    </Tick>
  </Labelled>
);

export const RadioMark = ({ on }: { on: boolean }) => (
  <View style={[styles.box, { borderRadius: 11 }, on && { borderColor: colors.blue }]}>
    {on && <View style={styles.dot} />}
  </View>
);

export const CheckMark = ({ on }: { on: boolean | 'mixed' }) => (
  <View
    style={[
      styles.box,
      { borderRadius: 6 },
      on && { backgroundColor: colors.blue, borderColor: colors.blue },
    ]}
  >
    {on && <Icon name={on === 'mixed' ? 'minus' : 'check'} size={12} color={colors.white} />}
  </View>
);

const styles = StyleSheet.create({
  line: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  label: { flex: 1 },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.quiet,
  },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.blue },
});
