import { Pressable, StyleSheet, View } from 'react-native';
import type { Option } from '../fields/Options';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { SideScroller } from './SideScroller';

export interface FiltersProps<Value> {
  options: Option<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  /** Where a tap on the chosen one means something too. */
  onAgain?: (value: Value) => void;
  /** What is filtered, for screen readers. */
  label?: string;
}

/** Above a list: one of a few kinds of rows to show. It reaches to the screen's edges. */
export function Filters<Value extends string | number>({
  options,
  value,
  onChange,
  onAgain,
  label,
}: FiltersProps<Value>) {
  return (
    <SideScroller style={styles.scroller} contentContainerStyle={styles.content}>
      <View role="radiogroup" aria-label={label} style={styles.row}>
        {options.map((option) => {
          const chosen = option.value === value;
          return (
            <Pressable
              key={option.value}
              role="radio"
              aria-label={option.label}
              aria-checked={chosen}
              onPress={() => (chosen ? onAgain : onChange)?.(option.value)}
              style={styles.touch}
            >
              <View style={[styles.pill, chosen && styles.chosen]}>
                <Text style={[styles.caption, chosen && { color: colors.white }]}>{option.label}</Text>
              </View>
            </Pressable>
          );
        })}
      </View>
    </SideScroller>
  );
}

const styles = StyleSheet.create({
  scroller: { marginHorizontal: -space.page },
  content: { paddingHorizontal: space.page },
  row: { flexDirection: 'row', gap: space.small },
  // The pill is lower than a finger needs; the room around it belongs to it.
  touch: { minHeight: touchSize, justifyContent: 'center' },
  pill: {
    paddingHorizontal: space.page,
    paddingVertical: 7,
    borderWidth: 1,
    borderRadius: 18,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
  chosen: { borderColor: colors.blue, backgroundColor: colors.blue },
  caption: { fontSize: 14, lineHeight: 20 },
});
