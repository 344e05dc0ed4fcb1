import { pickedOf, type ShownFile } from '@/components';
import { filesIn, type StoredSet } from './records';

export interface FileSet {
  name: string;
  files: ShownFile[];
  /** The key of one that the portal holds. */
  stamp?: string;
}

export const storedSets = (sets: readonly StoredSet[] | '' | undefined, folder?: string): FileSet[] =>
  Object.values(sets || []).map(({ userEnteredKey = '', timeStamp, attachmentArray }) => ({
    name: userEnteredKey,
    stamp: String(timeStamp),
    files: filesIn(folder, attachmentArray),
  }));

export const isUnnamed = ({ name, files, stamp }: FileSet) => !stamp && files.length > 0 && !name.trim();

/**
 * What is sent of the sets: the new ones, each with a key of its own by which its files are found, and the names of
 * the stored files that are gone.
 */
export function setsToSend(sets: readonly FileSet[], before: readonly FileSet[], now: number) {
  const added = sets.filter(({ stamp, files }) => !stamp && files.length > 0);
  const left = (stamp?: string) => sets.find((set) => set.stamp === stamp)?.files.map(({ uri }) => uri) ?? [];
  const removed = before.flatMap(({ stamp = '', files }) => {
    const gone = files.filter(({ uri }) => !left(stamp).includes(uri)).map(({ name }) => name);
    return gone.length > 0 ? [[stamp, gone] as const] : [];
  });
  return {
    objects: added.map(({ name }, at) => ({
      userEnteredKey: name.trim(),
      timeStamp: now + at,
      attachmentArray: [],
    })),
    parts: added.flatMap(({ files }, at) =>
      pickedOf(files).map((file) => ({ field: `${now + at}[]`, file })),
    ),
    removed: Object.fromEntries(removed) as Record<string, string[]>,
  };
}
