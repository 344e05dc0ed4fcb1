import { useRef, useState } from 'react';
import { type ApiCallResult, acceptStatus, type Reply, useAction } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { useAccount, useKept } from '@/storage';
import type { CertificateCatalogueRow } from '../records';
import { offline, requestLoads } from '../requests';
import { addRequest, type NewRequest, requestsFor, sendCode } from './requests';

interface Options {
  onStored: (reply: Reply) => void;
  /** The office's server said no; what was filled in stays. */
  onRefused: (message: string) => void;
}

/** The two steps of a request: a code by e-mail, and once that is confirmed the request itself. */
export function useCertificateRequest(
  certificate: CertificateCatalogueRow,
  { onStored, onRefused }: Options,
) {
  const account = useAccount();
  /** The requests that there were before one whose answer never came; it may have arrived. */
  const sent = useKept<{ before?: string[] }>(account, `sent for certificate ${certificate.uniqueId}`, {});
  const { before } = sent.value;
  const [codeId, setCodeId] = useState<string>();
  const [percent, setPercent] = useState(0);
  /** Read while the learner looks for the code. */
  const early = useRef<Promise<string[] | undefined>>(undefined);

  const findNew = async (earlier?: string[]): Promise<Reply | undefined> => {
    const now = earlier && (await requestsFor(account, certificate));
    const id = now?.find((one) => !earlier?.includes(one));
    return id === undefined ? undefined : { certificateRequestUID: id };
  };

  const finish = (reply: Reply) => {
    setCodeId(undefined);
    void sent.forget();
    onStored(reply);
  };

  const code = useAction({
    async ask(): Promise<ApiCallResult> {
      const stored = await findNew(before);
      if (stored) {
        const message = 'Your last request has arrived after all.';
        return { success: true, expired: false, APIResult: { ...stored, message } };
      }
      early.current ??= requestsFor(account, certificate).catch(() => (early.current = undefined));
      return sendCode(account);
    },
    done: (reply) => {
      if (reply.certificateRequestUID) return finish(reply);
      show(snackbar(reply.message ?? ''));
      setCodeId(reply.uniqueId ?? '');
    },
    words: {
      offline,
      failed: (message = 'The OTP could not be sent. Please try again.') => toast(message, 'long'),
      unknown: toast('The OTP could not be sent. Please try again.', 'long'),
    },
  });

  const request = useAction({
    async before() {
      const known = before ?? (await early.current) ?? (await requestsFor(account, certificate));
      sent.change({ before: known });
      return known;
    },
    ask(filled: Omit<NewRequest, 'certificate' | 'onProgress'>) {
      setPercent(0);
      return addRequest(account, { certificate, ...filled, onProgress: setPercent });
    },
    accept: acceptStatus,
    arrived: (_, known) => findNew(known),
    changes: requestLoads,
    done: finish,
    failed({ message }, _, problem) {
      setCodeId(undefined);
      if (problem !== 'refused') return;
      sent.change({});
      onRefused(message || 'Certificate request unsuccessfull');
    },
    words: {
      offline,
      unknown: toast('No answer came. Your answers are still here: please try again.', 'long'),
    },
  });

  return {
    /** Whether an earlier request may be on its way is known. */
    ready: sent.read,
    /** Of the code that is being waited for. */
    codeId,
    code,
    request,
    /** How much of it has been sent. */
    percent,
    closeCode: () => setCodeId(undefined),
  };
}
