import { Pressable, StyleSheet } from 'react-native';
import { Icon, type IconName } from '@/components/Icon';
import { Text } from '@/components/Text';
import { colors, space, touchSize } from '@/components/theme';

interface Props {
  icon: IconName;
  label: string;
  value?: string;
  onPress: () => void;
}

/** One of the things to do, in a card of them. */
export function ActionRow({ icon, label, value, onPress }: Props) {
  return (
    <Pressable
      role="button"
      aria-label={[label, value].filter(Boolean).join(', ')}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && { opacity: 0.6 }]}
    >
      <Icon name={icon} size={18} color={colors.blue} />
      <Text style={{ flex: 1 }}>{label}</Text>
      {value && <Text tone="quiet">{value}</Text>}
      <Icon name="chevron-right" size={14} color={colors.quiet} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
