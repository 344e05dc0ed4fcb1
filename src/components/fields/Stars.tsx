import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import { colors, touchSize } from '../theme';

interface Props {
  /** Of five; 0 when there is no rating. */
  value: number;
  /** Without it the rating can only be read, and may lie between two stars. */
  onChange?: (value: number) => void;
  disabled?: boolean;
}

const five = [1, 2, 3, 4, 5];
const small = 15;

const Row = ({ name, color }: { name: 'star' | 'star-o'; color: string }) => (
  <View style={styles.row}>
    {five.map((star) => (
      <Icon key={star} name={name} size={small} color={color} />
    ))}
  </View>
);

/** A rating of up to five stars, to read or to give. */
export function Stars({ value, onChange, disabled }: Props) {
  if (!onChange) {
    const width = Math.min(5, Math.max(0, value)) * small;
    return (
      <View role="img" aria-label={`${value} of 5 stars`} style={styles.read}>
        <Row name="star-o" color={colors.amber} />
        <View style={[styles.filled, { width }]}>
          <Row name="star" color={colors.amber} />
        </View>
      </View>
    );
  }
  return (
    <View role="radiogroup" aria-label="Rating" style={styles.stars}>
      {five.map((star) => (
        <Pressable
          key={star}
          role="radio"
          aria-label={star === 1 ? '1 star' : `${star} stars`}
          aria-checked={star === value}
          aria-disabled={!!disabled}
          disabled={!!disabled}
          onPress={() => onChange(star)}
          style={styles.star}
        >
          <Icon name={star <= value ? 'star' : 'star-o'} size={30} color={colors.amber} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  read: { width: 5 * small, height: small },
  row: { width: 5 * small, flexDirection: 'row' },
  filled: { position: 'absolute', overflow: 'hidden' },
  stars: { flexDirection: 'row', justifyContent: 'center' },
  star: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
