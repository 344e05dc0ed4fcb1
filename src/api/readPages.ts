import { ask, meansNone } from './ask';
import { type KnownRows, type Page, type PagedList, withPage } from './pages';
import type { Reply } from './result';

async function readPage<Row, Beside>(
  list: PagedList<Row, Beside>,
  page: number,
  known: readonly Row[],
  mayBeNone: boolean,
): Promise<Page<Row, Beside>> {
  const asking = ask(() => list.ask(page, known), { accept: list.accept, mayRepeat: true });
  const reply = await asking.catch((error): Reply => {
    if (list.refusedIfEmpty && mayBeNone && meansNone(error)) return {};
    throw error;
  });
  const total = list.total?.(reply);
  return {
    rows: list.rows(reply),
    total: Number.isFinite(total) ? total : undefined,
    beside: list.beside?.(reply),
  };
}

const nothing = { rows: [], pages: 0, top: '', complete: false };

/** The first page. `mayBeNone`: a refusal may say that the list is empty. */
export const readFirstPage = async <Row, Beside>(list: PagedList<Row, Beside>, mayBeNone = false) =>
  withPage(nothing, await readPage(list, 0, [], mayBeNone), list);

/** The first page of a list that is in view. A refusal may say that it is empty, unless it only grows and holds something. */
export const readTop = <Row, Beside>(list: PagedList<Row, Beside>, known?: KnownRows<Row, Beside>) =>
  readFirstPage(list, !(list.onlyGrows && known?.rows.length));

/** The list with the pages that follow, which are asked for side by side. */
async function readNext<Row, Beside>(
  list: PagedList<Row, Beside>,
  known: KnownRows<Row, Beside>,
  count = 1,
): Promise<KnownRows<Row, Beside>> {
  // Where no total tells the end, the portal may do so by refusing the page after it.
  const pages = await Promise.all(
    Array.from({ length: count }, (_, at) => readPage(list, known.pages + at, known.rows, !list.total)),
  );
  return pages.reduce<KnownRows<Row, Beside>>((now, page) => withPage(now, page, list), known);
}

/** So many pages are asked for side by side where the total tells that they are there. */
const atOnce = 10;

interface Wanted<Row> {
  /** So many pages in all. */
  pages?: number;
  isEnough?: (rows: readonly Row[]) => boolean;
}

/** The list with the pages that follow, to its end or as far as it is wanted. */
export async function readOn<Row, Beside>(
  list: PagedList<Row, Beside>,
  known: KnownRows<Row, Beside>,
  { pages = Number.POSITIVE_INFINITY, isEnough = () => false }: Wanted<Row> = {},
): Promise<KnownRows<Row, Beside>> {
  let now = known;
  while (!now.complete && now.pages < pages && !isEnough(now.rows)) {
    const there = Math.min(pages, Math.ceil((now.total ?? 0) / list.pageSize));
    now = await readNext(list, now, Math.min(atOnce, Math.max(1, there - now.pages)));
  }
  return now;
}

/** The page that follows what is known. */
export async function readMore<Row, Beside>(list: PagedList<Row, Beside>, known: KnownRows<Row, Beside>) {
  const next = await readNext(list, known);
  // Rows that have left the list pulled others onto the pages before, so those are read anew.
  const isShorter = Number(next.total) < Number(known.total);
  return isShorter ? readOn(list, await readTop(list, known), { pages: next.pages }) : next;
}

/** The list as far as it is known: only its first page is asked for while that tells of no row that has come or gone. */
export async function readAgain<Row, Beside>(
  list: PagedList<Row, Beside>,
  known: KnownRows<Row, Beside>,
  isOutdated: boolean,
) {
  const first = await readTop(list, known);
  const isSame = first.top === known.top && first.total === known.total;
  if (isOutdated || !isSame) return readOn(list, first, { pages: known.pages });
  const below = known.rows.slice(first.rows.length);
  return { ...known, beside: first.beside, rows: [...first.rows, ...below] };
}
