import type { Reply } from '@/api';
import { show, toast } from '@/basics';
import { apple, google, NotSupported } from '@/platform/signInProviders';
import { apiCallToLoginWithOtherSources } from './requests';

const words = {
  googleFailed:
    'Apologies, we encountered an error during email login. Please try manual login or retry later. We appreciate your patience...',
  appleFailed:
    'Apologies, we encountered an error during login with apple. Please try manual login or retry later. We appreciate your patience...',
  noGoogleUser: 'Error: User Info could not be found...',
  noAppleUser: 'Error: Failed to get user info ...',
  noApple: 'Login with Apple is not supported on this device.',
};

const say = (text: string) => show(toast(text, 'long'));

/** Sign-in by an account of Google or Apple; `finish` runs the portal's part and tells whether it went well. */
export function useProviderSignIn(finish: (signIn: () => Promise<Reply>) => Promise<boolean>) {
  async function googleAuth() {
    try {
      if (!(await google.available())) return say(words.googleFailed);
      const account = await google.signIn();
      if (!account) return say(words.noGoogleUser);
      const { email, idToken } = account;
      const signedIn = await finish(() => apiCallToLoginWithOtherSources('google', email, idToken));
      // Otherwise Google would offer the refused account again, and no other.
      if (!signedIn) await google.signOut();
    } catch {
      say(words.googleFailed);
    }
  }

  async function appleAuthentication() {
    try {
      const account = await apple.signIn();
      if (account.state !== 'authorized') return;
      const { email, identityToken } = account;
      if (!email) return say(words.noAppleUser);
      await finish(() => apiCallToLoginWithOtherSources('apple', email, identityToken));
    } catch (error) {
      say(error instanceof NotSupported ? words.noApple : words.appleFailed);
    }
  }

  return { googleAuth, appleAuthentication };
}
