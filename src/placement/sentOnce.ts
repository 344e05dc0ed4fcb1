import type { Action } from '@/api';
import { type FileSet, hasArrived } from './fileSets';

interface Sent {
  at: number;
  /** Those of the learner's own that were there before. */
  ids: string[];
}

type Once<Form> = Pick<Action<Form, Sent>, 'before' | 'arrived' | 'earlier'>;

/** Something new is known by its id, which wasn't there before. */
export const addedOnce = <Form>(readIds: (form: Form) => Promise<string[]>): Once<Form> => ({
  before: async (form) => ({ at: Date.now(), ids: await readIds(form) }),
  arrived: async (form, { ids }) => ((await readIds(form)).some((id) => !ids.includes(id)) ? {} : undefined),
});

/** New sets are known by the moment at which they were sent; those that have arrived aren't sent again. */
export const setsOnce = <Form extends { sets: FileSet[] }>(
  readSets: () => Promise<FileSet[]>,
  change: (made: (now: Form) => Partial<Form>) => void,
): Once<Form> => ({
  before: async () => ({ at: Date.now(), ids: [] }),
  arrived: async (_, { at }) => (hasArrived(await readSets(), at) ? {} : undefined),
  earlier: (_, { sets: sent }) =>
    change(({ sets }) => ({ sets: sets.filter((set) => set.stamp || !sent.includes(set)) }) as Partial<Form>),
});
