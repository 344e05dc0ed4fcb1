import type { Reply } from '@/api';
import { idsIn, listIn } from '@/basics';
import type { Answers, Question } from '@/components';
import type { Account } from '@/storage';
import { readCourse } from '../content';
import { withCompleted } from '../progress';
import { askLms, lmsLoad, studiedCourse, userRole } from '../requests';

/** A course with the standing in it of whoever takes it. It stays as it was when the player opened. */
export const getStudiedCourse = (account: Account, courseId: string) =>
  withCompleted(
    account,
    courseId,
    lmsLoad(
      account,
      studiedCourse,
      {
        institute_id: account.instituteId,
        course_id: courseId,
        user_id: account.userId,
        user_role: userRole(account),
      },
      ({ data }) => readCourse(data),
      { onReturn: false },
    ),
  );

/** A course in its present state, as those who write and approve it see it. */
export const getWrittenCourse = (account: Account, courseId: string) =>
  lmsLoad(
    account,
    'lms_getCourseContentsList',
    { institute_id: account.instituteId, course_id: courseId },
    ({ data }) => readCourse(data),
    { onReturn: false },
  );

export interface StudiedTest {
  courseId: string;
  learnerUid: string;
  testId: string;
}

const testPayload = (account: Account, { courseId, learnerUid, testId }: StudiedTest) => ({
  institute_id: account.instituteId,
  course_id: courseId,
  test_id: testId,
  learner_unique_id: learnerUid,
  user_role: userRole(account),
});

/** Every question goes along, answered or not. */
export const submitStudiedTest = (
  account: Account,
  test: StudiedTest,
  questions: Question[],
  answers: Answers,
) =>
  askLms(account, 'lms_submitUserTest', {
    ...testPayload(account, test),
    test_data: JSON.stringify(questions.map(({ id }) => ({ q: id, a: answers[id] ?? [] }))),
  });

export const askTestResult = (account: Account, test: StudiedTest) =>
  askLms(account, 'lms_getUserTestDetails', testPayload(account, test));

interface StoredAnswer {
  q: string | number;
  a?: unknown;
}

/** The answers as they were handed in, and the marks for them: 7.5 counts as "7.0". */
export function readTestResult({ data, marksObtained }: Record<string, unknown>) {
  const examDetails = listIn<StoredAnswer>((data as Reply | undefined)?.examDetails);
  const marks =
    marksObtained == null || marksObtained === '' ? 0 : Number.parseInt(String(marksObtained), 10);
  return {
    answers: Object.fromEntries(examDetails.map(({ q, a }) => [String(Number(q) || q), idsIn(a)])),
    marks: marks === 0 && !marksObtained ? '0' : marks.toFixed(1),
    isEmpty: examDetails.length === 0,
  };
}
