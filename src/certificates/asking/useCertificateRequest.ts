import { useRef, useState } from 'react';
import { type ApiCallResult, acceptStatus, type Reply, useAction } from '@/api';
import { confirm, type Question, show, snackbar, toast } from '@/basics';
import { useAccount, useKept } from '@/storage';
import type { CertificateCatalogueRow } from '../records';
import { offline, requestLoads } from '../requests';
import { addRequest, type NewRequest, requestsFor, sendCode } from './requests';

interface Options {
  /** The answers as they would be sent now. */
  written: string;
  onStored: (reply: Reply) => void;
  /** The office's server said no; what was filled in stays. */
  onRefused: (message: string) => void;
}

const changedSince: Question = {
  title: 'Your first request has arrived after all',
  message: 'What you have changed since is not in it. Do you want to send it as a second request?',
  yes: 'Send a Second One',
  no: 'Keep the First',
  better: 'no',
};

/** The two steps of a request: a code by e-mail, and once that is confirmed the request itself. */
export function useCertificateRequest(
  certificate: CertificateCatalogueRow,
  { written, onStored, onRefused }: Options,
) {
  const account = useAccount();
  /** One whose answer never came may have arrived: what it said, and the requests that there were before it. */
  const sent = useKept<{ before?: string[]; written?: string }>(
    account,
    `sent for certificate ${certificate.uniqueId}`,
    {},
  );
  const { before } = sent.value;
  const [codeId, setCodeId] = useState<string>();
  const [percent, setPercent] = useState(0);
  /** Read while the learner looks for the code. */
  const early = useRef<Promise<string[] | undefined>>(undefined);

  /** Requests that have arrived after all, and beside which another one is wanted. */
  const found = useRef<string[]>([]);

  const findNew = async (earlier?: string[]): Promise<Reply | undefined> => {
    const now = earlier && (await requestsFor(account, certificate));
    const id = now?.find((one) => !earlier?.includes(one) && !found.current.includes(one));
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
      if (stored && (written === sent.value.written || !(await confirm(changedSince)))) {
        const message = 'Your last request has arrived after all.';
        return { success: true, expired: false, APIResult: { ...stored, message } };
      }
      if (stored) {
        found.current.push(stored.certificateRequestUID);
        sent.change({});
        early.current = undefined;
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
      sent.change({ before: known, written });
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
