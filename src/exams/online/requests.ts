import { acceptTrue, ask, type Call, commonWords, instituteNow, send, toLoad } from '@/api';
import { formatDate, listIn, sameId } from '@/basics';
import type { Account, Id } from '@/storage';
import type { Subject } from '../subjects/requests';
import { isCompleted, type OnlineExamItem } from './exams';
import { readPaper } from './paper';
import { readReview } from './review';
import type { evaluate } from './scoring';

const path = 'api-app/instructor/onlineExam.php';

/** The script knows nobody: the payload says for which learner it is. */
const callExams =
  (signal?: AbortSignal): Call =>
  (path, action, payload) =>
    send({ account: 'none', path, action, payload, body: 'json', signal });

/** Where an exam is found: a learner's subject in a year. */
export interface ExamPlace {
  studentId?: Id;
  acayr?: Id;
  sid: Id;
  groupId: Id;
  courseId: Id;
}

export const placeOf = ({ learnerId, yearId }: Account, subject: Subject): ExamPlace => ({
  studentId: learnerId,
  acayr: yearId,
  sid: subject.streamid,
  groupId: subject.groupid,
  courseId: subject.subjectid,
});

export const examListAction = 'getStudentGroupAndBatchwiseOnlineExams';

export const getOnlineExams = (place: ExamPlace) =>
  toLoad(
    callExams(),
    path,
    examListAction,
    { ...place, limit: 100, offset: 0, examId: 0 },
    // A refusal means that there are none.
    (reply) => (acceptTrue(reply) ? listIn<OnlineExamItem>(reply.data) : []),
    { accept: () => true, words: commonWords },
  );

/** Whoever tries again later anyway says `once`: then a lost answer is told at once. */
type Times = 'once' | 'patiently';

/** The exam as the portal lists it now. */
export async function findExam(place: ExamPlace, examId: Id, times: Times = 'patiently') {
  const { ask: request, accept, read } = getOnlineExams(place);
  const exams = read(await ask(request, { accept, mayRepeat: times !== 'once' }));
  return exams.find((exam) => sameId(exam.examId, examId));
}

/** Whether the learner has handed it in, here or on another device. */
export async function isListedCompleted({ place, examId }: { place: ExamPlace; examId: Id }) {
  const listed = await findExam(place, examId, 'once');
  return listed !== undefined && isCompleted(listed);
}

/** The questions, with the answers that the portal has saved. */
export async function askPaper(
  { studentId }: ExamPlace,
  { examId, displayQuestionNumber }: OnlineExamItem,
  times: Times = 'patiently',
  signal?: AbortSignal,
) {
  const request = () =>
    callExams(signal)(path, 'getStudentAssignedOnlineExamQuestionList', { studentId, examId });
  const reply = await ask(request, { accept: acceptTrue, mayRepeat: times !== 'once' });
  return readPaper(reply, displayQuestionNumber);
}

export const reportStart = ({ studentId }: ExamPlace, examId: Id) =>
  callExams()(path, 'updateStudentOnlineExamStartTime', {
    studentId,
    examId,
    startTime: formatDate(instituteNow(), 'YYYY-MM-DD HH:mm'),
    source: 'APP Version 8.01',
  });

/** An exam as far as it was answered. */
export interface Submission extends ReturnType<typeof evaluate> {
  place: ExamPlace;
  examId: Id;
  /** "12:59" */
  remainingTime: string;
}

/** A save can be continued; what is submitted is over. */
export const submitExam = (
  { place, examId, performance, score, remainingTime }: Submission,
  submissionType: 'Auto-save' | 'submit',
  signal?: AbortSignal,
) =>
  callExams(signal)(path, 'submitOnlineExam', {
    studentId: place.studentId,
    examId,
    performance: JSON.stringify(performance),
    score,
    submissionType,
    remainingTime,
  });

export const getExamReview = (learnerid: Id | undefined, examid: Id) =>
  toLoad(
    callExams(),
    path,
    'getOnlineExamLearnerPerformance',
    { examid, learnerid },
    readReview,
    // A refusal says why there is nothing to see. Without a word it is a failure like any other.
    {
      accept: ({ success, message }) => success === 'true' || !!message,
      onReturn: false,
      words: commonWords,
    },
  );
