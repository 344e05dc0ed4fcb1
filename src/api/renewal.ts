import { encodeToBase64 } from '@/components/base64';
import { type AccountKind, accountKinds, store } from '@/storage';
import { appConfig } from './appConfig';
import { http } from './http';

type Outcome = 'renewed' | 'refused' | 'unanswered';

/** After this many renewals without an answer a request fails instead of waiting for another one. */
const patience = 3;

const running = new Map<AccountKind, Promise<Outcome>>();
const unproven = new Set<string>();
const refused = new Set<string>();
let unanswered = 0;

let endSession = () => {};

/** What happens when the portal ends the session of the signed-in account. */
export function onSessionEnd(action: () => void) {
  endSession = action;
}

export const sessionEnded = () => endSession();

async function askForTokens(kind: AccountKind, refusedToken: string): Promise<Outcome> {
  const identity = accountKinds[kind].identity(store.now());
  if (!identity) return 'refused';
  const form = new FormData();
  form.append('GenerateAccessToken', 'true');
  form.append('data', encodeToBase64(JSON.stringify({ source: 'app', ...identity })));
  const headers = { Authorization: `Basic ${refusedToken}` };
  const { data: reply } = await http.post(`${appConfig.URL}api-app/tokenmanagement.php`, form, { headers });
  if (typeof reply !== 'object' || reply === null) return 'unanswered';
  if (reply.status !== 'success') return 'refused';
  // The account may have signed out, or another may have signed in, while the portal answered.
  if (accountKinds[kind].tokens(store.now()).access !== refusedToken) return 'renewed';
  unproven.add(reply.data.user_token);
  await accountKinds[kind].keepTokens({ access: reply.data.user_token, sync: reply.data.sync_token });
  return 'renewed';
}

/** Starts one renewal of the account's tokens; requests that meet it share it. */
export function renewTokens(kind: AccountKind): Promise<Outcome> {
  const already = running.get(kind);
  if (already) return already;
  const token = accountKinds[kind].tokens(store.now()).access;
  const renewal = askForTokens(kind, token)
    .catch((): Outcome => 'unanswered')
    .then((outcome) => {
      running.delete(kind);
      unanswered = outcome === 'unanswered' ? unanswered + 1 : 0;
      if (outcome === 'refused' && accountKinds[kind].tokens(store.now()).access === token) {
        refused.add(token);
        sessionEnded();
      }
      return outcome;
    });
  running.set(kind, renewal);
  return renewal;
}

export const renewalEnded = (kind: AccountKind) => running.get(kind);

export const tokenAccepted = (token: string) => unproven.delete(token);

/** What a request that met "401" with this token may still hope for. */
export function afterRefusedToken(kind: AccountKind, token: string): 'repeat' | 'fail' | 'ended' {
  if (accountKinds[kind].tokens(store.now()).access !== token) return 'repeat';
  if (refused.has(token)) return 'ended';
  if (unproven.has(token)) {
    refused.add(token);
    sessionEnded();
    return 'ended';
  }
  void renewTokens(kind);
  return unanswered >= patience ? 'fail' : 'repeat';
}
