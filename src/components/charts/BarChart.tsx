import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { type ChartProps, Plot, plotHeight } from './Plot';

/** Bars beside each other at each place, with their numbers. */
export const BarChart = (props: ChartProps) => {
  // A bar alone at its place has room for a long number.
  const width = props.series.length > 1 ? 32 : 64;
  return (
    <Plot
      {...props}
      room={75}
      mark={({ color }) => <View style={[styles.mark, { backgroundColor: color }]} />}
    >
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
  body: { width: 20, borderTopLeftRadius: 4, borderTopRightRadius: 4 },
  number: { width: '100%', fontVariant: ['tabular-nums'] },
});
