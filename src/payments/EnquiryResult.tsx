import { useState } from 'react';
import { makeApiCall, noConnection, type Reply, useAction } from '@/api';
import { capitalised, snackbar } from '@/basics';
import { Button } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { ResultView } from './ResultView';
import type { PortalRequest } from './types';
import { verdictOf } from './verdict';

export interface EnquiryParams {
  /** The portal's answer to the enquiry. */
  response?: Reply;
  /** Asks again, while the payment isn't confirmed. */
  enquiry?: PortalRequest;
}

/** What the portal says about an earlier payment. */
export default function EnquiryResult() {
  const { response, enquiry } = useParams<'PaymentSuccessScreen'>();
  const [latest, setLatest] = useState(response);
  const account = useAccount();
  const check = useAction({
    ask: ({ path, action, payload }: PortalRequest) =>
      makeApiCall[account?.kind ?? 'learner'](path, action, payload),
    mayRepeat: true,
    done: setLatest,
    words: {
      offline: noConnection.snackbar,
      failed: (message) =>
        snackbar(message ?? 'Something went wrong. Please try again after some time.', 'long'),
    },
  });

  const { status, message } = latest ?? {};
  const state = verdictOf(latest ?? {})?.state ?? 'unconfirmed';
  const open = state === 'unconfirmed';
  return (
    <ResultView
      state={state}
      title={status ? `Status : ${capitalised(String(status))}` : 'Not confirmed yet'}
      lines={[
        message,
        open ? 'This payment is not confirmed yet. Please wait before you pay again.' : undefined,
      ]}
      footer={
        open &&
        enquiry && (
          <Button full label="Check Status" loading={check.running} onPress={() => void check.run(enquiry)} />
        )
      }
    />
  );
}
