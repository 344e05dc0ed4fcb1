import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { useInsets } from './useInsets';
import { useNarrow } from './useNarrow';

export interface HeaderBarProps {
  title: string;
  /** A quiet line under the title. */
  note?: string;
  onBack?: () => void;
  right?: ReactNode;
}

/** The bar at the top of every page. */
export function HeaderBar({ title, note, onBack, right }: HeaderBarProps) {
  const { top } = useInsets();
  const narrow = useNarrow();
  return (
    <View style={[styles.bar, { paddingTop: top }, narrow && styles.wraps]}>
      <View style={styles.start}>
        {onBack && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Back"
            onPress={onBack}
            style={styles.back}
          >
            <Icon name="arrow-left" size={18} color={colors.ink} />
          </Pressable>
        )}
        <View style={styles.titles}>
          <Text
            kind={narrow ? 'heading' : 'title'}
            accessibilityRole="header"
            numberOfLines={narrow ? undefined : 2}
          >
            {title}
          </Text>
          {!!note && (
            <Text kind="note" tone="quiet">
              {note}
            </Text>
          )}
        </View>
      </View>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: space.page,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  // The right end goes below a title that needs its room.
  wraps: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  start: { flexDirection: 'row', alignItems: 'center', flexGrow: 1, flexShrink: 1, minWidth: 0 },
  back: {
    width: touchSize,
    height: touchSize,
    marginLeft: -space.page,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // A long word breaks instead of pushing the right end out.
  titles: { flexGrow: 1, flexShrink: 1, minWidth: 0, paddingVertical: space.small },
});
