import { replaceEqualDeep, useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useSignedIn } from '@/storage';
import { type Accept, ask, sayProblem, type Words } from './ask';
import { type KnownRows, latestRows, type Page, pageAfter, withPage } from './pages';
import { queryClient } from './queryClient';
import type { ApiCallResult, Reply } from './result';
import { checkReader, queryKeyOf } from './useLoad';
import { useReconnect } from './useReconnect';
import { useReturn } from './useReturn';

export interface PagedList<Row, Beside = undefined> {
  name: string;
  path?: string;
  input?: unknown;
  /** Pages are counted from 0; `known` are the rows that are there already. */
  ask: (page: number, known: readonly Row[]) => Promise<ApiCallResult>;
  accept?: Accept;
  rows: (reply: Reply) => Row[];
  keyOf: (row: Row) => string;
  /** Rows that aren't drawn but belong to their page: it is read on until something shows. */
  shown?: (row: Row) => boolean;
  /** For a list of what can change here, such as the unread ones: whether a row still belongs to it. */
  matches?: (row: Row) => boolean;
  /** How many rows there are in all; without it a short page is the last one. */
  total?: (reply: Reply) => number;
  /** What the portal tells beside the rows, such as counts. */
  beside?: (reply: Reply) => Beside;
  pageSize: number;
  words?: Words;
  when?: boolean;
  onReturn?: boolean;
}

/** So many are read anew after a change; somebody who has scrolled on further gets the first one only. */
const mostPages = 10;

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
  const { keyOf, pageSize, onReturn = true } = list;
  const account = useSignedIn();
  const when = list.when !== false && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const wish = useRef<Wish>('top');
  const [lastWish, setLastWish] = useState<Wish>('top');
  const turn = useRef(0);
  const queryKey = queryKeyOf(account, list, 'list');
  checkReader(queryKey, list.rows);

  const state = () => queryClient.getQueryState<Known>(queryKey);

  const readPage = async (page: number, known: readonly Row[]): Promise<Page<Row, Beside>> => {
    const reply = await ask(() => list.ask(page, known), { accept: list.accept, mayRepeat: true });
    const total = list.total?.(reply);
    return {
      page,
      rows: list.rows(reply),
      total: Number.isFinite(total) ? total : undefined,
      beside: list.beside?.(reply),
    };
  };

  /** Something in the list was changed, on whichever page it stands: all that were known are read anew. */
  const readOn = async (first: Page<Row, Beside>, count: number) => {
    let read: Known = withPage(undefined, first, list);
    for (let length = 0; !read.complete && read.rows.length < count && read.rows.length > length; ) {
      length = read.rows.length;
      const next = await readPage(pageAfter(read, list), read.rows);
      read = withPage(read, { ...next, before: read.rows }, list);
    }
    return new Arrived<Known>((now) => ({
      ...read,
      rows: latestRows({ rows: read.rows, before: first.before }, now?.rows ?? [], list),
    }));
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
      const page = wanted === 'more' && before ? pageAfter(before, list) : 0;
      try {
        const first = {
          ...(await readPage(page, page > 0 && before ? before.rows : [])),
          before: before?.rows,
        };
        const arrived = new Arrived<Known>((now) => withPage(now, first, list)) as unknown as Known;
        // Where it was asked for anew meanwhile, nobody waits for this answer any more.
        const isWanted = isOutdated && turn.current === mine;
        if (!isWanted || !before || before.nextPage > mostPages) return arrived;
        queryClient.setQueryData(queryKey, arrived);
        return (await readOn(first, before.rows.length)) as unknown as Known;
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

  const rows = query.data?.rows.filter(list.shown ?? (() => true)) ?? [];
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
    loading: when && (query.isPending ? query.isFetching : stuck && rows.length === 0),
    loadingMore: query.isFetching && lastWish === 'more' && query.data !== undefined,
    failed: query.isError,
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
