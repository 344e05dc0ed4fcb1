import type { Call } from './clients';
import type { PagedList } from './pages';

/**
 * A list that the portal gives in pages, as `usePagedList` takes it. `payload` writes what is sent for a page (counted
 * from 0) and the rows known so far; what it writes for the first page names what is kept.
 */
export const toList = <Row, Beside = undefined>(
  call: Call,
  path: string,
  action: string,
  payload: (page: number, known: readonly Row[]) => object,
  more: Omit<PagedList<Row, Beside>, 'name' | 'ask'> & { name?: string },
): PagedList<Row, Beside> => ({
  name: action,
  path,
  input: payload(0, []),
  ask: (page, known) => call(path, action, payload(page, known)),
  ...more,
});
