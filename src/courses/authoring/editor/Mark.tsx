import { Pressable, StyleSheet } from 'react-native';
import { CheckMark, RadioMark, touchSize } from '@/components';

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
    {role === 'radio' ? <RadioMark on={on} /> : <CheckMark on={on} />}
  </Pressable>
);

const styles = StyleSheet.create({
  touch: { width: touchSize, minHeight: touchSize, alignItems: 'center', justifyContent: 'center' },
});
