/*
 * Answers the requests for signing in, renewing tokens and reading the settings of the
 * application. Handlers are found by path and then by action name. Either way of signing in looks
 * up the account, checks the proof and ends in admitted, which starts the session or reports a
 * lock. The same set of locked accounts also feeds getUserAccesibility.
 */
import { type Handlers, notAllowed, ok, open, own, refused } from '#portal/handlers';
import type { Account } from '#portal/institute/people';
import { signIn } from '#portal/institute/signIn';
import { sameId } from '#portal/lists';
import { isPassword, type World } from '#portal/world';

/** What the stand-in takes for an identity token of Google or Apple. */
export const idTokenFor = (provider: string, email: string) => `${provider}:${email}`;

/**
 * Runs after the password or token check, so the message about a lock reaches only somebody who
 * has passed it.
 */
const admitted = (world: World, account: Account) =>
  world.settings.lockedAccounts.has(account.id)
    ? refused('Your account has been locked by your institution.', { messageType: 'Locked' })
    : signIn(world, account);

export const core: Handlers = {
  'api-app/login.php': {
    userLogin: open(({ payload, world }) => {
      const account = world.accountNamed(payload.username);
      if (!account)
        return refused('No account has this user name or e-mail address.', { messageType: 'UserName' });
      if (!isPassword(payload.password, account.passwordHash))
        return refused('The password is not correct.', { messageType: 'Password' });
      return admitted(world, account);
    }),
    loginWithOtherSources: open(({ payload, world }) => {
      // Lower case on both sides makes the lookup ignore capitals. The token is compared with the
      // address exactly as sent, so its capitals have to agree with the payload.
      const wanted = String(payload.email).toLowerCase();
      const account = world.accounts.find(({ email }) => email.toLowerCase() === wanted);
      if (!account || payload.idToken !== idTokenFor(payload.provider, payload.email))
        return refused('No account is linked to this e-mail address.', { messageType: 'UserName' });
      return admitted(world, account);
    }),
    updateUserAppId: ({ payload, account }) => {
      // The name must equal that of the signed-in account, capitals included, before the push
      // token is replaced.
      if (account.userName !== payload.username) return notAllowed();
      account.pushToken = String(payload.appId);
      return ok();
    },
  },
  'api-app/tokenmanagement.php': {
    GenerateAccessToken: open(({ payload, token, world }) => {
      // An unknown session, a uid of another account and a failed renewal all leave tokens
      // undefined and end in the same 403.
      const account = world.sessions.find(token)?.account;
      const tokens = account && sameId(account.id, payload.uid) ? world.sessions.renew(token) : undefined;
      return tokens
        ? ok({ status: 'success', data: tokens })
        : refused('Please sign in again.', { errorCode: '403' });
    }),
  },
  'app/version.php': {
    appupdatewithmessage: open(({ world }) => ok(world.settings.build)),
    microsoftclearityconfiguration: () =>
      ok({
        microsoftclearitykey: '',
        enableWebViewCapture: 'true',
        enableOnIOS: 'true',
        maximumDailyNetworkUsageInMB: '50',
      }),
    userFeedback: ({ world }) => ok({ userFeedback: String(world.settings.askForRating) }),
  },
  'api-app/learner/generic_api.php': {
    getUserAccesibility: own('studentId', ({ payload, world }) =>
      ok({ accessLocked: world.settings.lockedAccounts.has(String(payload.studentId)) }),
    ),
  },
};
