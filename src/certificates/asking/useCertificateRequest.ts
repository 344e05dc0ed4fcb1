import { useRef, useState } from 'react';
import { type ApiCallResult, acceptStatus, type Reply, useAction } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { useAccount } from '@/storage';
import type { CertificateCatalogueRow } from '../records';
import { offline, requestLoads } from '../requests';
import { addRequest, type NewRequest, requestsFor, sendCode } from './requests';

interface Ends {
  onStored: (reply: Reply) => void;
  /** The office's server said no; what was filled in stays. */
  onRefused: (message: string) => void;
}

/** The two steps of a request: a code by e-mail, and once that is confirmed the request itself. */
export function useCertificateRequest(certificate: CertificateCatalogueRow, { onStored, onRefused }: Ends) {
  const account = useAccount();
  const [codeId, setCodeId] = useState<string>();
  const before = useRef<Promise<string[] | undefined>>(undefined);
  const unsure = useRef(false);

  /** After a lost answer: the request that wasn't there before the first attempt. */
  const findStored = async (): Promise<Reply | undefined> => {
    const known = await before.current;
    const now = known && (await requestsFor(account, certificate));
    const id = now?.find((one) => !known?.includes(one));
    return id === undefined ? undefined : { success: 'true', certificateRequestUID: id };
  };

  const code = useAction({
    ask: () => {
      before.current ??= requestsFor(account, certificate).catch(() => undefined);
      return sendCode(account);
    },
    done: ({ uniqueId, message }) => {
      show(snackbar(message ?? ''));
      setCodeId(uniqueId ?? '');
    },
    words: {
      offline,
      failed: (message = 'The OTP could not be sent. Please try again.') => toast(message, 'long'),
      unknown: toast('The OTP could not be sent. Please try again.', 'long'),
    },
  });

  const request = useAction({
    ask: async (filled: Omit<NewRequest, 'certificate'>): Promise<ApiCallResult> => {
      const stored = unsure.current ? await findStored() : undefined;
      if (stored) return { success: true, APIResult: stored, expired: false };
      return addRequest(account, { certificate, ...filled });
    },
    accept: acceptStatus,
    arrived: findStored,
    changes: requestLoads,
    done: (reply) => {
      setCodeId(undefined);
      onStored(reply);
    },
    failed: ({ message }, _, problem) => {
      setCodeId(undefined);
      if (problem === 'unanswered') unsure.current = true;
      if (problem === 'refused') onRefused(message || 'Certificate request unsuccessfull');
    },
    words: {
      offline,
      unknown: toast('No answer came. Your answers are still here: please try again.', 'long'),
    },
  });

  return {
    /** Of the code that is being waited for. */
    codeId,
    code,
    request,
    closeCode: () => setCodeId(undefined),
  };
}
