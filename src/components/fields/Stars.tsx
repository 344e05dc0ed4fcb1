import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import { SvgIcon } from '../pictures/SvgIcon';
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

const star = 'l3 6.2 6.8 .9-5 4.7 1.3 6.7-6.1-3.3-6.1 3.3 1.3-6.7-5-4.7 6.8-.9z';
const stars = five.map((place) => `M${24 * place - 12} 2.7${star}`).join('');

/** One picture: a list draws hundreds of them. */
const drawn = (value: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 24"><clipPath id="given"><rect width="${24 * value}" height="24"/></clipPath><path d="${stars}" fill="none" stroke="${colors.amber}" stroke-width="1.8" stroke-linejoin="round"/><path d="${stars}" fill="${colors.amber}" clip-path="url(#given)"/></svg>`;

/** A rating of up to five stars, to read or to give. */
export function Stars({ value, onChange, disabled }: Props) {
  if (!onChange) {
    return (
      <View role="img" aria-label={`${value} of 5 stars`}>
        <SvgIcon size={5 * small} height={small} xml={drawn(Math.min(5, Math.max(0, value)))} />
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
  stars: { flexDirection: 'row', justifyContent: 'center' },
  star: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
