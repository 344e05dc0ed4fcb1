import { type QueryKey, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { type Account, useAccount } from '@/storage';
import { ask, sayProblem, type Words } from './ask';
import { queryClient } from './queryClient';
import type { ApiCallResult, Reply } from './result';
import { useReturn } from './useReturn';

export interface Loading<T> {
  /** The action asked; with `input` and the account it names what is kept. */
  name: string;
  /** Everything that the answer depends on: an answer to an older choice never shows under a newer one. */
  input?: unknown;
  ask: () => Promise<ApiCallResult>;
  read: (reply: Reply) => T;
  words?: Words;
  /** False while something that the request needs isn't known yet. */
  when?: boolean;
  /** Whether it is asked again each time the screen comes into view. */
  onReturn?: boolean;
}

/** The key under which an account's answer is kept. */
export function keyOf(account: Account | undefined, name: string, input?: unknown): QueryKey {
  return [account?.kind ?? 'none', `${account?.userId}@${account?.instituteId}`, name, input ?? null];
}

/** Reads one thing from the portal and keeps the last known answer on the screen while it asks again. */
export function useLoad<T>({
  name,
  input,
  ask: request,
  read,
  words,
  when = true,
  onReturn = true,
}: Loading<T>) {
  const account = useAccount();
  const [pulled, setPulled] = useState(false);
  const queryKey = keyOf(account, name, input);
  const query = useQuery({
    queryKey,
    enabled: when,
    // A screen that opens again shows what is known and asks anew.
    staleTime: 0,
    queryFn: async () => {
      try {
        return { value: read(await ask(request)) };
      } catch (error) {
        sayProblem(error, words);
        throw error;
      }
    },
  });
  useReturn(() => onReturn && when && void query.refetch());

  const refresh = async () => {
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
    refreshing: pulled,
    refresh,
    /** Shows what the user has just saved; an answer still under way, which may not know of it, is dropped. */
    replace,
  };
}
