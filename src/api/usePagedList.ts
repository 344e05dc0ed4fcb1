import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useSignedIn } from '@/storage';
import { sayProblem } from './ask';
import { type KnownRows, keyIn, type PagedList } from './pages';
import { queryClient } from './queryClient';
import { readAgain, readMore, readTop } from './readPages';
import { checkReader, queryKeyOf } from './useLoad';
import { useReconnect } from './useReconnect';
import { useReturn } from './useReturn';

/** What the next request is for: the following page, the list as far as it is known, or its first page alone. */
type Wish = 'more' | 'known' | 'first';

const everyRow = () => true;

/**
 * Reads a list page by page: a failed page is asked for again and none is skipped. Coming back to it keeps the place: only
 * the first page is asked for, and all that are known where it tells that rows have come or gone, or after an action that
 * `changes` the list. It gives what a `List` takes: `<List {...list} renderRow={...} />`.
 */
export function usePagedList<Row, Beside = undefined>(list: PagedList<Row, Beside>) {
  type Known = KnownRows<Row, Beside>;
  const { pageSize, onReturn = true, shown = everyRow } = list;
  const keyOf = keyIn(list);
  const account = useSignedIn();
  const when = list.when !== false && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const wish = useRef<Wish>('known');
  /** What to ask for after a failure: where it was a refresh, whoever has scrolled on keeps the place. */
  const [again, setAgain] = useState<Wish>('known');
  const queryKey = queryKeyOf(account, list, 'list');
  checkReader(queryKey, list.rows);

  const state = () => queryClient.getQueryState<Known>(queryKey);

  const read = (wanted: Wish, before: Known | undefined, isOutdated: boolean): Promise<Known> => {
    if (!before || wanted === 'first') return readTop(list, before);
    return wanted === 'more' ? readMore(list, before) : readAgain(list, before, isOutdated);
  };

  /** Rows that were changed here while the answer was on its way stay as they were changed. */
  const withChanges = (answer: Known, before: Known | undefined): Known => {
    const old = new Set(before?.rows);
    const changed = state()?.data?.rows.filter((row) => !old.has(row)) ?? [];
    const latest = new Map(changed.map((row) => [keyOf(row), row]));
    return { ...answer, rows: answer.rows.map((row) => latest.get(keyOf(row)) ?? row) };
  };

  const query = useQuery<Known>({
    queryKey,
    enabled: when,
    // Each answer gives new rows, also when they say the same: else a `List` at its end wouldn't ask for more.
    structuralSharing: false,
    queryFn: async () => {
      const wanted = wish.current;
      wish.current = 'known';
      setAgain(wanted === 'more' ? 'more' : 'known');
      const { data: before, isInvalidated = false } = state() ?? {};
      try {
        return withChanges(await read(wanted, before, isInvalidated), before);
      } catch (error) {
        sayProblem(error, list.words);
        throw error;
      }
    },
  });

  const askFor = (wanted: Wish) => {
    wish.current = wanted;
    return query.refetch();
  };
  const refresh = async () => {
    if (!when) return;
    setPulled(true);
    await askFor('first');
    setPulled(false);
  };
  useReturn(() => onReturn && when && state()?.fetchStatus === 'idle' && void askFor('known'));
  useReconnect(when && query.isError, () => state()?.fetchStatus === 'idle' && void askFor(again));

  const rows = query.data?.rows.filter(shown) ?? [];
  const complete = query.data?.complete ?? false;
  /** By what is known at this moment, which may not have been drawn yet. */
  const more = () => {
    const now = state();
    if (when && now?.fetchStatus === 'idle' && now.data && !now.data.complete) void askFor('more');
  };

  // A page of which nothing shows leaves the list nothing to scroll, so the next one is asked for at once.
  const isBare =
    list.shown !== undefined &&
    query.data !== undefined &&
    !complete &&
    !query.isError &&
    (rows.length < pageSize / 2 || !query.data.rows.slice(-pageSize).some(shown));
  const goesOn = isBare && !query.isFetching;
  useEffect(() => {
    if (goesOn) more();
  }, [goesOn]);

  const change = (key: string, changed: Row[]) =>
    queryClient.setQueryData<Known>(
      queryKey,
      (data) => data && { ...data, rows: data.rows.flatMap((row) => (keyOf(row) === key ? changed : [row])) },
    );

  return {
    rows,
    keyOf,
    beside: query.data?.beside,
    /** Every page is there. */
    complete,
    loading: when && (query.isPending ? query.isFetching : isBare && rows.length === 0),
    /** Something is being read, and the list goes on after it. */
    loadingMore: query.isFetching && query.data !== undefined && !complete,
    failed: query.isError,
    /** Nothing is there, or the portal has failed to list it: it may have refused both. */
    refused: list.refusedIfEmpty === true && complete && rows.length === 0 && !query.isError,
    /** Asks for the next page; at the end, or while one is coming, it does nothing. */
    more,
    retry: () => void askFor(again),
    refresh,
    refreshing: pulled,
    /** Puts a changed row in the place of the one with its key. */
    replace: (row: Row) => change(keyOf(row), [row]),
    /** Takes away a row that is gone. */
    remove: (row: Row) => change(keyOf(row), []),
  };
}
