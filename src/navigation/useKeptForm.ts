import { useEffect, useRef, useState } from 'react';
import { confirm, isSameData, type Question, show, toast } from '@/basics';
import { type Account, accountOf, drafts, sentFrom, store, useAccount } from '@/storage';
import { navigationRef } from './go';
import { useForm } from './useForm';
import { useLeaveQuestion } from './useLeaveQuestion';

const isSignedIn = ({ uid }: Account) => accountOf(store.now())?.uid === uid;

/** A page that closes because the application ends or its user is signed out wasn't left. */
const wasLeft = (account: Account) => navigationRef.isReady() && isSignedIn(account);

type Options<Values extends object> = Parameters<typeof useForm<Values>>[0] & {
  /** Names what is written here, such as the question of a test. */
  name: string;
  /** What is worth keeping of it: a chosen file isn't there any more after a restart. */
  keep: (typed: Partial<Values>) => Partial<Values>;
  /**
   * For a form that takes several visits: what is written stays on the device when it is left. Given what the portal
   * has, by which a draft is known that is older than that.
   */
  stays?: string;
  /** For what colleagues change too: what the portal has. When that is another by now, the user is asked what counts. */
  over?: string;
};

interface Draft<Values> {
  typed: Partial<Values>;
  /** `stays` or `over` as it was then. */
  over?: string;
}

/** An earlier version of the application has kept the values alone. */
const draftOf = <Values extends object>(found: Draft<Values> | Partial<Values>): Draft<Values> =>
  'typed' in found ? found : { typed: found };

const older: Question = {
  title: 'Take up what you wrote here?',
  message:
    'This has been saved since, perhaps on another device. What you wrote here before would take the place of it.',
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
  stays,
  over = stays,
  ...options
}: Options<Values>) {
  const account = useAccount();
  const lasts = stays !== undefined;
  const form = useForm({ ...options, question: lasts ? false : options.question });
  const typed = keep(form.typed);
  const text = JSON.stringify(typed);
  useLeaveQuestion(lasts && form.changed && !isSameData(typed, form.typed), fileGoes);

  const [isRead, setRead] = useState(false);
  const waits = useRef(false);
  useEffect(() => {
    waits.current = lasts && form.changed && text !== '{}';
  });
  useEffect(() => {
    const takeUp = async () => {
      const kept = await drafts.read<Draft<Values> | Partial<Values>>(account, name);
      const found = kept && draftOf(kept);
      const isNews = Object.entries(found?.typed ?? {}).some(
        ([field, value]) => !isSameData(value, options.start[field as keyof Values]),
      );
      if (!found) await drafts.remove(account, sentFrom(name));
      if (!found || (lasts && !isNews)) return;
      if (isNews && found.over !== over && !(await confirm(older))) return;
      form.change(found.typed);
      show(toast('What you wrote before is here again.'));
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
      text === '{}'
        ? drafts.remove(account, name)
        : drafts.write(account, name, { typed, over } satisfies Draft<Values>);
    work.catch(() => {});
  }, [isRead, text]);
  /** For the action that sends it: `draft`. */
  return { ...form, draft: { name, keep } };
}
