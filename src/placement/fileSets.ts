import { foundNew } from '@/api';
import { filesIn, isSameText } from '@/basics';
import { pickedOf, type ShownFile, upTo, withOwnNames } from '@/components';
import { type OpeningDetails, rowsIn, type StoredSet, type Training } from './records';
import type { FilePart } from './useUpload';

export const upTo25MB = upTo(25_000_000, '25 MB');

export interface FileSet {
  name: string;
  files: ShownFile[];
  /** The key of one that the portal holds. */
  id?: string;
}

const storedSets = (sets: unknown, folder?: string): FileSet[] =>
  rowsIn<StoredSet>(sets, 'attachmentArray').map(({ userEnteredKey = '', timeStamp, attachmentArray }) => ({
    name: String(userEnteredKey),
    id: String(timeStamp),
    files: filesIn(folder, attachmentArray),
  }));

export const setsOfOpening = (opening?: OpeningDetails | null) =>
  storedSets(opening?.applicantsAttachmentObj, opening?.applicantsServerPath);

export const setsOfTraining = (training?: Training | null) =>
  storedSets(training?.participantsAttachment, training?.participantsAttachmentFilePath);

export const isUnnamed = ({ name, files, id }: FileSet) => !id && files.length > 0 && !name.trim();

const isNew = ({ files, id }: FileSet) => !id && files.length > 0;

/** For `useForm`: older sets can share a key. */
export const idOfSet = ({ id, name }: FileSet) => id && `${id} ${name}`;

/** `before` and `arrived` of an action that adds sets: after a lost answer they are known by their names and files. */
export const foundSets = (setsNow: () => Promise<FileSet[]>) =>
  foundNew<{ sets: FileSet[] }, FileSet>({
    rows: setsNow,
    idOf: idOfSet,
    isSent: ({ name, files }, { sets }) =>
      sets.some((set) => isNew(set) && isSameText(set.name, name) && set.files.length === files.length),
  });

/** Those that have arrived aren't sent again. */
export const withoutSent =
  (sent: readonly FileSet[]) =>
  ({ sets }: { sets: FileSet[] }) => ({ sets: sets.filter((set) => set.id || !sent.includes(set)) });

/**
 * What is sent of the sets: the new ones, each with a key of its own by which its files are found, and the names of
 * the stored files that are gone.
 */
export function setsToSend(sets: readonly FileSet[], before: readonly FileSet[], now = Date.now()) {
  const added = sets.filter(isNew);
  const removed: Record<string, string[]> = {};
  // Older sets can share a key: only a file that none of them holds any more is gone.
  for (const { id = '', files } of before) {
    const left = sets.filter((set) => set.id === id).flatMap((set) => set.files.map(({ uri }) => uri));
    const gone = files.filter(({ uri }) => !left.includes(uri)).map(({ name }) => name);
    if (gone.length > 0) removed[id] = [...new Set([...(removed[id] ?? []), ...gone])];
  }
  // All of them lie in one folder.
  const files = added.flatMap((set, at) => pickedOf(set.files).map((file) => ({ ...file, key: now + at })));
  const taken = before.flatMap((set) => set.files.map(({ name }) => name));
  return {
    objects: added.map(({ name }, at) => ({
      userEnteredKey: name.trim(),
      timeStamp: now + at,
      attachmentArray: [],
    })),
    parts: withOwnNames(files, taken).map(({ key, ...file }): FilePart => ({ field: `${key}[]`, file })),
    removed,
  };
}
