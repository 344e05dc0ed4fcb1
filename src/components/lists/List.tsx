import { FlashList, type FlashListRef } from '@shopify/flash-list';
import type { ReactElement, Ref } from 'react';
import { Platform, View } from 'react-native';
import { crashReports } from '@/platform/crashReports';
import { ErrorBoundary } from '../page/ErrorBoundary';
import { useInsets } from '../page/useInsets';
import { Text } from '../text/Text';
import { space } from '../theme';
import { End, type ListState, NoRows } from './ListEnds';
import { RefreshControl } from './RefreshControl';

export interface ListProps<Item> extends ListState {
  rows: readonly Item[];
  renderRow: (row: Item, at: number) => ReactElement | null;
  keyOf: (row: Item) => string;
  header?: ReactElement | null;
  refreshing?: boolean;
  gap?: number;
  ref?: Ref<FlashListRef<Item>>;
  /** Told how far the list is scrolled, in points. */
  onScroll?: (from: number) => void;
}

/** Rows with the same key, as where the portal left their ids out, would be taken for one. */
function differentKeys<Item>(rows: readonly Item[], keyOf: (row: Item) => string): string[] {
  const times = new Map<string, number>();
  return rows.map((row) => {
    const key = keyOf(row);
    const before = times.get(key) ?? 0;
    times.set(key, before + 1);
    return before ? `${key} ${before}` : key;
  });
}

const brokenRow = () => <Text tone="quiet">This record can't be shown.</Text>;

/** One odd record costs its own row, not the list. */
function drawn(draw: () => ReactElement | null) {
  try {
    return draw();
  } catch (error) {
    crashReports.error(error);
    return brokenRow();
  }
}

/** In a browser a row that leaves the view would hand the keyboard's focus to the one that takes its place. */
const rowsOfTheirOwn = { getItemType: (_: unknown, at: number) => at, maxItemsInRecyclePool: 0 };

/**
 * Any list that can grow long; `usePagedList` gives what it needs:
 * `<List {...notices} renderRow={...} />`. It fills a place with a height of its own: a
 * `Screen ownScroll`, or a view with `flex: 1`.
 */
export function List<Item>(props: ListProps<Item>) {
  const { rows, renderRow, keyOf, header, gap = space.medium } = props;
  const { refresh, refreshing = false } = props;
  const insets = useInsets();
  const keys = differentKeys(rows, keyOf);
  return (
    <FlashList
      ref={props.ref}
      onScroll={props.onScroll && (({ nativeEvent }) => props.onScroll?.(nativeEvent.contentOffset.y))}
      data={rows}
      renderItem={({ item, index }) => (
        <ErrorBoundary of={item} fallback={brokenRow}>
          {drawn(() => renderRow(item, index))}
        </ErrorBoundary>
      )}
      keyExtractor={(_, index) => keys[index] ?? ''}
      {...(Platform.OS === 'web' && rowsOfTheirOwn)}
      contentContainerStyle={{ padding: space.page, paddingBottom: space.page + insets.bottom }}
      ItemSeparatorComponent={() => <View style={{ height: gap }} />}
      ListHeaderComponent={header && <View style={{ paddingBottom: gap }}>{header}</View>}
      ListEmptyComponent={<NoRows {...props} />}
      ListFooterComponent={rows.length > 0 ? <End {...props} /> : null}
      onEndReached={() => !props.failed && props.more?.()}
      onEndReachedThreshold={0.5}
      refreshControl={refresh && <RefreshControl refreshing={refreshing} onRefresh={refresh} />}
      // A new row at the top is seen, not scrolled away above the others.
      maintainVisibleContentPosition={{ disabled: true }}
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
    />
  );
}
