/*
 * Draws a ring chart with its legend. Slices without a positive value are dropped first, and what
 * is left feeds both the donut and the legend, so the two show the same parts. The sum of those
 * values decides between the empty state and the chart, and divides each legend row's value to
 * give its share. The total in the middle is the caller's text, not this sum.
 */
import { StyleSheet, View } from 'react-native';
import { EmptyState } from '../page/EmptyState';
import { useNarrow } from '../page/useNarrow';
import { Text } from '../text/Text';
import { space } from '../theme';
import { Donut } from './Donut';
import { percentText } from './shares';

export interface Slice {
  /**
   * Also the key of the legend row, so it has to be unique within one ring.
   */
  label: string;
  value: number;
  color: string;
  /** The value as it is read, where the plain number is not. */
  text?: string;
}

export interface RingProps {
  slices: Slice[];
  /** In the middle of the ring. */
  total: string;
  caption: string;
}

/**
 * Sizes both the donut and the box around it, so that the text laid over the box sits in the
 * middle of the ring.
 */
const size = 128;

/** The parts of a whole, each with its name, value and share. */
export function Ring({ slices, total, caption }: RingProps) {
  // Stays above the early return, since hooks must run on every render.
  const narrow = useNarrow();
  const shown = slices.filter(({ value }) => value > 0);
  const sum = shown.reduce((all, { value }) => all + value, 0);
  // Reached with no slices or none above zero. Values of 30, 10 and 0 pass with a sum of 40 and
  // give two rows, 75% and 25%.
  if (!sum) return <EmptyState icon="chart-pie" text="No records found" />;
  return (
    <View style={narrow ? styles.stack : styles.all}>
      <View style={styles.ring}>
        <Donut slices={shown} size={size} />
        <View style={[StyleSheet.absoluteFill, styles.middle]}>
          <Text
            kind={total.length > 9 ? 'note' : 'heading'}
            center
            maxFontSizeMultiplier={1.2}
            style={{ fontWeight: '600' }}
          >
            {total}
          </Text>
          <Text kind="note" tone="quiet" center maxFontSizeMultiplier={1.2}>
            {caption}
          </Text>
        </View>
      </View>
      <View style={[styles.legend, !narrow && { flex: 1 }]}>
        {shown.map(({ label, value, color, text = String(value) }) => (
          <View key={label} style={styles.row}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <View style={styles.words}>
              <Text tone="quiet">{label}</Text>
              <View style={styles.numbers}>
                <Text kind="strong" style={styles.number}>
                  {text}
                </Text>
                <Text tone="quiet" style={styles.number}>
                  {percentText(value / sum)}
                </Text>
              </View>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flexDirection: 'row', alignItems: 'center', gap: space.page },
  stack: { gap: space.page },
  ring: { width: size, height: size },
  middle: { alignItems: 'center', justifyContent: 'center', padding: space.large },
  legend: { gap: space.small },
  row: { flexDirection: 'row', gap: space.small },
  dot: { width: 12, height: 12, borderRadius: 6, marginTop: 5 },
  words: { flex: 1 },
  numbers: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.small },
  number: { fontVariant: ['tabular-nums'] },
});
