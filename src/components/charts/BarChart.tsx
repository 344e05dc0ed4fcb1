import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { type ChartProps, Plot, plotHeight, type Series } from './Plot';

interface Props extends ChartProps {
  /** One bar at each place: all series on top of each other, with their sum. */
  stacked?: boolean;
}

/** Bars beside each other at each place, with their numbers. */
export const BarChart = ({ stacked, ...props }: Props) =>
  stacked ? <StackedBars {...props} /> : <SideBySide {...props} />;

const mark = ({ color }: Series) => <View style={[styles.mark, { backgroundColor: color }]} />;

function StackedBars(props: ChartProps) {
  const sums = props.places.map((_, place) =>
    props.series.reduce((sum, { values }) => sum + (values[place] ?? 0), 0),
  );
  return (
    <Plot {...props} top={Math.max(...sums)} room={62} mark={mark}>
      {({ y }) => (
        <View style={styles.places}>
          {sums.map((sum, place) => (
            <View key={place} style={[styles.place, styles.column]}>
              <Text kind="note" center maxFontSizeMultiplier={1.2} style={styles.number}>
                {sum}
              </Text>
              <View style={styles.stack}>
                {props.series.map(({ label, color, values }) => (
                  <View
                    key={label}
                    style={{ height: y(0) - y(values[place] ?? 0), backgroundColor: color }}
                  />
                ))}
              </View>
            </View>
          ))}
        </View>
      )}
    </Plot>
  );
}

const SideBySide = (props: ChartProps) => {
  // A bar alone at its place has room for a long number.
  const width = props.series.length > 1 ? 32 : 64;
  return (
    <Plot {...props} room={75} mark={mark}>
      {({ y }) => (
        <View style={styles.places}>
          {props.places.map((_, place) => (
            <View key={place} style={styles.place}>
              {props.series.map(({ label, color, values }) => {
                const value = values[place] ?? 0;
                return (
                  <View
                    key={label}
                    style={{ width, alignItems: 'center', marginBottom: plotHeight - y(Math.min(0, value)) }}
                  >
                    <Text kind="note" center maxFontSizeMultiplier={1.2} style={styles.number}>
                      {value}
                    </Text>
                    <View
                      style={[styles.body, { height: Math.abs(y(value) - y(0)), backgroundColor: color }]}
                    />
                  </View>
                );
              })}
            </View>
          ))}
        </View>
      )}
    </Plot>
  );
};

const styles = StyleSheet.create({
  mark: { width: 12, height: 12, borderRadius: 3 },
  places: { flexDirection: 'row', height: plotHeight },
  place: { flex: 1, flexDirection: 'row', justifyContent: 'center', alignItems: 'flex-end' },
  column: { flexDirection: 'column', justifyContent: 'flex-end', alignItems: 'center' },
  stack: { width: 20, borderTopLeftRadius: 4, borderTopRightRadius: 4, overflow: 'hidden' },
  body: { width: 20, borderTopLeftRadius: 4, borderTopRightRadius: 4 },
  number: { width: '100%', fontVariant: ['tabular-nums'] },
});
