import type { Reply } from './handlers';

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const oddId = 990_001;

/** Here a row more would change the others: their places mean something, or they are counted out of the view. */
const places = new Set(['getUserMonthlyRankingForLeaderboard', 'lms_getInstructorApproverList']);

/** A row of which only the id can be read: where texts should be, it has what this portal sends for "none". */
const odd = (row: Record<string, unknown>, key: string, rows: unknown[]) =>
  Object.fromEntries(
    Object.entries(row).map(([name, value]) => {
      const isOwn = new Set(rows.map((one) => isRecord(one) && String(one[name]))).size === rows.length;
      if (String(value) === key || (isOwn && /id$/i.test(name))) return [name, oddId];
      return [name, typeof value === 'string' && !/id$/i.test(name) ? [] : value];
    }),
  );

/** The answer with one odd row more in each of its lists. */
export function withOddRow(reply: Reply, action: string): Reply {
  if ('accountType' in reply || places.has(action)) return reply;
  const listed = new Set<string>();

  const widened = (value: unknown, depth: number): unknown => {
    if (typeof value !== 'object' || value === null) return value;
    const entries = Object.entries(value);
    const last = entries.at(-1);
    const rows = entries.length > 1 && entries.every(([, row]) => isRecord(row));
    if (rows && last) {
      const [key, row] = last as [string, Record<string, unknown>];
      if (Array.isArray(value)) return [...value, odd(row, key, Object.values(value))];
      listed.add(key);
      return { ...value, [oddId]: odd(row, key, Object.values(value)) };
    }
    if (Array.isArray(value) || depth > 1) return value;
    return Object.fromEntries(entries.map(([name, member]) => [name, widened(member, depth + 1)]));
  };

  const wide = widened(reply, 0) as Reply;
  // It is the last of an order, too.
  const ordered = (value: unknown) =>
    Array.isArray(value) && value.some((id) => listed.has(String(id))) ? [...value, String(oddId)] : value;
  return Object.fromEntries(Object.entries(wide).map(([name, value]) => [name, ordered(value)]));
}
