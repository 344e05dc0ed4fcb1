import { hashKey, type QueryKey, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { type Account, useAccount } from '@/storage';
import { ask, sayProblem, type Words } from './ask';
import { queryClient } from './queryClient';
import type { ApiCallResult, Reply } from './result';
import { useReturn } from './useReturn';

/** What `useLoad` takes; `toLoad` makes it out of a request. */
export interface ToLoad<T> {
  /** The action asked; with `input` and the account it names what is kept. */
  name: string;
  /** Everything that the answer depends on: an answer to an older choice never shows under a newer one. */
  input?: unknown;
  ask: () => Promise<ApiCallResult>;
  read: (reply: Reply) => T;
  /** Runs with each new answer, before it shows. */
  done?: (value: T) => unknown;
  words?: Words;
  /** False while something that the request needs isn't known yet. */
  when?: boolean;
  /** Whether it is asked again each time the screen comes into view. */
  onReturn?: boolean;
  /** The load before it in a chain: this one asks each time that one has ended, whatever its answer. */
  after?: { ended: number };
}

/** The key under which an account's answer is kept. */
export function queryKeyOf(account: Account | undefined, name: string, input?: unknown): QueryKey {
  const { kind = 'none', userId, instituteId, childId } = account ?? {};
  return [kind, [userId, instituteId, childId].join('@'), name, input ?? null];
}

/** Reads one thing from the portal and keeps the last known answer on the screen while it asks again. */
export function useLoad<T>({
  name,
  input,
  ask: request,
  read,
  done,
  words,
  when: wanted = true,
  onReturn = true,
  after,
}: ToLoad<T>) {
  const account = useAccount();
  // A screen may still be open while its account signs out.
  const when = wanted && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const [ended, setEnded] = useState(0);
  const countedRequest = async () => {
    const result = await request();
    if (!result.expired && !result.ended) setEnded((times) => times + 1);
    return result;
  };
  const queryKey = queryKeyOf(account, name, input);
  const query = useQuery({
    queryKey,
    enabled: when && !after,
    queryFn: async () => {
      try {
        const value = read(await ask(countedRequest));
        await done?.(value);
        return { value };
      } catch (error) {
        sayProblem(error, words);
        throw error;
      }
    },
  });
  useReturn(() => onReturn && when && !after && void query.refetch());

  const turn = after?.ended ?? 0;
  const key = hashKey(queryKey);
  useEffect(() => {
    if (turn > 0 && when) void query.refetch();
  }, [turn, when, key]);

  const refresh = async () => {
    if (!when) return;
    setPulled(true);
    await query.refetch();
    setPulled(false);
  };

  const replace = (value: T) => {
    void queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, { value });
  };

  return {
    value: query.data?.value,
    /** Nothing is known yet and it is being asked. */
    loading: when && query.isPending && query.isFetching,
    asking: query.isFetching,
    failed: query.isError,
    /** How often an answer or a failure has come; without a connection none does. */
    ended,
    refreshing: pulled,
    refresh,
    /** Shows what the user has just saved; an answer still under way, which may not know of it, is dropped. */
    replace,
  };
}

/** What `useLoad` gives. */
export type Load<T> = ReturnType<typeof useLoad<T>>;
