import { Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Icon, space, Text, touchSize } from '@/components';

interface Props {
  text: string;
  /** What it says to screen readers. */
  label: string;
  onPress: () => void;
}

/** On the blue banner: a choice that can be changed. */
export const BannerChip = ({ text, label, onPress }: Props) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={styles.touch}>
    <View style={styles.chip}>
      <Text kind="strong" tone="blue">
        {text}
      </Text>
      <Icon name="chevron-right" size={12} color={colors.blue} />
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  touch: { minHeight: touchSize, justifyContent: 'center', alignSelf: 'flex-start' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    paddingHorizontal: space.small,
    paddingVertical: space.tiny,
    borderRadius: corners.status,
    backgroundColor: colors.card,
  },
});
