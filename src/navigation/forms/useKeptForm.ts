import { useEffect, useRef, useState } from 'react';
import { chosenIn, confirm, isSameData, type Question, saysOf, show, toast } from '@/basics';
import { type Account, accountOf, drafts, noRoom, sentFrom, store, useAccount } from '@/storage';
import { navigationRef } from '../go';
import { useLeaveQuestion } from '../useLeaveQuestion';
import { type Changes, laidOnTop, namesOf, pick } from './onTop';
import { useForm } from './useForm';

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
  /** Whether `start` is known yet: what was written is compared with it. */
  when?: boolean;
};

/** The fields with a file that was chosen on this device. */
const withFiles = <Values extends object>(typed: Partial<Values>) =>
  namesOf(typed).filter((name) => chosenIn(typed[name]).length > 0);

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
  stays = false,
  when = true,
  ...options
}: Options<Values>) {
  const account = useAccount();
  const form = useForm({ ...options, question: stays ? false : options.question });
  const typed = keep(form.typed);
  const draft: Changes<Values> = {
    typed: { ...pick(form.typed, withFiles(form.typed)), ...typed },
    stood: form.stood,
    // After a restart it is nobody else's.
    out: form.out,
  };
  const text = JSON.stringify(draft);
  useLeaveQuestion(stays && form.changed && !isSameData(typed, form.typed), fileGoes);

  const [isRead, setRead] = useState(false);
  const waits = useRef(false);
  const isFull = useRef(false);
  useEffect(() => {
    waits.current = stays && form.changed && !isSameData(typed, {});
  });
  useEffect(() => {
    if (!when) return;
    const takeUp = async () => {
      const kept = await drafts.read<Changes<Values>>(account, name);
      if (!kept) return drafts.remove(account, sentFrom(name));
      const { start } = options;
      const { own, clashing } = laidOnTop(start, kept, options);
      const typed = { ...kept.typed, ...own };
      const agreed = clashing.length === 0 || (await confirm(older));
      if (!agreed) for (const field of clashing) delete typed[field];
      // What had gone out may have arrived; any other file isn't there any more.
      const missing = withFiles(typed);
      for (const field of missing) delete typed[field];
      const isNew = namesOf(typed).some((field) => saysOf(typed[field]) !== saysOf(start[field]));
      if (isNew) form.takeUp(typed, kept.out);
      const told = [
        ...(isNew ? ['What you wrote before is here again.'] : []),
        ...(missing.length > 0 ? ['Your file has to be chosen again.'] : []),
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
      if (stays) return;
      for (const kept of [name, sentFrom(name)]) void drafts.remove(account, kept).catch(() => {});
    };
  }, [name, when]);

  useEffect(() => {
    if (!isRead) return;
    const work = isSameData(draft.typed, {})
      ? Promise.all([name, sentFrom(name)].map((kept) => drafts.remove(account, kept)))
      : drafts.write(account, name, draft);
    work.catch(() => {
      if (!isFull.current) show(toast(noRoom, 'long'));
      isFull.current = true;
    });
  }, [isRead, text]);
  /** For the action that sends it. */
  return { ...form, draft: name };
}
