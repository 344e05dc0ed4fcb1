import { FlashList, type FlashListRef } from '@shopify/flash-list';
import type { ReactElement, ReactNode, Ref } from 'react';
import { View } from 'react-native';
import { Button } from '../buttons/Button';
import { EmptyState } from '../page/EmptyState';
import { ErrorState } from '../page/ErrorState';
import { Skeleton } from '../page/Skeleton';
import { Spinner } from '../page/Spinner';
import { useInsets } from '../page/useInsets';
import { Text } from '../text/Text';
import { space } from '../theme';
import { RefreshControl } from './RefreshControl';

export interface ListProps<Item> {
  rows: readonly Item[];
  renderRow: (row: Item, at: number) => ReactElement | null;
  keyOf: (row: Item) => string;
  /** Nothing is known yet. Rows that are known stay on the screen instead. */
  loading?: boolean;
  emptyText?: string;
  /** In place of the text. */
  empty?: ReactNode;
  header?: ReactElement | null;
  /** Asks for the next page, when the last row comes near. */
  more?: () => void;
  loadingMore?: boolean;
  /** Said under the last row when there are no more. */
  endText?: string;
  /** The first answer or the next page could not be had. */
  failed?: boolean;
  /** Asks again after that; `refresh` unless given. */
  retry?: () => void;
  refreshing?: boolean;
  refresh?: () => void;
  horizontal?: boolean;
  /** The room around the rows; 16 points at the sides unless given. */
  side?: number;
  gap?: number;
  ref?: Ref<FlashListRef<Item>>;
}

/**
 * Any list that can grow long, upright or sideways; `usePagedList` gives what it needs:
 * `<List {...notices} renderRow={...} />`. It fills a place with a height of its own: a
 * `Screen ownScroll`, or a view with `flex: 1`.
 */
export function List<Item>(props: ListProps<Item>) {
  const { rows, renderRow, keyOf, header, horizontal, side = space.page, gap = space.medium } = props;
  const { refresh, refreshing = false } = props;
  const insets = useInsets();
  const around = horizontal
    ? { paddingHorizontal: side }
    : { paddingHorizontal: side, paddingTop: side, paddingBottom: side + insets.bottom };
  return (
    <FlashList
      ref={props.ref}
      data={rows}
      renderItem={({ item, index }) => renderRow(item, index)}
      keyExtractor={keyOf}
      horizontal={horizontal}
      contentContainerStyle={around}
      ItemSeparatorComponent={() => <View style={{ width: gap, height: gap }} />}
      ListHeaderComponent={header && <View style={{ paddingBottom: gap }}>{header}</View>}
      ListEmptyComponent={<NoRows {...props} />}
      ListFooterComponent={rows.length > 0 ? <End {...props} /> : null}
      onEndReached={() => !props.failed && props.more?.()}
      onEndReachedThreshold={0.5}
      refreshControl={refresh && <RefreshControl refreshing={refreshing} onRefresh={refresh} />}
      // A new row at the top is seen, not scrolled away above the others.
      maintainVisibleContentPosition={{ disabled: true }}
      showsHorizontalScrollIndicator={false}
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
    />
  );
}

function NoRows<Item>(props: ListProps<Item>) {
  const { loading, failed, refresh, retry = refresh, empty, emptyText = 'No records found' } = props;
  if (loading) {
    return (
      <View style={{ gap: space.medium }}>
        <Skeleton count={4} />
      </View>
    );
  }
  if (failed) return <ErrorState onRetry={retry} />;
  return empty ?? <EmptyState text={emptyText} />;
}

function End<Item>({ loadingMore, failed, refresh, retry = refresh, endText }: ListProps<Item>) {
  if (!loadingMore && !failed && !endText) return null;
  return (
    <View style={{ alignItems: 'center', padding: space.page }}>
      {loadingMore ? (
        <Spinner />
      ) : failed ? (
        <Button label="Retry" icon="sync" kind="tint" onPress={retry} />
      ) : (
        <Text kind="note" tone="quiet" center>
          {endText}
        </Text>
      )}
    </View>
  );
}
