import { Children, type ReactNode } from 'react';
import { View } from 'react-native';
import { space } from '../theme';
import { useNarrow } from './useNarrow';

/** Cards two to a row, or one below the other where two don't fit; those beside each other are equally high when they have `flex: 1`. */
export function Grid({ children }: { children: ReactNode }) {
  const cards = Children.toArray(children);
  const narrow = useNarrow();
  const rows = narrow
    ? cards.map((card) => [card])
    : cards.flatMap((card, at) => (at % 2 ? [] : [[card, cards[at + 1]]]));
  return (
    <View style={{ gap: space.medium }}>
      {rows.map((row, at) => (
        <View key={at} style={{ flexDirection: 'row', gap: space.medium }}>
          {row.map((card, side) => (
            <View key={side} style={{ flex: 1 }}>
              {card}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}
