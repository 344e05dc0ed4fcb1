import { type ApiCallResult, ask, makeApiCall } from '@/api';
import { appConfig, commonFunction } from '@/basics';
import { type Account, type AccountKind, accountOf, store } from '@/storage';

const script = 'api-app/mobileAppRatingsManagement/mobileAppRatingsManagement.php';

const roles: Record<AccountKind, string> = { learner: 'student', faculty: 'faculty', parent: 'parent' };

/** Whoever is signed in at this moment: a rating never goes out without its author. */
function author(): Account {
  const account = accountOf(store.now());
  if (!account) throw new Error('Invalid account type');
  return account;
}

const named = ({ kind, userId, instituteId }: Account) => ({
  institute_id: instituteId,
  userId,
  userRole: roles[kind],
});

async function hasUserSubmittedRating(): Promise<boolean> {
  try {
    const account = author();
    const reply = await ask(() => makeApiCall[account.kind](script, 'getUserRatingStatus', named(account)));
    return reply.hasUserSubmittedRating === 'true';
  } catch (error) {
    commonFunction.log('Error while checking user ratings: ', error);
    return false;
  }
}

/** Whether to ask the user now; if not, whether they have answered before or the prompt is switched off. */
export async function feedbackConfig(): Promise<'ask' | 'answered' | 'off'> {
  if (await hasUserSubmittedRating()) return 'answered';
  try {
    // Institutes can have their learners asked, nobody else.
    if (author().kind !== 'learner') return 'off';
    const reply = await ask(() => makeApiCall.learner('app/version.php', 'userFeedback', {}));
    return reply.userFeedback === 'true' ? 'ask' : 'off';
  } catch (error) {
    commonFunction.log('Error checking app update:', error);
    return 'off';
  }
}

export interface Rating {
  /** "yes": went to the store's review; "no": wrote to us. */
  status: 'yes' | 'no';
  feedback: string;
}

export async function addUserRatings({ status, feedback }: Rating): Promise<ApiCallResult> {
  const account = author();
  return makeApiCall[account.kind](script, 'addUserRatings', {
    ...named(account),
    feedback,
    ratings: 0,
    status,
    versionNumber: appConfig.appVersion,
    ERPId: account.signInId,
  });
}
