import { queryClient } from '@/api';
import { clearNotices, dropQuestions } from '@/basics';
import { clearFlags, resetTo } from '@/navigation';
import { crashReports } from '@/platform/crashReports';
import { files } from '@/platform/files';
import { localNotifications } from '@/platform/localNotifications';
import { push } from '@/platform/push';
import { google } from '@/platform/signInProviders';
import { accountOf, forgetDrafts, type Stored, store } from '@/storage';
import { stopRecording } from './recording';

/** Everything that belongs to one account and isn't in the device's store. */
function forgetAccount() {
  queryClient.clear();
  clearFlags();
  dropQuestions();
}

/** Leaves the new account in the device's store, and nothing of the one before. */
export async function signIn(account: Stored): Promise<void> {
  await store.clear();
  forgetAccount();
  await store.setAll({ ...account, signInTime: String(Date.now()), loginDetails: 'true' });
}

async function leaveGoogle() {
  try {
    if (await google.signedIn()) await google.signOut();
  } catch (error) {
    crashReports.error(error);
  }
}

interface Leaving {
  /** The session ended by itself: its user comes back to what they were writing. */
  keepsDrafts?: boolean;
}

/** Ends the signed-in state on this device; fails, with everything as it was, when the store can't be cleared. */
export async function signOut({ keepsDrafts }: Leaving = {}): Promise<void> {
  const account = accountOf(store.now());
  await store.clear();
  if (account && !keepsDrafts) await forgetDrafts(account).catch(crashReports.error);
  forgetAccount();
  clearNotices();
  stopRecording();
  void leaveGoogle();
  void files.clearCache().catch(crashReports.error);
  void push.forgetToken().catch(crashReports.error);
  await localNotifications.cancelAll().catch(crashReports.error);
}

/** Signs out and leads to the sign-in screen, with nothing of the account behind it. */
export async function logoutSession(leaving?: Leaving): Promise<void> {
  await signOut(leaving);
  await resetTo({ name: 'LoginScreen' });
}

/** For a screen that finds its account record missing: "200" when signed out, "201" when that failed. */
export async function handleLogout(): Promise<'200' | '201'> {
  try {
    await signOut();
    return '200';
  } catch (error) {
    crashReports.error(error);
    return '201';
  }
}
