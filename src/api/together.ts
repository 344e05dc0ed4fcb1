import type { Load } from './useLoad';

type AnyLoad = Pick<Load<unknown>, 'value' | 'isFresh' | 'loading' | 'failed' | 'refreshing' | 'refresh'>;

type Values<Loads extends Record<string, AnyLoad>> = {
  [Name in keyof Loads]: Exclude<Loads[Name]['value'], undefined>;
};

/** Several loads as one, for `Loaded`: its value is there when all of theirs are. */
export function together<Loads extends Record<string, AnyLoad>>(loads: Loads) {
  const all = Object.values(loads);
  const missing = all.filter(({ value }) => value === undefined);
  const values = Object.entries(loads).map(([name, { value }]) => [name, value]);
  return {
    value: missing.length === 0 ? (Object.fromEntries(values) as Values<Loads>) : undefined,
    isFresh: all.every(({ isFresh }) => isFresh),
    loading: missing.some(({ loading }) => loading),
    // With all values there, a form may still wait for one that is fresh.
    failed: (missing.length > 0 ? missing : all).some(({ failed }) => failed),
    refreshing: all.some(({ refreshing }) => refreshing),
    refresh: () => {
      for (const { refresh } of all) void refresh();
    },
  };
}
