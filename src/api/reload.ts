import type { KnownRows } from './pages';
import { queryClient } from './queryClient';

/** Asks anew for the loads and lists with these names; those not in view ask when they are opened again. */
export const reload = (...names: string[]): Promise<void> =>
  queryClient.invalidateQueries({ predicate: ({ queryKey }) => names.includes(String(queryKey[2])) });

/** Rows that are kept as pages of a list, or as one answer. */
type Kept<Row> = KnownRows<Row> | { value: Row[] };

/** Changes a row wherever a load or list with one of these names holds it. */
export const changeRows = <Row extends object>(
  names: readonly string[],
  isMeant: (row: Row) => boolean,
  change: Partial<Row>,
) => {
  const changed = (rows: Row[]) => rows.map((row) => (isMeant(row) ? { ...row, ...change } : row));
  queryClient.setQueriesData<Kept<Row>>(
    { predicate: ({ queryKey }) => names.includes(String(queryKey[2])) },
    (kept) =>
      kept && ('rows' in kept ? { ...kept, rows: changed(kept.rows) } : { value: changed(kept.value) }),
  );
};
