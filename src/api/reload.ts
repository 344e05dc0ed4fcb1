import type { KnownRows } from './pages';
import { queryClient } from './queryClient';

/** Asks anew for the loads and lists with these names; those not in view ask when they are opened again. */
export const reload = (...names: string[]): Promise<void> =>
  queryClient.invalidateQueries({ predicate: ({ queryKey }) => names.includes(String(queryKey[2])) });

/** Changes a row wherever a list with one of these names holds it. */
export const changeRows = <Row extends object>(
  names: readonly string[],
  isMeant: (row: Row) => boolean,
  change: Partial<Row>,
) =>
  queryClient.setQueriesData<KnownRows<Row>>(
    { predicate: ({ queryKey }) => names.includes(String(queryKey[2])) },
    (list) =>
      list?.rows && {
        ...list,
        rows: list.rows.map((row) => (isMeant(row) ? { ...row, ...change } : row)),
      },
  );
