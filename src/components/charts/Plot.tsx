import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import { ticksOf } from './ticks';

export interface Series {
  label: string;
  color: string;
  /** One for each place. */
  values: number[];
}

export interface ChartProps {
  /** What stands along the bottom: days, roles. */
  places: string[];
  series: Series[];
  /** Where the upright axis ends; at the highest value unless given. */
  top?: number;
  /** What the places are. */
  across?: string;
  /** What the values count. */
  up?: string;
}

interface PlotProps extends ChartProps {
  /** The least room for one place; what doesn't fit scrolls sideways. */
  room: number;
  /** Stands for a series in the legend. */
  mark: (series: Series, at: number) => ReactNode;
  /** Draws the values; `y` is how far one lies below the top. */
  children: (plot: { width: number; y: (value: number) => number }) => ReactNode;
}

export const plotHeight = 160;

/** All values in words. */
const wordsOf = ({ places, series }: ChartProps) =>
  series
    .map(
      ({ label, values }) =>
        `${label}: ${places.map((place, at) => `${place} ${values[at] ?? 0}`).join(', ')}`,
    )
    .join('. ');

/** Where places stand close together, only one of several is named, under the middle of them. */
function namesOf(places: string[], width: number) {
  const least = Math.ceil((26 * places.length) / width) || 1;
  const over = least + ((least + 1) % 2);
  const starts = places.map((_, at) => at).filter((at) => at % over === 0);
  return starts.map((at) => {
    const group = places.slice(at, at + over);
    return { name: group.length === over ? group[(over - 1) / 2] : '', over: group.length };
  });
}

/** The axes and the legend around lines or bars. */
export function Plot({ room, mark, children, ...chart }: PlotProps) {
  const { places, series, across, up } = chart;
  const [wide, setWide] = useState(0);
  const width = Math.max(wide, places.length * room);
  const all = series.flatMap(({ values }) => values);
  const [bottom, top] = [Math.min(0, ...all), Math.max(1, chart.top ?? 0, ...all)];
  const y = (value: number) => (plotHeight * (top - value)) / (top - bottom);
  const ticks = ticksOf(top, bottom);
  return (
    <View style={styles.all}>
      {!!up && (
        <Text kind="note" tone="quiet">
          {up}
        </Text>
      )}
      <View style={styles.row}>
        <View aria-hidden>
          {ticks.map((tick) => (
            <Text
              key={tick}
              kind="note"
              tone="quiet"
              maxFontSizeMultiplier={1.2}
              style={[styles.tick, { top: y(tick) + above - 9 }]}
            >
              {tick}
            </Text>
          ))}
          {/* Keeps the room of the widest number. */}
          <Text kind="note" maxFontSizeMultiplier={1.2} style={styles.widest}>
            {ticks.map(String).sort((one, other) => other.length - one.length)[0]}
          </Text>
        </View>
        <ScrollView
          horizontal
          tabIndex={width > wide ? 0 : undefined}
          onLayout={({ nativeEvent }) => setWide(nativeEvent.layout.width)}
        >
          <View accessible role="img" aria-label={wordsOf(chart)} style={{ width }}>
            <View style={{ height: plotHeight + above + below }}>
              {ticks.map((tick) => (
                <View key={tick} style={[styles.line, { top: y(tick) + above }]} />
              ))}
              <View style={styles.plot}>{children({ width, y })}</View>
            </View>
            <View style={styles.row}>
              {namesOf(places, width).map(({ name, over }, at) => (
                <Text
                  key={at}
                  kind="note"
                  tone="quiet"
                  center
                  maxFontSizeMultiplier={1.2}
                  style={{ flex: over, paddingHorizontal: 1 }}
                >
                  {name}
                </Text>
              ))}
            </View>
          </View>
        </ScrollView>
      </View>
      {!!across && (
        <Text kind="note" tone="quiet" center>
          {across}
        </Text>
      )}
      <View style={styles.legend}>
        {series.map((one, at) => (
          <View key={one.label} style={styles.entry}>
            {mark(one, at)}
            <Text kind="note">{one.label}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/** Room for the number of the highest bar, and for half the lowest one of the axis. */
const above = 20;
const below = 9;

const styles = StyleSheet.create({
  all: { gap: space.tiny },
  row: { flexDirection: 'row' },
  tick: { position: 'absolute', right: space.tiny + 2, fontVariant: ['tabular-nums'] },
  widest: { opacity: 0, marginRight: space.tiny + 2 },
  plot: { position: 'absolute', top: above, left: 0, right: 0, height: plotHeight },
  line: { position: 'absolute', left: 0, right: 0, height: 1, backgroundColor: colors.line },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: space.page },
  entry: { flexDirection: 'row', alignItems: 'center', gap: space.tiny + 2 },
});
