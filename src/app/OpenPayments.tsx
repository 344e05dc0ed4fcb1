import { useEffect } from 'react';
import { kept, useSignedIn } from '@/storage';
import { useConnectivity } from './connectivity';

/** Takes up payments of which the portal doesn't know the end yet: at the start, a sign-in and a new connection. */
export function OpenPayments() {
  const { isConnected } = useConnectivity();
  const account = useSignedIn();
  const uid = account?.uid;
  useEffect(() => {
    if (!account || !isConnected) return;
    void kept.all(account, 'payment.').then(async (found) => {
      if (Object.keys(found).length > 0) await (await import('@/payments')).resumePayments();
    });
  }, [uid, isConnected]);
  return null;
}
