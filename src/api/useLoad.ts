import { hashKey, type QueryKey, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { type Account, useSignedIn } from '@/storage';
import { type Accept, ask, meansNone, Problem, sayProblem, type Words } from './ask';
import { queryClient } from './queryClient';
import type { ApiCallResult, Reply } from './result';
import { useReconnect } from './useReconnect';
import { useReturn } from './useReturn';

/** What `useLoad` takes; `toLoad` makes it out of a request. */
export interface ToLoad<T> {
  /** The action asked; with the script, `input` and the account it names what is kept. */
  name: string;
  /** The script that answers. */
  path?: string;
  /** Everything that the answer depends on: an answer to an older choice never shows under a newer one. */
  input?: unknown;
  /** Asked again when its answer gets lost. */
  ask: () => Promise<ApiCallResult>;
  accept?: Accept;
  /** As in `PagedList`, for a list that comes at once. Its `value` stays: it may be questions that somebody is answering. */
  refusedIfEmpty?: boolean;
  read: (reply: Reply) => T;
  /** Runs with each new answer, before it shows. */
  done?: (value: T) => unknown;
  words?: Words;
  /** False while something that the request needs isn't known yet. */
  when?: boolean;
  /** Whether it is asked again each time the screen comes into view. */
  onReturn?: boolean;
  /** What is known already is taken as it is: for what the screen before has just read. */
  asKnown?: boolean;
  /** The load before it in a chain: this one asks each time that one has ended, whatever its answer. */
  after?: { endedAt: number };
}

/** The same, read once and outside a screen, such as before and after something is sent that must not be done twice. */
export const readNow = async <T>({
  ask: request,
  accept,
  read,
}: Pick<ToLoad<T>, 'ask' | 'accept' | 'read'>) => read(await ask(request, { accept, mayRepeat: true }));

type Named = Pick<ToLoad<unknown>, 'name' | 'path' | 'input'>;

/** The key under which an account's answer is kept, as one thing or as the pages of a list. */
export function queryKeyOf(
  account: Account | undefined,
  { name, path = '', input = null }: Named,
  form: 'thing' | 'list' = 'thing',
): QueryKey {
  const { kind = 'none', userId, instituteId, learnerId, yearId } = account ?? {};
  return [kind, [userId, instituteId, learnerId, yearId].join('@'), name, path, form, input];
}

const readers = new Map<string, string>();

/** What is kept as it was read for one screen can't be read in another way for the next; tests find out. */
export function checkReader(key: QueryKey, read: unknown) {
  if (process.env.NODE_ENV !== 'test') return;
  const hash = hashKey(key);
  const known = readers.get(hash) ?? String(read);
  readers.set(hash, known);
  if (known !== String(read)) throw new Error(`${hash} is read in two ways: one of them needs another name.`);
}

/** Reads one thing from the portal and keeps the last known answer on the screen while it asks again. */
export function useLoad<T>({ when: wanted = true, onReturn = true, asKnown, after, ...load }: ToLoad<T>) {
  const account = useSignedIn();
  // A screen may still be open while its account signs out.
  const when = wanted && account !== undefined;
  const [pulled, setPulled] = useState(false);
  const queryKey = queryKeyOf(account, load);
  checkReader(queryKey, load.read);
  const isNone = (error: unknown) => load.refusedIfEmpty === true && meansNone(error);
  const query = useQuery({
    queryKey,
    enabled: when && !after,
    staleTime: asKnown ? Number.POSITIVE_INFINITY : undefined,
    queryFn: async () => {
      try {
        const value = await readNow(load);
        await load.done?.(value);
        return { value };
      } catch (error) {
        if (!isNone(error)) sayProblem(error, load.words);
        throw error;
      }
    },
  });
  // What has just been saved on the screen above has asked for it already.
  useReturn(() => onReturn && when && !after && void query.refetch({ cancelRefetch: false }));
  useReconnect(when && query.isError, () => void query.refetch({ cancelRefetch: false }));

  const turn = after?.endedAt ?? 0;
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

  const offline = query.error instanceof Problem && query.error.kind === 'offline';
  const endedAt =
    query.isFetchedAfterMount && !offline ? Math.max(query.dataUpdatedAt, query.errorUpdatedAt) : 0;
  return {
    value: query.data?.value,
    /** Whether it was answered since the screen opened: a form that writes over the value waits for that. */
    isFresh: endedAt > 0 && !query.isError,
    /** Nothing is known yet and it is being asked. */
    loading: when && query.isPending && query.isFetching,
    asking: query.isFetching,
    failed: query.isError,
    refused: isNone(query.error),
    /** When the last answer or failure came, if one has since the screen opened; without a connection none does. */
    endedAt,
    refreshing: pulled,
    refresh,
    /** Shows what the user has just saved; an answer still under way, which may not know of it, is dropped. */
    replace,
  };
}

/** What `useLoad` gives. */
export type Load<T> = ReturnType<typeof useLoad<T>>;
