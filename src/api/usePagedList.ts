import { type InfiniteData, useInfiniteQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useAccount } from '@/storage';
import { ask, sayProblem, type Words } from './ask';
import { queryClient } from './queryClient';
import type { ApiCallResult, Reply } from './result';
import { keyOf } from './useLoad';
import { useReturn } from './useReturn';

export interface PagedList<Row, Beside = undefined> {
  name: string;
  input?: unknown;
  /** Pages are counted from 0. */
  ask: (page: number) => Promise<ApiCallResult>;
  rows: (reply: Reply) => Row[];
  idOf: (row: Row) => string;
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
}

/** A row that moved to a later page while pages were read shows once. */
function withoutRepeats<Row>(rows: Row[], idOf: (row: Row) => string) {
  return [...new Map(rows.map((row) => [idOf(row), row])).values()];
}

/** Reads a list page by page: a failed page is asked for again and none is skipped. */
export function usePagedList<Row, Beside = undefined>(list: PagedList<Row, Beside>) {
  const { name, input, idOf, pageSize, words, onReturn = true } = list;
  const account = useAccount();
  const when = list.when !== false && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const queryKey = keyOf(account, name, input);
  const query = useInfiniteQuery({
    queryKey,
    enabled: when,
    initialPageParam: 0,
    queryFn: async ({ pageParam }): Promise<Page<Row, Beside>> => {
      try {
        const reply = await ask(() => list.ask(pageParam));
        return { rows: list.rows(reply), total: list.total?.(reply), beside: list.beside?.(reply) };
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

  type Pages = InfiniteData<Page<Row, Beside>, number>;
  const changePages = (change: (data: Pages) => Pages) =>
    queryClient.setQueryData<Pages>(queryKey, (data) => data && change(data));

  const refresh = async () => {
    setPulled(true);
    changePages(({ pages, pageParams }) => ({
      pages: pages.slice(0, 1),
      pageParams: pageParams.slice(0, 1),
    }));
    await query.refetch();
    setPulled(false);
  };

  useReturn(() => onReturn && when && void query.refetch());

  return {
    rows: withoutRepeats(query.data?.pages.flatMap((page) => page.rows) ?? [], idOf),
    total: query.data?.pages.at(-1)?.total,
    beside: query.data?.pages.at(-1)?.beside,
    /** Every page is there. */
    complete: query.data !== undefined && !query.hasNextPage,
    loading: when && query.isPending && query.isFetching,
    loadingMore: query.isFetchingNextPage,
    failed: query.isError,
    /** Asks for the next page; at the end, or while one is coming, it does nothing. */
    more: () => void (query.hasNextPage && !query.isFetching && query.fetchNextPage()),
    retry: () => void (query.data ? query.fetchNextPage() : query.refetch()),
    refresh,
    refreshing: pulled,
    /** Puts a changed row in the place of the one with its id. */
    replace: (changed: Row) =>
      changePages((data) => ({
        ...data,
        pages: data.pages.map((page) => ({
          ...page,
          rows: page.rows.map((row) => (idOf(row) === idOf(changed) ? changed : row)),
        })),
      })),
  };
}
