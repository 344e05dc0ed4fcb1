import { useRef, useState } from 'react';
import { type ApiCallResult, acceptStatus, notSure, type Reply, useAction, useUploadProgress } from '@/api';
import { confirm, type Question, show, snackbar, toast } from '@/basics';
import { useAccount, useKept } from '@/storage';
import type { CertificateCatalogueRow } from '../records';
import { offline, requestLoads } from '../requests';
import { addRequest, type NewRequest, requestsFor, sendCode } from './requests';
import { filesOf } from './requirement';

interface Options {
  /** The answers as they would be sent now. */
  written: string;
  onStored: (reply: Reply) => void;
  /** The office's server said no; what was filled in stays. */
  onRefused: (message: string) => void;
}

const maybeYours: Question = {
  title: 'Your request may have arrived',
  message:
    'No answer came to it, but there is a new request for this certificate by now. What you have changed since is not in it. Do you want to send another one?',
  yes: 'Send Another',
  no: 'Keep That One',
  better: 'no',
};

/** The two steps of a request: a code by e-mail, and once that is confirmed the request itself. */
export function useCertificateRequest(
  certificate: CertificateCatalogueRow,
  { written, onStored, onRefused }: Options,
) {
  const account = useAccount();
  /** One whose answer never came may have arrived: the requests that there were before it. */
  const sent = useKept<{ before?: string[] }>(account, `sent for certificate ${certificate.uniqueId}`, {});
  const { before } = sent.value;
  const lastKnown = useRef(before);
  const [codeId, setCodeId] = useState<string>();
  const { percent, watch } = useUploadProgress();
  /** Read while the learner looks for the code. */
  const early = useRef<Promise<string[] | undefined>>(undefined);

  /** New requests beside which another one is wanted. */
  const found = useRef<string[]>([]);

  const findNew = async (earlier?: string[]): Promise<Reply | undefined> => {
    const now = earlier && (await requestsFor(account, certificate));
    const id = now?.find((one) => !earlier?.includes(one) && !found.current.includes(one));
    return id === undefined ? undefined : { certificateRequestUID: id };
  };

  /** Where nothing has to be filled in, one request is as good as another; else only the learner knows whose it is. */
  const isPlain = written === '{}';
  const findOwn = async (earlier?: string[]): Promise<Reply | undefined> => {
    const stored = await findNew(earlier);
    if (!stored) return undefined;
    if (isPlain || !(await confirm(maybeYours)))
      return { ...stored, message: 'Your last request has arrived after all.' };
    found.current.push(stored.certificateRequestUID);
    sent.change({});
    early.current = undefined;
    return undefined;
  };

  const finish = (reply: Reply) => {
    setCodeId(undefined);
    void sent.forget();
    onStored(reply);
  };

  const code = useAction({
    async ask(): Promise<ApiCallResult> {
      const stored = await findOwn(before);
      if (stored) return { success: true, expired: false, APIResult: stored };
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
      lastKnown.current = known;
      return known;
    },
    ask: (filled: Omit<NewRequest, 'certificate'>, _, signal) =>
      addRequest(account, { certificate, ...filled }, watch(filesOf(filled.fields, filled.answers), signal)),
    accept: acceptStatus,
    arrived: async (_, known) => {
      const stored = await findNew(known);
      return stored && !isPlain ? notSure : stored;
    },
    changes: requestLoads,
    done: finish,
    async failed({ message }, _, problem) {
      setCodeId(undefined);
      if (problem === 'unanswered') {
        const stored = await findOwn(lastKnown.current).catch(() => undefined);
        if (stored) finish(stored);
      }
      if (problem !== 'refused') return;
      sent.change({});
      onRefused(message || 'Certificate request unsuccessfull');
    },
    words: {
      offline,
      unknown: toast('No answer came. Your answers are still here.', 'long'),
    },
  });

  return {
    /** Whether an earlier request may be on its way is known. */
    ready: sent.read,
    /** Of the code that is being waited for. */
    codeId,
    code,
    request,
    /** How much of its files has been sent, while they are on their way. */
    percent: request.running ? percent : undefined,
    closeCode: () => setCodeId(undefined),
  };
}
