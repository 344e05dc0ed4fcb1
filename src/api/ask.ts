import { type Notice, show } from '@/basics';
import { network } from '@/platform/network';
import { store } from '@/storage';
import type { ApiCallResult, Reply } from './result';
import { wait } from './send';

export const CheckConnectivity = {
  isNetworkAvailable: async (): Promise<boolean> => (await network.now()).connected === true,
};

/** Why a request brought nothing. `ended` means that the user is already being told. */
export class Problem extends Error {
  constructor(
    readonly kind: 'offline' | 'refused' | 'failed' | 'ended',
    readonly reply: Reply = {},
  ) {
    super(kind);
  }
}

/** What the user is told about a problem; a kind that isn't named stays unsaid. */
export interface Words {
  offline?: Notice;
  /** Given the portal's own message, if it sent one. */
  failed?: Notice | ((message: string | undefined, reply: Reply) => Notice | undefined);
}

const repeatDelay = 1000;
/** So often a request is repeated with renewed tokens before it counts as failed. */
const patience = 3;

/** Sends a request while the device is online and repeats it while its token is being renewed. */
export async function ask(request: () => Promise<ApiCallResult>): Promise<Reply> {
  const session = store.session();
  for (let repeats = 0; ; repeats++) {
    if (!(await CheckConnectivity.isNetworkAvailable())) throw new Problem('offline');
    const result = await request();
    // An answer that was meant for another account is never told or kept under the next one.
    if (result.ended || store.session() !== session) throw new Problem('ended');
    if (result.success) return result.APIResult;
    const answered = !result.unanswered && typeof result.APIResult === 'object';
    if (!result.expired) throw new Problem(answered ? 'refused' : 'failed', result.APIResult);
    if (repeats === patience) throw new Problem('failed');
    await wait(repeatDelay);
    if (store.session() !== session) throw new Problem('ended');
  }
}

export function sayProblem(error: unknown, words: Words = {}) {
  const problem = error instanceof Problem ? error : new Problem('failed');
  if (problem.kind === 'ended') return;
  const notice = problem.kind === 'offline' ? words.offline : words.failed;
  // Without an answer the message is the HTTP client's, which says nothing to the user.
  const message = problem.kind === 'refused' ? problem.reply.message : undefined;
  const said = typeof notice === 'function' ? notice(message || undefined, problem.reply) : notice;
  if (said) show(said);
}
