import { makeApiCall, noConnection, toList, toLoad, type Words } from '@/api';
import { decodedName, listIn, personName, snackbar, wordIn } from '@/basics';
import { type Account, filled, type Id, type Stored, store } from '@/storage';

export const script = 'api-app/peerLearning/peerLearning.php';

export interface PeerQuestion {
  pid: Id;
  /** Named by an edit. */
  postId?: Id;
  subject?: string;
  userName?: string;
  username?: string;
  userrole?: string;
  /** The key of the institute's page at the portal. */
  institute?: string;
  timestamp?: string;
  count?: Id;
  type?: string;
  status?: string;
}

/** Once a reviewer has decided, a question stays as it is. */
export const isReviewed = ({ status = '' }: PeerQuestion) =>
  ['approved', 'rejected'].includes(wordIn(status));

/** What the portal wants to know of whoever asks or answers. */
export function personOf({ studentData, facultyData, facultyStreamDetails }: Stored) {
  const staff = {
    name: personName(facultyData?.firstName, facultyData?.lastName),
    institute: facultyData?.instituteUrl,
    plStream: facultyStreamDetails?.plStream,
  };
  if (!studentData) return staff;
  return {
    name: personName(decodedName(studentData.firstName), decodedName(studentData.lastName)),
    institute: studentData.instituteUrl,
    plStream: studentData.plStream,
  };
}

const newestFirst = <Row>(rows?: Record<string, Row> | Row[]): Row[] => listIn<Row>(rows).reverse();

const offline = snackbar('Please Check Your Internet Connection', 'long');
const words: Words = {
  offline,
  failed: snackbar(
    'Something went wrong, while getting question list. Please try again after some time.',
    'long',
  ),
};

export type Community = 'global' | 'local' | 'self';

export const questionsAction = 'getPeerLearningQuestionsList';

/** A board, or what one has asked oneself. */
export const getQuestions = (account: Account, type: Community) => {
  const isLocal = type === 'local';
  const stored = store.now();
  // The global board is that of the department in which a member of staff works at the moment.
  const institute = type === 'global' && stored.facultyStreamDetails?.instituteId;
  return toLoad(
    makeApiCall[account.kind],
    script,
    questionsAction,
    {
      streamId: isLocal ? account.streamId : '',
      latestPostId: 0,
      type,
      plStream: personOf(stored).plStream || '',
      ovUserId: account.signInId,
      academic_year: isLocal ? account.yearId : '',
      studentId: isLocal ? account.learnerId : '',
      institute_id: institute || account.instituteId,
    },
    // One without its id can't be answered: what is sent would belong to no question.
    ({ Posts }) => newestFirst<PeerQuestion>(Posts).filter(({ pid }) => filled(pid)),
    { words },
  );
};

export interface OwnAnswer {
  uid: Id;
  subject?: string;
  answer?: string;
  type?: string;
  timestamp?: string;
}

export const ownAnswersAction = 'getUserAnswersList';

/** What one has answered: each page goes on below the oldest answer known. */
export const getOwnAnswers = (account: Account) =>
  toList<OwnAnswer>(
    makeApiCall[account.kind],
    script,
    ownAnswersAction,
    (_, known) => ({ latestAnswerId: known.at(-1)?.uid ?? 0, ovUserId: account.signInId }),
    {
      rows: ({ Answers }) => newestFirst<OwnAnswer>(Answers),
      keyOf: ({ uid }) => String(uid),
      pageSize: 10,
      refusedIfEmpty: true,
      onlyGrows: true,
      words: { offline, failed: snackbar('Something went wrong. Please try again after some time.', 'long') },
    },
  );

export interface PeerAnswer {
  responseId: Id;
  answer?: string;
  username?: string;
  institute?: string;
  userRole?: string;
  timestamp?: string;
}

export const answersAction = 'getAnswersOfSelectedQuestion';

export const getAnswers = (account: Account, pid: Id) =>
  toLoad(
    makeApiCall[account.kind],
    script,
    answersAction,
    { pid, userName: account.signInId, instituteId: account.instituteId, latestAnswerId: 0 },
    ({ Answers }) => newestFirst<PeerAnswer>(Answers),
    {
      words: {
        offline: noConnection.retryToast,
        failed: snackbar('Something went wrong please try again later!'),
      },
    },
  );
