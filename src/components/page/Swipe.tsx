import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';

interface Props {
  /** Only the tabs themselves lead on. */
  off?: boolean;
  /** The names of the pages from left to right, and the one in view. */
  names: readonly string[];
  value?: string;
  onChange: (name: string) => void;
  children: ReactNode;
}

const shortest = 60;

/** A mouse marks text with the same movement. */
const isFinger = ({ nativeEvent }: GestureResponderEvent) =>
  !String((nativeEvent as { type?: string }).type).startsWith('mouse');

/** A sideways stroke over a page leads to the one beside it. What scrolls sideways itself keeps its strokes. */
export function Swipe({ off, names, value = '', onChange, children }: Props) {
  const go = useRef((_step: number) => {});
  useEffect(() => {
    go.current = (step) => {
      const next = names[names.indexOf(value) + step];
      if (next !== undefined) onChange(next);
    };
  });
  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (event, { dx, dy }) =>
        isFinger(event) && Math.abs(dx) > 20 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderRelease: (_, { dx }) => {
        if (Math.abs(dx) >= shortest) go.current(dx < 0 ? 1 : -1);
      },
    }),
  );
  return (
    <View {...(off ? undefined : panHandlers)} style={[styles.all, !off && styles.swiped]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flex: 1 },
  // A browser leaves sideways strokes to the page.
  swiped: { touchAction: 'pan-y' } as object,
});
