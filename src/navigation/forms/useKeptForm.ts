import { useEffect, useRef, useState } from 'react';
import { confirm, isKeptAs, isSameData, merged, type Question, saysOf, show, toast } from '@/basics';
import { type Account, accountOf, drafts, noRoom, sentFrom, store, useAccount } from '@/storage';
import { navigationRef } from '../go';
import { useLeaveQuestion } from '../useLeaveQuestion';
import { type Stood, useForm } from './useForm';

const namesOf = <Some extends object>(some: Some) => Object.keys(some) as (keyof Some)[];

const holdsFile = (values: object) => JSON.stringify(values).includes('"uri":');

const isSignedIn = ({ uid }: Account) => accountOf(store.now())?.uid === uid;

/** A page that closes because the application ends or its user is signed out wasn't left. */
const wasLeft = (account: Account) => navigationRef.isReady() && isSignedIn(account);

type Options<Values extends object> = Parameters<typeof useForm<Values>>[0] & {
  /** Names what is written here, such as the question of a test. */
  name: string;
  /** What is worth keeping of it: a chosen file isn't there any more after a restart. */
  keep: (typed: Partial<Values>) => Partial<Values>;
  /** For a form that takes several visits: what is written stays on the device when it is left. */
  stays?: boolean;
};

interface Draft<Values> {
  typed: Partial<Values>;
  stood?: Stood<Values>;
  /** There was a file too, which isn't there any more. */
  hadFile?: boolean;
}

/** An earlier version of the application has kept the values alone. */
const draftOf = <Values extends object>(found: Draft<Values> | Partial<Values>): Draft<Values> =>
  'typed' in found ? found : { typed: found };

const older: Question = {
  title: 'Take up all that you wrote here?',
  message:
    'Some of it has been saved differently since, perhaps on another device. What you wrote here before would take the place of that.',
  yes: 'Take up',
  no: 'Leave out',
};

const fileGoes: Question = {
  title: 'Leave without saving?',
  message: 'What you have written stays on this device, but your file has to be chosen again.',
  yes: 'Leave',
  no: 'Stay',
};

/**
 * A form whose texts come back when the phone has closed the application meanwhile, as a small one does while a file is
 * chosen. Whoever leaves the form is asked, and then it is forgotten, unless it `stays`.
 */
export function useKeptForm<Values extends object>({
  name,
  keep,
  stays: lasts = false,
  ...options
}: Options<Values>) {
  const account = useAccount();
  const form = useForm({ ...options, question: lasts ? false : options.question });
  const typed = keep(form.typed);
  const hadFile = holdsFile(form.typed) && !holdsFile(typed);
  const text = JSON.stringify(typed);
  // Also what has been sent: after a restart it is nobody else's.
  const stood = Object.entries(form.stood).filter(([field]) => field in typed);
  useLeaveQuestion(lasts && form.changed && !isSameData(typed, form.typed), fileGoes);

  const [isRead, setRead] = useState(false);
  const waits = useRef(false);
  const isFull = useRef(false);
  useEffect(() => {
    waits.current = lasts && form.changed && text !== '{}';
  });
  useEffect(() => {
    const takeUp = async () => {
      const kept = await drafts.read<Draft<Values> | Partial<Values>>(account, name);
      if (!kept) return drafts.remove(account, sentFrom(name));
      const { typed, stood = {} as Stood<Values>, hadFile } = draftOf(kept);
      const { start } = options;
      const news = namesOf(typed).filter((field) => saysOf(typed[field]) !== saysOf(start[field]));
      if (lasts && news.length === 0 && !hadFile) return;
      const isElse = (field: keyof Values) =>
        stood[field]?.every((before) => !isKeptAs(start[field], before)) ?? false;
      // What was put back after it had been sent would else read as never changed.
      const isPutBack = (field: keyof Values) => saysOf(typed[field]) === saysOf(stood[field]?.[0]);
      const clashing = news.filter((field) => {
        if (!isElse(field)) return false;
        const edited = { from: stood[field]?.[0], to: typed[field] };
        const { value, clash } = merged(start[field], edited as never, options.rowIds?.[field] as never);
        if (clash || isPutBack(field) || options.whole?.[field]) return true;
        // Both go together, as in lists.
        typed[field] = value;
        delete stood[field];
        return false;
      });
      const agreed = clashing.length === 0 || (await confirm(older));
      for (const field of clashing) if (!agreed) delete typed[field];
      // Whoever takes it up has seen what stands there now.
      for (const field of namesOf(typed))
        if (clashing.includes(field) || !news.includes(field) || isPutBack(field)) delete stood[field];
      form.takeUp({ typed, stood });
      const told = [
        ...(namesOf(typed).length > 0 ? ['What you wrote before is here again.'] : []),
        ...(hadFile ? ['Your file has to be chosen again.'] : []),
      ];
      if (told.length > 0) show(toast(told.join(' ')));
    };
    void takeUp()
      .catch(() => {})
      // A question that ended with the session wasn't answered: the draft waits.
      .then(() => setRead(isSignedIn(account)));
    return () => {
      if (!wasLeft(account)) return;
      if (waits.current) show(toast('What you wrote stays on this device. It is not saved yet.'));
      if (lasts) return;
      for (const kept of [name, sentFrom(name)]) void drafts.remove(account, kept).catch(() => {});
    };
  }, [name]);

  useEffect(() => {
    if (!isRead) return;
    const work =
      text === '{}' && !hadFile
        ? Promise.all([name, sentFrom(name)].map((kept) => drafts.remove(account, kept)))
        : drafts.write(account, name, {
            typed,
            stood: Object.fromEntries(stood) as Stood<Values>,
            ...(hadFile && { hadFile }),
          } satisfies Draft<Values>);
    work.catch(() => {
      if (!isFull.current) show(toast(noRoom, 'long'));
      isFull.current = true;
    });
  }, [isRead, text, JSON.stringify(stood), hadFile]);
  /** For the action that sends it: `draft`. */
  return { ...form, draft: { name, keep, hasArrived: form.hasArrived } };
}
