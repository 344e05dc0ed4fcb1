import {
  hashKey,
  type InfiniteData,
  type QueryKey,
  replaceEqualDeep,
  useInfiniteQuery,
} from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useAccount } from '@/storage';
import { ask, sayProblem, type Words } from './ask';
import { queryClient } from './queryClient';
import type { ApiCallResult, Reply } from './result';
import { queryKeyOf } from './useLoad';
import { useReturn } from './useReturn';

export interface PagedList<Row, Beside = undefined> {
  name: string;
  input?: unknown;
  /** Pages are counted from 0. */
  ask: (page: number) => Promise<ApiCallResult>;
  rows: (reply: Reply) => Row[];
  keyOf: (row: Row) => string;
  /** How many rows there are in all; without it a short page is the last one. */
  total?: (reply: Reply) => number;
  /** What the portal tells beside the rows, such as counts. */
  beside?: (reply: Reply) => Beside;
  pageSize: number;
  words?: Words;
  when?: boolean;
  onReturn?: boolean;
}

interface Page<Row, Beside> {
  rows: Row[];
  total?: number;
  beside?: Beside;
  /** Grows with every request and every change: of two versions of a page the later one counts. */
  version: number;
}

type Pages<Row> = InfiniteData<Page<Row, unknown>, number>;

const changePages = <Row>(key: QueryKey, change: (data: Pages<Row>) => Pages<Row>) =>
  queryClient.setQueryData<Pages<Row>>(key, (data) => data && change(data));

let versions = 0;
const nextVersion = () => ++versions;

/** A row that was replaced while another page was on its way stays replaced when that one arrives. */
function latestPages(known: unknown, arrived: unknown) {
  const before = (known as Pages<unknown> | undefined)?.pages ?? [];
  const { pages, pageParams } = arrived as Pages<unknown>;
  const latest = pages.map((page, at) => {
    const earlier = before[at];
    return earlier && earlier.version > page.version ? earlier : page;
  });
  return replaceEqualDeep(known, { pages: latest, pageParams });
}

const keepFirstPage = (key: QueryKey) =>
  changePages(key, ({ pages, pageParams }) => ({
    pages: pages.slice(0, 1),
    pageParams: pageParams.slice(0, 1),
  }));

/** A row that moved to a later page while pages were read shows once. */
function withoutRepeats<Row>(rows: Row[], keyOf: (row: Row) => string) {
  return [...new Map(rows.map((row) => [keyOf(row), row])).values()];
}

/**
 * Reads a list page by page: a failed page is asked for again and none is skipped. It gives what a `List` takes:
 * `<List {...list} renderRow={...} />`.
 */
export function usePagedList<Row, Beside = undefined>(list: PagedList<Row, Beside>) {
  const { name, input, keyOf, pageSize, words, onReturn = true } = list;
  const account = useAccount();
  const when = list.when !== false && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const queryKey = queryKeyOf(account, name, input);
  const query = useInfiniteQuery({
    queryKey,
    enabled: when,
    initialPageParam: 0,
    structuralSharing: latestPages,
    queryFn: async ({ pageParam }): Promise<Page<Row, Beside>> => {
      const version = nextVersion();
      try {
        const reply = await ask(() => list.ask(pageParam));
        const total = list.total?.(reply);
        return {
          rows: list.rows(reply),
          total: Number.isFinite(total) ? total : undefined,
          beside: list.beside?.(reply),
          version,
        };
      } catch (error) {
        sayProblem(error, words);
        throw error;
      }
    },
    getNextPageParam: (last, pages) => {
      const loaded = pages.length * pageSize;
      const more = last.total === undefined ? last.rows.length >= pageSize : loaded < last.total;
      return more && last.rows.length > 0 ? pages.length : undefined;
    },
  });

  // Opened again, a list starts at its top: asking for all its pages anew would take long.
  useEffect(() => () => void keepFirstPage(queryKey), [hashKey(queryKey)]);

  const refresh = async () => {
    if (!when) return;
    setPulled(true);
    keepFirstPage(queryKey);
    await query.refetch();
    setPulled(false);
  };

  useReturn(() => onReturn && when && void query.refetch());

  return {
    rows: withoutRepeats(query.data?.pages.flatMap((page) => page.rows) ?? [], keyOf),
    keyOf,
    beside: query.data?.pages.at(-1)?.beside,
    /** Every page is there. */
    complete: query.data !== undefined && !query.hasNextPage,
    loading: when && query.isPending && query.isFetching,
    loadingMore: query.isFetchingNextPage,
    failed: query.isError,
    /** Asks for the next page; at the end, or while one is coming, it does nothing. */
    more: () => void (query.hasNextPage && !query.isFetching && query.fetchNextPage()),
    retry: () => void (query.isFetchNextPageError ? query.fetchNextPage() : query.refetch()),
    refresh,
    refreshing: pulled,
    /** Puts a changed row in the place of the one with its id. */
    replace: (changed: Row) => {
      const isIt = (row: Row) => keyOf(row) === keyOf(changed);
      changePages<Row>(queryKey, ({ pages, pageParams }) => ({
        pageParams,
        pages: pages.map((page) => {
          if (!page.rows.some(isIt)) return page;
          const rows = page.rows.map((row) => (isIt(row) ? changed : row));
          return { ...page, rows, version: nextVersion() };
        }),
      }));
    },
  };
}
