import { useEffect, useState } from 'react';
import { show, toast } from '@/basics';
import { type Account, accountOf, drafts, sentFrom, store, useAccount } from '@/storage';
import { navigationRef } from './go';
import { useForm } from './useForm';

/** A page that closes because the application ends or its user is signed out wasn't left. */
const wasLeft = ({ uid }: Account) => navigationRef.isReady() && accountOf(store.now())?.uid === uid;

type Options<Values extends object> = Parameters<typeof useForm<Values>>[0] & {
  /** Names what is written here, such as the question of a test. */
  name: string;
  /** What is worth keeping of it: a chosen file isn't there any more after a restart. */
  keep: (typed: Partial<Values>) => Partial<Values>;
};

/**
 * A form whose texts come back when the phone has closed the application meanwhile, as a small one does while a file is
 * chosen. Whoever leaves the form is asked, and then it is forgotten.
 */
export function useKeptForm<Values extends object>({ name, keep, ...options }: Options<Values>) {
  const account = useAccount();
  const form = useForm(options);
  const [isRead, setRead] = useState(false);
  useEffect(() => {
    void drafts
      .read<Partial<Values>>(account, name)
      .catch(() => undefined)
      .then((found) => {
        if (found) {
          form.change(found);
          show(toast('What you wrote before is here again.'));
        } else void drafts.remove(account, sentFrom(name)).catch(() => {});
        setRead(true);
      });
    return () => {
      if (!wasLeft(account)) return;
      for (const kept of [name, sentFrom(name)]) void drafts.remove(account, kept).catch(() => {});
    };
  }, [name]);

  const typed = keep(form.typed);
  const text = JSON.stringify(typed);
  useEffect(() => {
    if (!isRead) return;
    const work = text === '{}' ? drafts.remove(account, name) : drafts.write(account, name, typed);
    work.catch(() => {});
  }, [isRead, text]);
  /** For the action that sends it: `draft`. */
  return { ...form, draft: { name, keep } };
}
