import { Pressable, StyleSheet } from 'react-native';
import { colors, Icon, type IconName, touchSize } from '@/components';

/** A small button with only an icon: to another week or month, to a calendar, to a meeting. */
export const IconButton = ({
  label,
  icon,
  onPress,
}: {
  label: string;
  icon: IconName;
  onPress: () => void;
}) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={styles.step}>
    <Icon name={icon} size={18} color={colors.blue} />
  </Pressable>
);

const styles = StyleSheet.create({
  step: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
