import { signIn } from '@/account';
import { ask, Problem, type Reply, send } from '@/api';
import { push } from '@/platform/push';
import { type Account, accountKinds, accountOf, type StoredKey, store, storedValues } from '@/storage';

const path = 'api-app/login.php';

/** Members of the portal's answer that are stored as they come. */
const accountKeys: StoredKey[] = [
  'accountType',
  'studentData',
  'streamDetails',
  'facultyData',
  'facultyStreamDetails',
  'ParentDeatils',
  'userToken',
  'syncToken',
  'InstituteName',
  'InstituteDp',
];

const signInWith = (action: string, payload: object) =>
  ask(() => send({ account: 'none', path, action, payload, timeout: 30_000 }));

export const loginWithPassword = (username: string, password: string) =>
  signInWith('userLogin', { username, password });

/** For an account that an outside provider has proven. */
export const apiCallToLoginWithOtherSources = (
  provider: 'google' | 'apple',
  email: string,
  idToken: string,
) => signInWith('loginWithOtherSources', { provider, email, idToken });

/** Tells the portal where this account's push messages go; nothing waits for it. */
async function saveTokenToDatabase({ kind, instituteId: iid }: Account, username: string) {
  const session = store.session();
  const appId = await push.token().catch(() => undefined);
  if (!appId || store.session() !== session) return;
  // The token proves whose messages are meant.
  const payload = { iid, username, appId };
  await send({ account: kind, identity: false, path, action: 'updateUserAppId', payload });
}

/** Stores the account that the portal answered with; an answer without a whole one changes nothing. */
export async function keepAccount(reply: Reply): Promise<void> {
  const stored = storedValues(Object.fromEntries(accountKeys.map((key) => [key, reply[key]])));
  const account = accountOf(stored);
  if (!account || !accountKinds[account.kind].tokens(stored).access) throw new Problem('unanswered');
  await signIn(stored);
  void saveTokenToDatabase(account, reply.userName);
}
