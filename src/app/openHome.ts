import { ask, CommonServerLearnerAPI, commonAPICall, Problem } from '@/api';
import { decodedName } from '@/basics';
import { homeRoutes, replaceScreen } from '@/navigation';
import { accountKind, accountOf, type FacultyRecord, type LearnerRecord, store } from '@/storage';
import { signOut } from './session';

/** Only a plain "yes" of the institution keeps a learner with unpaid fees out. */
async function isBlocked(record: LearnerRecord): Promise<boolean> {
  const payload = {
    institute_id: record.instituteId,
    student_id: record.studentId,
    aca_yr: store.now().acaYear,
    InputUserId: record.studentId,
  };
  try {
    const reply = await ask(() =>
      CommonServerLearnerAPI.makeApiCall(
        'api-app/fees/V1/Installment/installment.php',
        'checkStudentInstallmentWiseAccess',
        payload,
      ),
    );
    return String(reply.data?.installment?.block_software_access).toLowerCase() === 'yes';
  } catch (problem) {
    if (problem instanceof Problem && problem.kind === 'offline') throw problem;
    return false;
  }
}

/** Salutation and designation change without a new sign-in; without an answer the stored ones stay. */
function getFacultyAdditinalDetails({ instituteId, facultyUniqueId }: FacultyRecord): Promise<void> {
  return commonAPICall(
    'faculty',
    'facultyProfile_getBasicDetails',
    'api-app/facultyProfile/facultyProfile.php',
    { instituteId, uniqueId: facultyUniqueId },
    async (reply) => {
      const details = reply.data?.[String(facultyUniqueId)];
      if (!details) return;
      await store.update('facultyData', (record) => ({
        ...record,
        salutation: details.employeeSalutation,
        designation: details.facultyDesignation,
      }));
    },
    () => {},
  );
}

/** What came in the place of the screen; a learner's check may need a connection first. */
export type Outcome = 'home' | 'other' | 'offline';

/** Opens the home of the signed-in account, or the sign-in screen, in the place of the screen with this key. */
export async function openHome(place: string): Promise<Outcome> {
  await store.open();
  const stored = store.now();
  const kind = accountKind(stored);
  const signedIn = stored.loginDetails === 'true';
  if (!signedIn || !kind || !accountOf(stored)) {
    if (signedIn) await signOut();
    await replaceScreen(place, 'LoginScreen');
    return 'other';
  }
  const { studentData, facultyData } = stored;
  if (kind === 'faculty' && facultyData) await getFacultyAdditinalDetails(facultyData);
  if (kind === 'learner' && studentData) {
    try {
      if (await isBlocked(studentData)) {
        await replaceScreen(place, 'BlockAppAccess', {
          studentData,
          userName: decodedName(studentData.firstName),
        });
        return 'other';
      }
    } catch {
      return 'offline';
    }
  }
  return (await replaceScreen(place, homeRoutes[kind])) ? 'home' : 'other';
}
