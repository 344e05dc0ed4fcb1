import { ask, makeApiCall, noConnection, queryClient, type Reply, useAction } from '@/api';
import { toast } from '@/basics';
import { type Account, useAccount } from '@/storage';
import { numberOf, openAttempts } from './attempts';
import { settleOnce } from './follow';
import type { Enquiry } from './types';
import { understood } from './verdict';

/**
 * What the device still follows it settles as ever, with the gateway's answer: asked beside it, it might be booked
 * twice.
 */
async function settled(enquiry: Enquiry): Promise<Reply | undefined> {
  const followed = (await openAttempts()).find((attempt) => numberOf(attempt.enquiry) === numberOf(enquiry));
  if (!followed) return undefined;
  const outcome = await settleOnce(followed);
  if (!outcome) return enquiry.judges && {};
  return (
    outcome.answer ?? { status: outcome.state === 'paid' ? 'success' : 'failed', message: outcome.message }
  );
}

async function statusOf({ kind }: Account, enquiry: Enquiry): Promise<Reply> {
  const known = await settled(enquiry);
  if (known) return known;
  const { path, action, payload, judges } = enquiry;
  const answer = await ask(() => makeApiCall[kind](path, action, payload), {
    accept: judges ? () => true : understood(enquiry),
    mayRepeat: true,
  });
  void queryClient.invalidateQueries();
  return answer;
}

/** Asks how an earlier payment stands; `opens` gets what the portal says. */
export function useStatusCheck(opens: (response: Reply, enquiry: Enquiry) => unknown) {
  const account = useAccount();
  return useAction({
    rowOf: numberOf,
    ask: async (enquiry: Enquiry) => ({
      success: true,
      expired: false,
      APIResult: await statusOf(account, enquiry),
    }),
    mayRepeat: true,
    opens,
    words: {
      offline: noConnection.toast,
      failed: (message) =>
        toast(message ?? 'No answer came. Please check the status again in a moment.', 'long'),
    },
  });
}
