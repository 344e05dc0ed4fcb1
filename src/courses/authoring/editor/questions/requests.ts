import { encodeToBase64 } from '@/basics';
import type { Account, Id } from '@/storage';
import { askLms, lmsLoad } from '../../../requests';
import { readQuestions } from '../../../testQuestions';
import { contentsChanges, inCourse } from '../requests';
import {
  type QuestionEntry,
  questionKinds,
  questionPayload,
  type TestPlace,
  type WrittenKind,
} from './question';

const questionsAction = 'lms_getTestTypeSubunitDetails';

/** What shows the questions of a test; the course counts them. */
export const questionChanges = [questionsAction, ...contentsChanges];

interface OneTest extends TestPlace {
  courseId: Id;
  unitId: string;
}

export const getQuestions = (account: Account, { courseId, unitId, testId }: OneTest) =>
  lmsLoad(
    account,
    questionsAction,
    { ...inCourse(account, courseId), subunit_id: testId, unit_id: unitId },
    ({ data }) => readQuestions(data?.questionDetails),
  );

export const addQuestion = (account: Account, test: TestPlace, kind: WrittenKind, entry: QuestionEntry) =>
  askLms(
    account,
    'lms_addQuestionToExamTypeSubUnit',
    questionPayload(account, test, { question_type: questionKinds[kind].sentAs }, entry),
  );

export const updateQuestion = (account: Account, test: TestPlace, id: string, entry: QuestionEntry) =>
  askLms(
    account,
    'lms_updateQuestionToExamTypeSubUnit',
    questionPayload(account, test, { question_id: id }, entry),
  );

export const deleteQuestion = (account: Account, { courseId, testId }: TestPlace, id: string) =>
  askLms(account, 'lms_deleteQuestionFromExamTypeSubUnit', {
    ...inCourse(account, courseId),
    test_id: testId,
    question_id: id,
  });

export interface StoredPicture {
  questionId: string;
  /** Only for the picture of an option. */
  optionId?: string;
  of: 'questionImage' | 'explainationImage' | 'option';
  /** The portal's name for it. */
  stored: string;
}

export const removePicture = (
  account: Account,
  { courseId, testId }: TestPlace,
  { questionId, optionId = '', of, stored }: StoredPicture,
) =>
  askLms(account, 'lms_removeCourseTestQuestionOptionAttachments', {
    ...inCourse(account, courseId),
    test_id: testId,
    question_id: questionId,
    option_id: optionId,
    attachment: encodeToBase64(stored),
    attachment_from: of === 'option' ? 'option' : 'question',
    attachment_type: of === 'option' ? '' : of,
  });
