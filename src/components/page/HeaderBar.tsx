import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { useInsets } from './useInsets';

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
  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      {onBack && (
        <Pressable accessibilityRole="button" accessibilityLabel="Back" onPress={onBack} style={styles.back}>
          <Icon name="arrow-left" size={18} color={colors.ink} />
        </Pressable>
      )}
      <View style={styles.titles}>
        <Text kind="title" accessibilityRole="header" numberOfLines={2}>
          {title}
        </Text>
        {!!note && (
          <Text kind="note" tone="quiet">
            {note}
          </Text>
        )}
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
  back: {
    width: touchSize,
    height: touchSize,
    marginLeft: -space.page,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // A long word breaks instead of pushing the right end out.
  titles: { flex: 1, minWidth: 0, paddingVertical: space.small },
});
