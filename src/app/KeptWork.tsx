import { useEffect } from 'react';
import { useFront } from '@/api';
import { push } from '@/platform/push';
import { type Account, kept, useSignedIn } from '@/storage';
import { useConnectivity } from './connectivity';

/** What goes on with work that was left in `kept`, by how its names begin. */
const goOn: Record<string, (account: Account) => Promise<unknown>> = {
  'courseProgress.': async (account) => (await import('@/courses')).deliverCompleted(account),
  'exam.': async (account) => (await import('@/exams')).deliverKept(account),
  'payment.': async () => (await import('@/payments')).resumePayments(),
};

/** Takes up what an account has left unfinished on this device: at the start, a sign-in, a new connection and each time it comes to the front. */
export function KeptWork() {
  const { isConnected } = useConnectivity();
  const account = useSignedIn();
  const forgetToken = () => {
    if (isConnected) void push.deleteLeftToken().catch(() => {});
  };
  const takeUp = () => {
    if (!account || !isConnected) return;
    for (const [beginning, work] of Object.entries(goOn)) {
      void kept
        .all(account, beginning)
        .then((found) => Object.keys(found).length > 0 && work(account))
        // It stays kept, and the next start tries again.
        .catch(() => {});
    }
  };
  useEffect(takeUp, [account?.kind, account?.uid, isConnected]);
  useEffect(forgetToken, [isConnected]);
  useFront(() => {
    takeUp();
    forgetToken();
  });
  return null;
}
