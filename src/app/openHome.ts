import { signOut } from '@/account';
import { ask, CommonServerLearnerAPI, commonAPICall, Problem } from '@/api';
import { homeRoutes, isOpen, replaceScreen, resetTo } from '@/navigation';
import { type Account, type AccountKind, accountKind, accountOf, store } from '@/storage';

/** So long the logo shows, and so long anybody waits for what is asked before the home opens. */
export const logoTime = 3500;

const logoEnd = () => new Promise<void>((resolve) => setTimeout(resolve, logoTime));

/** What was learned before the home opens; a learner's check may need a connection first. */
export type Answer = 'welcome' | 'kept out' | 'offline';

/** Only a plain "yes" of the institution keeps a learner with unpaid fees out. */
async function checkInstallmentStatus({ instituteId, userId, yearId }: Account): Promise<Answer> {
  const payload = { institute_id: instituteId, student_id: userId, aca_yr: yearId, InputUserId: userId };
  try {
    const reply = await ask(() =>
      CommonServerLearnerAPI.makeApiCall(
        'api-app/fees/V1/Installment/installment.php',
        'checkStudentInstallmentWiseAccess',
        payload,
      ),
    );
    const blocked = String(reply.data?.installment?.block_software_access).toLowerCase() === 'yes';
    return blocked ? 'kept out' : 'welcome';
  } catch (problem) {
    return problem instanceof Problem && problem.kind === 'offline' ? 'offline' : 'welcome';
  }
}

/** Salutation and designation change without a new sign-in; without an answer the stored ones stay. */
async function getFacultyAdditinalDetails({ instituteId, userId }: Account): Promise<Answer> {
  await commonAPICall(
    'faculty',
    'facultyProfile_getBasicDetails',
    'api-app/facultyProfile/facultyProfile.php',
    { instituteId, uniqueId: userId },
    async (reply) => {
      const details = reply.data?.[String(userId)];
      if (!details) return;
      await store.update('facultyData', (record) => ({
        ...record,
        salutation: details.employeeSalutation,
        designation: details.facultyDesignation,
      }));
    },
    () => {},
  );
  return 'welcome';
}

const questions: Record<AccountKind, (account: Account) => Promise<Answer>> = {
  learner: checkInstallmentStatus,
  faculty: getFacultyAdditinalDetails,
  parent: async () => 'welcome',
};

/**
 * Asks what must be known before the home opens. On a slow network it opens without the answer; one that keeps the
 * learner out takes everything away even then, also what a push message opened meanwhile.
 */
export async function askBeforeHome({ underLogo = false } = {}): Promise<Answer> {
  const account = accountOf(store.now());
  if (!account) return 'welcome';
  const end = logoEnd();
  const answer = questions[account.kind](account);
  void answer.then(async (learned) => {
    if (learned !== 'kept out') return;
    if (underLogo) await end;
    await resetTo({ name: 'BlockAppAccess', params: { userName: account.firstName } });
  });
  return Promise.race([answer, end.then((): Answer => 'welcome')]);
}

/**
 * While a learner with unpaid fees is kept out, only the fees open, and only from there; once the session has ended, only
 * the sign-in.
 */
export const isKeptOut = () => isOpen('BlockAppAccess') || isOpen('SessionExpired');

/** What came in the place of the screen. */
export type Outcome = 'home' | 'other' | 'offline';

/** Opens the home of the signed-in account, or the sign-in screen, in the place of the screen with this key. */
export async function openHome(place: string, asked = askBeforeHome()): Promise<Outcome> {
  const stored = store.now();
  const kind = accountKind(stored);
  const signedIn = stored.loginDetails === 'true';
  if (!signedIn || !kind || !accountOf(stored)) {
    if (signedIn) await signOut();
    await replaceScreen(place, 'LoginScreen');
    return 'other';
  }
  const answer = await asked;
  if (answer === 'offline') return 'offline';
  if (answer === 'kept out') return 'other';
  return (await replaceScreen(place, homeRoutes[kind])) ? 'home' : 'other';
}
