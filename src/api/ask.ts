import { isYes, type Notice, show, toast } from '@/basics';
import { crashReports } from '@/platform/crashReports';
import { network } from '@/platform/network';
import { store } from '@/storage';
import type { ApiCallResult, Reply } from './result';
import { wait } from './send';

export const CheckConnectivity = {
  isNetworkAvailable: async (): Promise<boolean> => (await network.now()).connected === true,
};

/**
 * Why a request brought nothing: there was no connection to send it, the portal said no, or no answer came. `unsent`
 * means that something had to be read first, which didn't come; `ended`, that the user is already being told.
 */
export class Problem extends Error {
  constructor(
    readonly kind: 'offline' | 'refused' | 'unanswered' | 'unsent' | 'ended',
    readonly reply: Reply = {},
  ) {
    super(kind);
  }
}

export const isRefused = (error: unknown): error is Problem =>
  error instanceof Problem && error.kind === 'refused';

/** By refusing a list the portal says that there is nothing in it, unless it turns away who asks. */
export const meansNone = (error: unknown) =>
  isRefused(error) && !['401', '403'].includes(String(error.reply.errorCode));

/** What the user is told about a problem; a kind that isn't named stays unsaid. */
export interface Words {
  offline?: Notice;
  /** Given the portal's own message, if it sent one. */
  failed?: Notice | ((message: string | undefined, reply: Reply) => Notice | undefined);
  /** An action's answer was lost: the portal may have done it. */
  unknown?: Notice;
}

/** Whether an answer says that the portal did what was asked. */
export type Accept = (reply: Reply) => boolean;

/** For answers that say with any true value that it was done. */
export const acceptTrue: Accept = ({ success }) => isYes(success);

/** For answers that can say in `status` that it failed, though the request was understood. */
export const acceptStatus: Accept = ({ success, status }) =>
  success === 'true' && status !== 'fail' && status !== 'failed';

/** For answers that say in `status` whether the wish was granted. */
export const isDone: Accept = ({ success, status }) => success === 'true' && status === 'success';

interface Asking {
  /** Without it `success` must be "true". */
  accept?: Accept;
  /** For what may safely be asked twice, such as a list: it is, when its answer gets lost. */
  mayRepeat?: boolean;
}

const repeatDelay = 1000;
/** So often a request is repeated with renewed tokens, or after a lost answer, before it counts as failed. */
const patience = 3;
/** After such a long wait for nothing the user decides whether to go on. */
const longWait = 20_000;

/** Sends a request while the device is online. What the portal turned away for its old token is sent again. */
export async function ask(request: () => Promise<ApiCallResult>, { accept, mayRepeat }: Asking = {}) {
  const session = store.session();
  const started = Date.now();
  for (let repeats = 0; ; repeats++) {
    if (!(await CheckConnectivity.isNetworkAvailable())) throw new Problem('offline');
    if (store.session() !== session) throw new Problem('ended');
    const result = await request();
    const reply = result.APIResult ?? {};
    // An answer that was meant for another account is never told or kept under the next one.
    if (result.ended || store.session() !== session) throw new Problem('ended');
    if (accept && !result.unanswered && !result.expired ? accept(reply) : result.success) return reply;
    const again = result.expired || (mayRepeat && result.unanswered && Date.now() - started < longWait);
    // Turned away for its token to the end: the portal has done nothing, and its message isn't for the user.
    if (result.expired && repeats === patience) throw new Problem('refused', { errorCode: '401' });
    if (!again || repeats === patience)
      throw new Problem(result.unanswered ? 'unanswered' : 'refused', reply);
    await wait(repeatDelay);
  }
}

/** What an action says whose answer was lost; the portal may have done it. */
const unknownOutcome: Notice = {
  ...toast('No answer came. Please check whether it was saved before you try again.', 5000),
  stays: true,
};

const nothingSent = toast('The portal did not answer, so nothing was sent. Please try again.', 'long');

/** Tells what went wrong. `action`: something was to be done, and after a lost answer nobody knows whether it was. */
export function sayProblem(error: unknown, words: Words = {}, { action = false } = {}) {
  const problem = error instanceof Problem ? error : new Problem('unanswered');
  // The answer came, but reading it failed.
  if (problem !== error) crashReports.error(error);
  if (problem.kind === 'ended') return;
  if (problem.kind === 'unsent') return show(nothingSent);
  if (problem.kind === 'unanswered' && action) return show(words.unknown ?? unknownOutcome);
  const notice = problem.kind === 'offline' ? words.offline : words.failed;
  // Without an answer the message is the HTTP client's, which says nothing to the user.
  const message = problem.kind === 'refused' ? problem.reply.message : undefined;
  const said = typeof notice === 'function' ? notice(message || undefined, problem.reply) : notice;
  if (said) show(said);
}
