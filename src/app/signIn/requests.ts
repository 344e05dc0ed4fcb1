import { ask, type Reply, send } from '@/api';
import { push } from '@/platform/push';
import { accountOf, type Stored, type StoredKey, store } from '@/storage';
import { signIn } from '../session';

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
async function saveTokenToDatabase(username: string) {
  const appId = await push.token().catch(() => undefined);
  const iid = accountOf(store.now())?.instituteId;
  if (appId)
    await send({ account: 'none', path, action: 'updateUserAppId', payload: { iid, username, appId } });
}

export async function keepAccount(reply: Reply): Promise<void> {
  const given = accountKeys.filter((key) => reply[key] != null).map((key) => [key, reply[key]]);
  await signIn(Object.fromEntries(given) as Stored);
  void saveTokenToDatabase(reply.userName);
}
