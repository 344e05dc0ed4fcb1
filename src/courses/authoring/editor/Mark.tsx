import { Pressable, StyleSheet, View } from 'react-native';
import { colors, Icon, touchSize } from '@/components';

interface Props {
  /** One of several, or any number of them. */
  role: 'radio' | 'checkbox';
  /** What it belongs to stands beside it and has a press of its own. */
  label: string;
  on: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** A tick that stands alone. */
export const Mark = ({ role, label, on, disabled = false, onPress }: Props) => (
  <Pressable
    role={role}
    aria-label={label}
    aria-checked={on}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={[styles.touch, disabled && { opacity: 0.4 }]}
  >
    <View style={[styles.box, role === 'radio' && { borderRadius: 11 }, on && styles.on]}>
      {on && <Icon name="check" size={12} color={colors.white} />}
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  touch: { width: touchSize, minHeight: touchSize, alignItems: 'center', justifyContent: 'center' },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 6,
    borderColor: colors.quiet,
  },
  on: { backgroundColor: colors.blue, borderColor: colors.blue },
});
