import { type ReactNode, useState } from 'react';
import { findRow, type PagedList, useLoad } from '@/api';
import { EmptyState, ErrorState, Screen, Skeleton } from '@/components';
import { listWords } from './words';

interface Props<Row> {
  /** Where it stands while it may be changed. */
  list: PagedList<Row>;
  row: Row;
  mayChange: (now: Row) => boolean;
  children: (now: Row) => ReactNode;
}

/** Opens a form with what the portal holds by now, since a change writes over all of it. */
export function Latest<Row>({ list, row, mayChange, children }: Props<Row>) {
  const key = list.keyOf(row);
  const load = useLoad<Row | null>({
    name: list.name,
    path: list.path,
    input: [list.input, key],
    ask: async () => ({
      success: true,
      expired: false,
      APIResult: { now: await findRow(list, (one) => list.keyOf(one) === key) },
    }),
    read: ({ now = null }) => now,
    when: list.when,
    onReturn: false,
    words: listWords,
  });
  const [opened, setOpened] = useState<Row | null>();
  if (opened === undefined && load.isFresh && load.value !== undefined) setOpened(load.value);
  if (opened && mayChange(opened)) return children(opened);
  return (
    <Screen>
      {opened !== undefined ? (
        <EmptyState icon="lock" text="This can no longer be changed." />
      ) : load.failed ? (
        <ErrorState onRetry={load.refresh} />
      ) : (
        <Skeleton count={3} />
      )}
    </Screen>
  );
}
