import { ask, makeApiCall, noConnection, queryClient, type Reply, useAction } from '@/api';
import { toast } from '@/basics';
import { type Account, type Id, useAccount } from '@/storage';
import { openAttempts } from './attempts';
import { settleOnce } from './follow';
import type { PortalRequest } from './types';

/** A payment in a register of the portal's. */
export interface EarlierPayment {
  recordId: Id;
  enquiry: PortalRequest;
}

/** What the device still follows it settles as ever, with the gateway's answer: asked beside it, it might be booked twice. */
async function statusOf({ kind }: Account, { recordId, enquiry }: EarlierPayment): Promise<Reply> {
  const followed = (await openAttempts()).find((attempt) => String(attempt.recordId) === String(recordId));
  if (followed) return (await settleOnce(followed))?.answer ?? {};
  const { path, action, payload } = enquiry;
  const answer = await ask(() => makeApiCall[kind](path, action, payload), {
    accept: () => true,
    mayRepeat: true,
  });
  void queryClient.invalidateQueries();
  return answer;
}

/** Asks how an earlier payment stands; `done` gets whatever the portal says. */
export function useStatusCheck(done: (answer: Reply, payment: EarlierPayment) => unknown) {
  const account = useAccount();
  return useAction({
    ask: async (payment: EarlierPayment) => ({
      success: true,
      expired: false,
      APIResult: await statusOf(account, payment),
    }),
    mayRepeat: true,
    done,
    words: {
      offline: noConnection.toast,
      failed: toast('No answer came. Please check the status again in a moment.', 'long'),
    },
  });
}
