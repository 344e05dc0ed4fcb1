/*
 * Keeps each session under its access token, in memory only, so a new start of the portal knows
 * none of the earlier tokens.
 */
import { randomBytes } from 'node:crypto';
import type { Account } from './institute/people';

interface Session {
  account: Account;
  state: 'live' | 'expired' | 'revoked';
}

/** The access tokens that the portal has given out. */
export class Sessions {
  private readonly byToken = new Map<string, Session>();
  renewalRefused = false;

  start(account: Account) {
    const token = () => randomBytes(18).toString('base64url');
    const tokens = { user_token: token(), sync_token: token() };
    // Only `user_token` is stored; `find` and `renew` don't know the `sync_token`.
    this.byToken.set(tokens.user_token, { account, state: 'live' });
    return tokens;
  }

  find(token: string) {
    return this.byToken.get(token);
  }

  /** New tokens for a refused one; nothing when the session has ended. */
  renew(token: string) {
    const session = this.byToken.get(token);
    if (!session || session.state === 'revoked' || this.renewalRefused) return undefined;
    // The old token keeps its entry and state beside the new one.
    return this.start(session.account);
  }

  set(state: 'expired' | 'revoked', userName?: string) {
    for (const session of this.byToken.values()) {
      // Expiring touches live sessions only, so a revoked one can't become renewable again.
      // Without a user name it applies to all accounts.
      if (session.state === 'live' || state === 'revoked')
        if (!userName || session.account.userName === userName) session.state = state;
    }
  }
}
