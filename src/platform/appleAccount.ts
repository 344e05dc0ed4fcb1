import { base64ToBytes } from './bytes';

/** The device has no Sign in with Apple. */
export class NotSupported extends Error {
  override name = 'NotSupported';
}

/** Apple hands out the e-mail address only the first time; the identity token holds it every time. */
export function emailInToken(identityToken: string): string | undefined {
  try {
    const payload = (identityToken.split('.')[1] ?? '').replace(/-/g, '+').replace(/_/g, '/');
    const { email } = JSON.parse(new TextDecoder().decode(base64ToBytes(payload)));
    return typeof email === 'string' && email ? email : undefined;
  } catch {
    return undefined;
  }
}
