import { useRef } from 'react';
import { Problem } from '@/api';
import { confirm, type Edited, isSameData, mergedList } from '@/basics';

const question = {
  title: 'Changed in the meantime',
  message:
    'What you have changed here has been saved differently since you opened it, perhaps by a colleague. Yours would take the place of it.',
  yes: 'Save mine',
  no: 'Not yet',
};

/** What values say. Files and pictures have other names and addresses once they are stored, and options get ids. */
export const wordsOf = (values: object) =>
  JSON.stringify(values, (name, part) => {
    if (['file', 'picture', 'explanationPicture', 'key', 'optionId'].includes(name)) return undefined;
    return typeof part === 'number' ? String(part) : part;
  });

const wordsIn = <Values extends object>(values: Values, field: keyof Values) =>
  wordsOf({ [field]: values[field] });

/** A list with what colleagues have changed. One that comes back empty may just be missing: nothing is thrown away for that. */
export const withColleagues = <T>(now: T[], edited: Edited<T[]>) =>
  now.length > 0 ? mergedList(now, edited) : edited.to;

interface SideBySide<Values> {
  /** What the portal holds by now; nothing when it is gone, which the portal says itself. */
  now: Values | undefined;
  /** As it was when the user began. */
  from: Values;
  mine: Values;
  /** Sends it once more, when the user says so. */
  again: () => unknown;
}

/**
 * For what several authors change side by side, just before it is sent: what the portal holds by now, with only one's
 * own changes on top. Where a colleague has changed the same, the user is asked first.
 */
export function useOwnChanges<Values extends object>() {
  /** What the user has agreed to write over. */
  const agreed = useRef('');
  return ({ now, from, mine, again }: SideBySide<Values>): Values => {
    if (!now) return mine;
    const own = (Object.keys(mine) as (keyof Values)[]).filter((name) => !isSameData(mine[name], from[name]));
    const theirs = own
      .filter((name) => ![from, mine].some((one) => wordsIn(one, name) === wordsIn(now, name)))
      .map((name) => wordsIn(now, name))
      .join();
    if (theirs && theirs !== agreed.current) {
      void confirm(question).then((sure) => {
        if (!sure) return;
        agreed.current = theirs;
        again();
      });
      throw new Problem('ended');
    }
    return { ...now, ...Object.fromEntries(own.map((name) => [name, mine[name]])) };
  };
}
