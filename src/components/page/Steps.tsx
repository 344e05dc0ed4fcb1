import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';

export interface StepsProps {
  /** Counted from 0. */
  at: number;
  count: number;
  onMove: (at: number) => void;
  /** What the place between the buttons opens: "all questions". */
  all: string;
  onAll: () => void;
  /** Whether "Next" is the thing to do on this page. */
  nextKind?: 'filled' | 'tint';
}

/** The foot of a page that is one of several in a row: back, on, or to any of them. */
export const Steps = ({ at, count, onMove, all, onAll, nextKind = 'filled' }: StepsProps) => (
  <View style={styles.foot}>
    <View style={styles.side}>
      {at > 0 && <Button full kind="tint" label="Prev" onPress={() => onMove(at - 1)} />}
    </View>
    <Pressable
      role="button"
      aria-label={`${at + 1} of ${count}, ${all}`}
      onPress={() => onAll()}
      style={styles.place}
    >
      <Text kind="strong" tone="blue">{`${at + 1} of ${count}`}</Text>
      <Icon name="th" size={14} color={colors.blue} />
    </Pressable>
    <View style={styles.side}>
      {at < count - 1 && <Button full kind={nextKind} label="Next" onPress={() => onMove(at + 1)} />}
    </View>
  </View>
);

const styles = StyleSheet.create({
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  side: { flexGrow: 1, minWidth: 72 },
  place: {
    minHeight: touchSize,
    paddingHorizontal: space.small,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
  },
});
