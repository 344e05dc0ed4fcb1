import type { PagedList } from './pages';
import { readFirstPage, readOn } from './readPages';

interface Row {
  id: number;
}

const rows: Row[] = Array.from({ length: 45 }, (_, at) => ({ id: at + 1 }));
const tenth = (page: number, length = 10) => rows.slice(page * length, (page + 1) * length);

test.each([
  { portal: 'gives full pages', pageOf: tenth, asked: 6 },
  { portal: 'gives short pages', pageOf: (page: number) => tenth(page, 9), asked: 6 },
  { portal: 'tells the total', pageOf: tenth, total: 45, asked: 5 },
  { portal: 'gives short pages and a total', pageOf: (page: number) => tenth(page, 9), total: 45, asked: 5 },
  { portal: 'counts what nobody can read', pageOf: tenth, total: 47, asked: 6 },
  {
    portal: 'has a page of which nothing can be used',
    pageOf: (page: number) => (page === 1 ? [] : tenth(Math.max(0, page - 1))),
    total: 55,
    asked: 7,
  },
  { portal: 'gives the same page again and again', pageOf: () => rows, asked: 2 },
  { portal: 'gives all at once, and their total', pageOf: () => rows, total: 45, asked: 1 },
])('a list is read to its end where the portal $portal', async ({ pageOf, total, asked }) => {
  const ask = jest.fn(async (page: number) => ({
    success: true,
    expired: false,
    APIResult: { data: pageOf(page), total },
  }));
  const list: PagedList<Row> = {
    name: 'rows',
    ask,
    rows: ({ data }) => data,
    keyOf: ({ id }) => String(id),
    total: (reply) => Number(reply.total),
    pageSize: 10,
  };
  expect(await readOn(list, await readFirstPage(list))).toMatchObject({ rows, complete: true });
  expect(ask).toHaveBeenCalledTimes(asked);
});
