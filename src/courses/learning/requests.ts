import { makeApiCall } from '@/api';
import type { Answers, Question } from '@/components';
import type { Account } from '@/storage';
import { type CourseContents, readCourse } from '../content';
import { withCompleted } from '../progress';
import { askLms, lmsLoad, studiedCourse, updateWords } from '../requests';

export const script = 'api-app/lms/lmsStudentAccount.php';

/** The words of everything around a learner's own course. */
export const studyWords = updateWords;

/** A course with the learner's standing in it. */
export const getMyCourse = (account: Account, courseId: string) =>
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
        user_role: 'learner',
        is_instructorDetailsRequired: 'true',
        isInstituteURLReq: 'true',
      },
      // The portal says by itself whether one is enrolled.
      ({ data, isEnrolled }) => ({ ...readCourse(data), isEnrolled: isEnrolled === 'true' }),
      { words: studyWords },
    ),
  );

export type MyCourse = ReturnType<ReturnType<typeof getMyCourse>['read']>;

/** A question counts as answered once something was chosen; of several options all may be taken back again. */
const testData = (questions: Question[], answers: Answers) =>
  questions.flatMap(({ id, kind }) => {
    const chosen = answers[id];
    return chosen && (chosen.length > 0 || kind === 'several') ? [{ q: id, a: chosen }] : [];
  });

export interface TestOf {
  courseId: string;
  course: CourseContents;
  testId: string;
}

export const submitTest = (
  account: Account,
  { courseId, course, testId }: TestOf,
  questions: Question[],
  answers: Answers,
) =>
  askLms(account, 'lms_submitUserTest', {
    course_id: courseId,
    institute_id: account.instituteId,
    test_id: testId,
    learner_unique_id: course.learnerUid,
    user_role: 'learner',
    test_data: JSON.stringify(testData(questions, answers)),
  });

/** Opens a failed test again where that costs nothing. */
export const removeTestAnswers = (account: Account, { courseId, course, testId }: TestOf) =>
  makeApiCall[account.kind](script, 'removeTestUserAnswers', {
    learner_unique_id: course.learnerUid,
    exam_unique_id: testId,
    institute_id: account.instituteId,
    course_id: courseId,
    user_id: account.userId,
    user_role: 'learner',
  });
