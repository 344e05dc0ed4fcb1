import { replaceEqualDeep, useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useSignedIn } from '@/storage';
import { type Accept, sayProblem, type Words } from './ask';
import {
  isMixedUp,
  type KnownRows,
  keyIn,
  latestRows,
  type Page,
  pageAfter,
  type Rules,
  withPage,
} from './pages';
import { queryClient } from './queryClient';
import { readOn, readPage } from './readPages';
import type { ApiCallResult, Reply } from './result';
import { checkReader, queryKeyOf } from './useLoad';
import { useReconnect } from './useReconnect';
import { useReturn } from './useReturn';

export interface PagedList<Row, Beside = undefined> extends Rules<Row> {
  name: string;
  path?: string;
  input?: unknown;
  /** Pages are counted from 0; `known` are the rows that are there already. */
  ask: (page: number, known: readonly Row[]) => Promise<ApiCallResult>;
  accept?: Accept;
  /** The portal refuses this list while there is nothing in it. */
  refusedIfEmpty?: boolean;
  rows: (reply: Reply) => Row[];
  /** Rows that aren't drawn but belong to their page: it is read on until something shows. */
  shown?: (row: Row) => boolean;
  /** How many rows there are in all, where the portal tells it. */
  total?: (reply: Reply) => number;
  /** What the portal tells beside the rows, such as counts. */
  beside?: (reply: Reply) => Beside;
  words?: Words;
  when?: boolean;
  onReturn?: boolean;
}

/** So many are read anew after a change; what somebody has scrolled to below them stays as it was. */
const mostPages = 30;

const everyRow = () => true;

/** What a request has brought, to be joined to the list as it is by then. */
class Arrived<Known> {
  constructor(readonly joinedTo: (now: Known | undefined) => Known) {}
}

/** What the next request is for: the following page, the first one beside those known, or all anew. */
type Wish = 'more' | 'top' | 'anew';

/**
 * Reads a list page by page: a failed page is asked for again and none is skipped. Coming back to it keeps the rows
 * and asks for the first page only; after an action that `changes` it, as many as are known are read anew. It gives
 * what a `List` takes: `<List {...list} renderRow={...} />`.
 */
export function usePagedList<Row, Beside = undefined>(list: PagedList<Row, Beside>) {
  type Known = KnownRows<Row, Beside>;
  const { pageSize, onReturn = true, shown = everyRow } = list;
  const keyOf = keyIn(list);
  const account = useSignedIn();
  const when = list.when !== false && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const wish = useRef<Wish>('top');
  const [lastWish, setLastWish] = useState<Wish>('top');
  const turn = useRef(0);
  const queryKey = queryKeyOf(account, list, 'list');
  checkReader(queryKey, list.rows);

  const state = () => queryClient.getQueryState<Known>(queryKey);

  /** The following page, and those after it while they bring nothing that shows. */
  const readNext = async (before: Known) => {
    const pages: Page<Row, Beside>[] = [];
    let read = before;
    do {
      const page = { ...(await readPage(list, pageAfter(read, list), read.rows)), before: read.rows };
      pages.push(page);
      read = withPage(read, page, list);
    } while (!read.complete && read.rows.filter(shown).length <= before.rows.filter(shown).length);
    return new Arrived<Known>((now) =>
      pages.reduce((known, page) => withPage(known, page, list), now ?? before),
    );
  };

  /** Something in the list was changed, on whichever page it stands: all that were known are read anew. */
  const readAnew = async (first: Page<Row, Beside>, before: Known) => {
    const pages = Math.min(before.nextPage, mostPages);
    const read = await readOn(list, first, ({ nextPage }) => nextPage >= pages, pages);
    return new Arrived<Known>((now) => {
      const rows = latestRows({ rows: read.rows, before: before.rows }, now?.rows ?? [], list);
      if (!now || read.complete || now.nextPage <= mostPages) return { ...read, rows };
      const there = new Set(rows.map(keyOf));
      const below = now.rows.slice(now.rows.findLastIndex((row) => there.has(keyOf(row))) + 1);
      return { ...now, ...read, rows: [...rows, ...below], nextPage: now.nextPage };
    });
  };

  const query = useQuery<Known>({
    queryKey,
    enabled: when,
    // The one moment at which nothing else changes the list: a page is joined to it as it is by then.
    structuralSharing: (now, next) =>
      replaceEqualDeep(now, next instanceof Arrived ? next.joinedTo(now as Known | undefined) : next),
    queryFn: async () => {
      const wanted = wish.current;
      wish.current = 'top';
      turn.current++;
      const mine = turn.current;
      setLastWish(wanted);
      const before = wanted === 'anew' ? undefined : queryClient.getQueryData<Known>(queryKey);
      const isOutdated = wanted === 'top' && state()?.isInvalidated;
      try {
        // What is joined to the list takes its place only once it has been joined.
        if (wanted === 'more' && before) return (await readNext(before)) as unknown as Known;
        const first = { ...(await readPage(list, 0, [], true)), before: before?.rows };
        const arrived = new Arrived<Known>((now) => withPage(now, first, list)) as unknown as Known;
        if (!before || before.nextPage === 1) return arrived;
        // Where it was asked for anew meanwhile, nobody waits for this answer any more.
        const isChanged = isOutdated && turn.current === mine;
        if (!isChanged && !isMixedUp(before, first.rows, list)) return arrived;
        if (isChanged) queryClient.setQueryData(queryKey, arrived);
        return (await readAnew(first, before)) as unknown as Known;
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
    await askFor('anew');
    setPulled(false);
  };
  useReturn(() => onReturn && when && state()?.fetchStatus === 'idle' && void askFor('top'));
  useReconnect(when && query.isError, () => state()?.fetchStatus === 'idle' && void askFor(lastWish));

  const rows = query.data?.rows.filter(shown) ?? [];
  const complete = query.data?.complete ?? false;
  /** By what is known at this moment, which may not have been drawn yet. */
  const more = () => {
    const now = state();
    if (when && now?.fetchStatus === 'idle' && now.data && !now.data.complete) void askFor('more');
  };

  // A page of which nothing is drawn leaves the list nothing to scroll.
  const stuck =
    list.shown !== undefined &&
    rows.length < pageSize / 2 &&
    query.data !== undefined &&
    !complete &&
    !query.isFetching &&
    !query.isError;
  useEffect(() => {
    if (stuck) more();
  }, [stuck]);

  const change = (key: string, changed: Row[]) =>
    queryClient.setQueryData<Known>(queryKey, (data) => {
      if (!data) return data;
      const rows = data.rows.flatMap((row) => (keyOf(row) === key ? changed : [row]));
      // A row that was taken away has left the list like one that no longer matches.
      return { ...data, rows, left: (data.left ?? 0) - (data.rows.length - rows.length) };
    });

  return {
    rows,
    keyOf,
    beside: query.data?.beside,
    /** Every page is there. */
    complete,
    loading: when && (query.isPending ? query.isFetching : stuck && rows.length === 0),
    loadingMore: query.isFetching && lastWish === 'more' && query.data !== undefined,
    failed: query.isError,
    /** Nothing is there, or the portal has failed to list it: it may have refused both. */
    refused: list.refusedIfEmpty === true && complete && rows.length === 0 && !query.isError,
    /** Asks for the next page; at the end, or while one is coming, it does nothing. */
    more,
    retry: () => void askFor(lastWish),
    refresh,
    refreshing: pulled,
    /** Puts a changed row in the place of the one with its key. */
    replace: (row: Row) => change(keyOf(row), [row]),
    /** Takes away a row that is gone. */
    remove: (row: Row) => change(keyOf(row), []),
  };
}
