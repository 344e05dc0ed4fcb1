import { NotSupported } from './appleAccount';

export { NotSupported };

export interface GoogleAccount {
  email: string;
  idToken: string;
}

export interface Google {
  configure(webClientId: string): void;
  available(): Promise<boolean>;
  /** null: the user chose no account. */
  signIn(): Promise<GoogleAccount | null>;
  signedIn(): Promise<boolean>;
  signOut(): Promise<void>;
}

export interface AppleAccount {
  email?: string;
  identityToken: string;
  state: 'authorized' | 'other';
}

export interface Apple {
  /** Throws `NotSupported` on a device without Sign in with Apple. */
  signIn(): Promise<AppleAccount>;
}

/** Browsers have neither provider; a test sets the account to sign in with. */
interface GoogleStandIn {
  standIn: { available: boolean; account: GoogleAccount | null; signedIn: boolean };
}

export const google: Google & GoogleStandIn = {
  standIn: { available: false, account: null, signedIn: false },
  configure() {},
  async available() {
    return google.standIn.available;
  },
  async signIn() {
    google.standIn.signedIn = google.standIn.account !== null;
    return google.standIn.account;
  },
  async signedIn() {
    return google.standIn.signedIn;
  },
  async signOut() {
    google.standIn.signedIn = false;
  },
};

export const apple: Apple & { standIn: { account: AppleAccount | null } } = {
  standIn: { account: null },
  async signIn() {
    if (!apple.standIn.account) throw new NotSupported('Sign in with Apple is not supported here');
    return apple.standIn.account;
  },
};
