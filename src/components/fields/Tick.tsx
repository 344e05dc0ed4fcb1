import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';

export interface TickProps {
  label: string;
  checked: boolean;
  disabled?: boolean;
}

/** The whole line is pressed, not only its box. */
export function Tick({
  role,
  label,
  checked,
  disabled,
  onPress,
  children,
}: TickProps & { role: 'checkbox' | 'radio' | 'switch'; onPress: () => void; children: React.ReactNode }) {
  return (
    <Pressable
      role={role}
      aria-label={label}
      aria-checked={checked}
      aria-disabled={!!disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.line, (pressed || disabled) && { opacity: 0.6 }]}
    >
      {role !== 'switch' && children}
      <Text style={styles.label}>{label}</Text>
      {role === 'switch' && <View style={{ pointerEvents: 'none' }}>{children}</View>}
    </Pressable>
  );
}

export const styles = StyleSheet.create({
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
});
