import { ask, meansNone } from './ask';
import { type KnownRows, type Page, pageAfter, withPage } from './pages';
import type { Reply } from './result';
import type { PagedList } from './usePagedList';

/** So many pages are asked for side by side where it is known that they are there. */
const atOnce = 10;

export async function readPage<Row, Beside>(
  list: PagedList<Row, Beside>,
  page: number,
  known: readonly Row[] = [],
  /** Whether a refusal says that nothing is there: on a screen always, else only where no total tells the end. */
  mayBeNone = page > 0 && !list.total,
): Promise<Page<Row, Beside>> {
  const asking = ask(() => list.ask(page, known), { accept: list.accept, mayRepeat: true });
  const reply = await asking.catch((error): Reply => {
    if (list.refusedIfEmpty && mayBeNone && meansNone(error)) return {};
    throw error;
  });
  const total = list.total?.(reply);
  return {
    page,
    rows: list.rows(reply),
    total: Number.isFinite(total) ? total : undefined,
    beside: list.beside?.(reply),
  };
}

/** The list from its first page on, as far as it is wanted; `isEnough` is asked after each step. */
export async function readOn<Row, Beside>(
  list: PagedList<Row, Beside>,
  first: Page<Row, Beside>,
  isEnough: (known: KnownRows<Row, Beside>) => boolean,
  lastPage = Number.POSITIVE_INFINITY,
): Promise<KnownRows<Row, Beside>> {
  let known = withPage(undefined, first, list);
  while (!known.complete && !isEnough(known)) {
    const { rows, total = 0, nextPage } = known;
    const next = pageAfter(known, list);
    const last = Math.min(lastPage, Math.ceil(total / list.pageSize), next + atOnce);
    const count = next < nextPage ? 1 : Math.max(1, last - next);
    const pages = await Promise.all(
      Array.from({ length: count }, (_, at) => readPage(list, next + at, rows)),
    );
    for (const page of pages) known = withPage(known, { ...page, before: known.rows }, list);
  }
  return known;
}
