/*
 * Draws a title between two arrows, with room below it for whatever the caller adds. The bar keeps
 * no position of its own: a press hands the wanted index to `onMove`, and the arrows follow once
 * the caller passes the new `at`.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { colors, Icon, space, Text, touchSize } from '@/components';

export interface PollPlace {
  /** Which of the polls is shown, counted from 0. */
  at: number;
  count: number;
  onMove: (at: number) => void;
}

interface Props extends PollPlace {
  title: string;
  /** Under the title. */
  children: ReactNode;
}

/** Names the poll on the screen and leads to the one before and the one after it. */
export function PollBar({ title, at, count, onMove, children }: Props) {
  const arrow = (label: string, icon: string, to: number) => {
    // With `count` 3 and `at` 2 the next arrow would lead to 3 and is disabled, while the other
    // leads to 1. A single poll disables both, so `onMove` gets no index outside 0 to `count` - 1.
    const ends = to < 0 || to >= count;
    return (
      <Pressable
        role="button"
        aria-label={label}
        aria-disabled={ends}
        disabled={ends}
        onPress={() => onMove(to)}
        style={[styles.arrow, ends && { opacity: 0.3 }]}
      >
        <Icon name={icon} size={18} color={colors.blue} />
      </Pressable>
    );
  };
  return (
    <View style={styles.bar}>
      {arrow('Previous poll', 'chevron-left', at - 1)}
      <View style={styles.title}>
        <Text kind="heading" center>
          {title}
        </Text>
        {children}
      </View>
      {arrow('Next poll', 'chevron-right', at + 1)}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: space.small,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  arrow: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, alignItems: 'center', gap: space.tiny },
});
