import { appConfig, encodeToBase64 } from '@/basics';
import { type AccountKind, accountKinds, store } from '@/storage';
import { post } from './post';

type Outcome = 'renewed' | 'refused' | 'unanswered';

/** Every request of the account waits for its renewal, so one without an answer must end soon. */
const timeout = 15_000;

/** Refused so soon after its renewal, a token hasn't expired: the portal takes no new ones either. */
const soon = 60_000;

/** By the refused token, so that the next account never waits for the one before. */
const running = new Map<string, Promise<Outcome>>();
/** Renewed tokens that the portal hasn't accepted yet, with the time of their renewal. */
const unproven = new Map<string, number>();
const refused = new Set<string>();

let endSession = () => {};

/** What happens when the portal ends the session of the signed-in account. */
export function onSessionEnd(action: () => void) {
  endSession = action;
}

export const sessionEnded = () => endSession();

const tokenOf = (kind: AccountKind) => accountKinds[kind].tokens(store.now()).access;

async function askForTokens(kind: AccountKind, refusedToken: string): Promise<Outcome> {
  const identity = accountKinds[kind].identity(store.now());
  if (!identity) return 'refused';
  const form = new FormData();
  form.append('GenerateAccessToken', 'true');
  form.append('data', encodeToBase64(JSON.stringify({ source: 'app', ...identity })));
  const headers = { Authorization: `Basic ${refusedToken}` };
  const address = `${appConfig.URL}api-app/tokenmanagement.php`;
  const reply = await post(address, form, { headers, timeout });
  if (reply.status !== 'success') return 'refused';
  const { user_token: access, sync_token: sync } = reply.data;
  if (!access) return 'unanswered';
  // The account may have signed out, or another may have signed in, while the portal answered.
  if (tokenOf(kind) !== refusedToken) return 'renewed';
  unproven.set(access, Date.now());
  await accountKinds[kind].keepTokens({ access, sync });
  return 'renewed';
}

/** Starts one renewal of the account's tokens; requests that meet it share it. */
export function renewTokens(kind: AccountKind): Promise<Outcome> {
  const token = tokenOf(kind);
  const already = running.get(token);
  if (already) return already;
  const renewal = askForTokens(kind, token)
    .catch((): Outcome => 'unanswered')
    .then((outcome) => {
      running.delete(token);
      if (outcome === 'refused' && tokenOf(kind) === token) {
        refused.add(token);
        sessionEnded();
      }
      return outcome;
    });
  running.set(token, renewal);
  return renewal;
}

export const runningRenewal = (kind: AccountKind) => running.get(tokenOf(kind));

export const tokenAccepted = (token: string) => unproven.delete(token);

/** What a request that met "401" with this token may still hope for. */
export function afterRefusedToken(kind: AccountKind, token: string): 'repeat' | 'ended' {
  if (tokenOf(kind) !== token) return 'repeat';
  if (refused.has(token)) return 'ended';
  if (Date.now() - (unproven.get(token) ?? 0) < soon) {
    refused.add(token);
    sessionEnded();
    return 'ended';
  }
  void renewTokens(kind);
  return 'repeat';
}
