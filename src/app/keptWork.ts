import { useEffect } from 'react';
import { type Account, kept, useAccount } from '@/storage';

/** What goes on with work that a closed application has left in `kept`, by how its names begin. */
const goOn: Record<string, (account: Account) => Promise<unknown>> = {
  'exam.': async (account) => (await import('@/exams')).deliverKept(account),
};

/** Takes up what the account has left unfinished on this device, at each start and sign-in. */
export function useKeptWork() {
  const account = useAccount();
  useEffect(() => {
    if (!account) return;
    for (const [beginning, work] of Object.entries(goOn)) {
      void kept
        .all(account, beginning)
        .then((found) => Object.keys(found).length > 0 && work(account))
        // It stays kept, and the next start tries again.
        .catch(() => {});
    }
  }, [account?.kind, account?.uid]);
}
