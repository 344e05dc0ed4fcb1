import type { Reply } from './handlers';

/**
 * What answers lack. Each number from 0 to 5 takes away every third value of all records, some by leaving them out and
 * some by null; the six together do both to each value. 6, 7 and 8 put an empty list in the place of every third, as the
 * older system does. 'bare' leaves only `success`, 'null' nothing at all.
 */
export type Lack = number | 'bare' | 'null';

/** Who has signed in is always told, and so are tokens. */
const idsOfAccount = /^(parentData|studentId|facultyUniqueId|parentId|oldParentId|instituteId|iid)$/;

/** 0, 1 or 2 for each place, never in step with the length of a record: rows that are alike lack different values. */
const share = (place: number) => [...place.toString(3)].reduce((sum, digit) => sum + Number(digit), 0) % 3;

export function incomplete(reply: Reply, lack: Lack): Reply | null {
  if (lack === 'null') return null;
  if (lack === 'bare') return { success: reply.success };
  const signsIn = 'accountType' in reply;
  const stays = (name: string) => /token/i.test(name) || (signsIn && idsOfAccount.test(name));
  let count = 0;

  const thinned = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(thinned);
    if (typeof value !== 'object' || value === null) return value;
    return Object.fromEntries(
      Object.entries(value).flatMap(([name, member]) => {
        const place = count++;
        const rest = thinned(member);
        if (share(place) !== lack % 3 || stays(name)) return [[name, rest]];
        if (lack > 5) return [[name, []]];
        return (place + lack) % 2 ? [[name, null]] : [];
      }),
    );
  };

  return Object.fromEntries(Object.entries(reply).map(([name, value]) => [name, thinned(value)]));
}
