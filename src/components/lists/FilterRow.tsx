import type { ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { SideScroller } from './SideScroller';

/** Filters of several kinds above a list: `FilterDateSelection`, `Choice pill`. It reaches to the screen's edges. */
export const FilterRow = ({ children }: { children: ReactNode }) => (
  <SideScroller
    keyboardShouldPersistTaps="handled"
    style={styles.scroller}
    contentContainerStyle={styles.row}
  >
    <View style={styles.label}>
      <Icon name="filter" size={14} color={colors.quiet} />
      <Text tone="quiet">Filter</Text>
    </View>
    {children}
  </SideScroller>
);

export interface FilterPillProps {
  label?: string;
  /** What is chosen. */
  text?: string;
  placeholder?: string;
  icon: IconName;
  disabled?: boolean;
  onPress: () => void;
  /** Puts a cross in the icon's place while something is chosen. */
  onClear?: () => void;
}

export function FilterPill({ label, text, placeholder, icon, disabled, onPress, onClear }: FilterPillProps) {
  const clears = !!text && onClear;
  // Beside a long name the next filter still peeps out; a day, a period or a year is never cut.
  const shown = text || placeholder || '';
  const isLong = shown.length > 12 && !/^[\d/ -]+$/.test(shown);
  const maxWidth = useWindowDimensions().width * 0.4;
  return (
    <View style={[styles.pill, !!text && styles.chosen]}>
      <Pressable
        role="button"
        aria-label={[label, text || placeholder].filter(Boolean).join(', ')}
        aria-disabled={!!disabled}
        disabled={!!disabled}
        onPress={onPress}
        style={[styles.value, !clears && { paddingRight: space.page }]}
      >
        <Text numberOfLines={1} style={[styles.caption, isLong && { maxWidth }]}>
          <Text tone="quiet" style={styles.caption}>{`${label}: `}</Text>
          {text || placeholder}
        </Text>
        {!clears && <Icon name={icon} size={14} color={colors.quiet} />}
      </Pressable>
      {clears && (
        <Pressable role="button" aria-label={`Clear ${label}`} onPress={() => clears()} style={styles.cross}>
          <Icon name="times-circle" size={16} color={colors.quiet} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  scroller: { marginHorizontal: -space.page },
  row: { gap: space.small, paddingHorizontal: space.page },
  label: { flexDirection: 'row', alignItems: 'center', gap: space.small, paddingRight: space.tiny },
  pill: {
    flexDirection: 'row',
    borderWidth: 1,
    borderRadius: touchSize / 2,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
  chosen: { borderColor: colors.blue, backgroundColor: colors.blueTint },
  value: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingLeft: space.page,
  },
  caption: { fontSize: 14, lineHeight: 20 },
  cross: { width: touchSize, alignItems: 'center', justifyContent: 'center' },
});
