import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '../buttons/Button';
import { EmptyState } from '../page/EmptyState';
import { ErrorState } from '../page/ErrorState';
import { Skeleton } from '../page/Skeleton';
import { Spinner } from '../page/Spinner';
import { Text } from '../text/Text';
import { space } from '../theme';

/** How far a list has come. */
export interface ListState {
  /** Nothing is known yet. Rows that are known stay on the screen instead. */
  loading?: boolean;
  emptyText?: string;
  /** In place of the text. */
  empty?: ReactNode;
  /** Asks for the next page, when the last row comes near. */
  more?: () => void;
  loadingMore?: boolean;
  /** Said under the last row when there are no more. */
  endText?: string;
  /** The first answer or the next page could not be had. */
  failed?: boolean;
  /** The portal refuses to list nothing, but may as well have failed: it can be asked again. */
  refused?: boolean;
  /** Asks again after that and keeps the place in the list, which `refresh` doesn't; `refresh` unless given. */
  retry?: () => void;
  refresh?: () => void;
}

/** In place of the rows while there are none. */
export function NoRows(props: ListState) {
  const { loading, failed, refused, refresh, retry = refresh } = props;
  const { emptyText = 'No records found', empty = <EmptyState text={emptyText} /> } = props;
  if (loading) {
    return (
      <View style={{ gap: space.medium }}>
        <Skeleton count={4} />
      </View>
    );
  }
  if (refused) {
    return (
      <View style={{ alignItems: 'center', gap: space.small }}>
        {empty}
        <View>
          <Button label="Refresh" icon="sync" kind="plain" onPress={refresh} />
        </View>
      </View>
    );
  }
  return failed ? <ErrorState onRetry={retry} /> : empty;
}

/** Under the last row. */
export function End({ loadingMore, failed, refresh, retry = refresh, endText }: ListState) {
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
