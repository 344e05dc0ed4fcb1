/*
 * Signs in with Google or Apple on phones and gives back an e-mail address with an identity token.
 * Google's configure only remembers the client id, which is applied each time the library is
 * fetched, so it has to come before the other Google calls. Apple's side needs no such step.
 */
import { emailInToken, NotSupported } from './appleAccount';
import type { Apple, Google } from './signInProviders';

export { NotSupported };

let clientId: string | undefined;

/** Signing out needs the configuration too, also in a run that never showed the sign-in screen. */
async function googleService() {
  const { GoogleSignin } = await import('@react-native-google-signin/google-signin');
  GoogleSignin.configure({ webClientId: clientId, offlineAccess: false });
  return GoogleSignin;
}

export const google: Google = {
  configure(webClientId) {
    clientId = webClientId;
  },

  async available() {
    try {
      // Play services may show their own update dialog here; a failure counts as not available.
      return await (await googleService()).hasPlayServices({ showPlayServicesUpdateDialog: true });
    } catch {
      return false;
    }
  },

  async signIn() {
    const { data } = await (await googleService()).signIn();
    // No data, as after a cancelled sign-in, or no token gives null instead of an error.
    return data?.idToken ? { email: data.user.email, idToken: data.idToken } : null;
  },

  async signedIn() {
    return (await googleService()).hasPreviousSignIn();
  },

  async signOut() {
    await (await googleService()).signOut();
  },
};

export const apple: Apple = {
  async signIn() {
    const service = await import('expo-apple-authentication');
    // Asked first, so that the caller can tell an unsupported device by its NotSupported error
    // from a sign-in that failed.
    if (!(await service.isAvailableAsync())) {
      throw new NotSupported('Sign in with Apple is not supported on this device');
    }
    const { AppleAuthenticationCredentialState: State, AppleAuthenticationScope: Scope } = service;
    const { email, identityToken, user } = await service.signInAsync({
      requestedScopes: [Scope.FULL_NAME, Scope.EMAIL],
    });
    if (!identityToken) throw new Error('Apple gave no identity token');
    const state = await service.getCredentialStateAsync(user);
    // Apple hands out the address only at the first sign-in to an application; later it has to
    // come from the token.
    return {
      email: email || emailInToken(identityToken),
      identityToken,
      state: state === State.AUTHORIZED ? 'authorized' : 'other',
    };
  },
};
