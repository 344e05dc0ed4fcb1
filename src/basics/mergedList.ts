/** Something that several people change side by side: as it was, and as it was made of that here. */
export interface Edited<T> {
  from: T;
  to: T;
}

const keyOf = (item: unknown) => JSON.stringify(item);

/** What was added here and what others have added, without what either has removed. */
export function mergedList<T>(now: T[], { from, to }: Edited<T[]>): T[] {
  const [known, before, after] = [now, from, to].map((list) => new Set(list.map(keyOf)));
  return [
    ...to.filter((item) => known?.has(keyOf(item)) || !before?.has(keyOf(item))),
    ...now.filter((item) => !before?.has(keyOf(item)) && !after?.has(keyOf(item))),
  ];
}
