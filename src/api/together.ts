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

interface Asked {
  refresh: () => unknown;
}

interface AskedList extends Asked {
  rows: readonly unknown[];
  retry: () => void;
}

/** A list that is asked anew together with what stands above it: `<List {...listWith(loans, figures)} renderRow={...} />`. */
export function listWith<List extends AskedList>(list: List, ...above: Asked[]) {
  const withAbove = (ask: () => unknown) => () => {
    for (const { refresh } of above) void refresh();
    void ask();
  };
  return {
    ...list,
    // Below rows that are there only the next page is missing.
    retry: list.rows.length > 0 ? list.retry : withAbove(list.retry),
    refresh: withAbove(list.refresh),
  };
}
