/*
 * Serves a learner who works through a course: showing it, scoring tests, recording progress,
 * taking ratings and carrying questions and answers. A submitted test leaves its result on the
 * enrolment, and the progress request relies on it, since a test counts as studied once it is
 * passed. Questions are threads of the course, with replies nested inside them. Handlers change
 * enrolments and threads in place, so later requests see the new state.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, own, refused } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import { courseOf, enrolled } from './courseAccess';
import {
  allCourses,
  type Enrolment,
  enrolmentOf,
  type Item,
  newId,
  type Post,
  passMark,
  type TestResult,
} from './courseData';
import { itemIn, learnerRecord, mapOf, namesOf, timeText } from './courseRecords';

/**
 * The chosen options must be exactly the right ones: if 1 and 3 are right, then 1 alone fails, and
 * so do 1, 3 and 4. An unknown question, or one without a right option, counts as wrong.
 */
const isRight = ({ questions }: Item, { q, a }: TestResult['answers'][number]) => {
  const right = byId(questions, q)?.options.filter((option) => option.right) ?? [];
  return right.length > 0 && right.length === a.length && right.every(({ id }) => a.includes(id));
};

function score(test: Item, answers: TestResult['answers']): TestResult {
  // A test keeps its settings as JSON in `attachment`; `total_marks_to_give` goes before `marks`
  // when both are there.
  const settings = JSON.parse(test.attachment);
  // Divided by the number of questions and not of answers, so a skipped question costs marks. With
  // 3 of 4 right and 20 marks to give, this is 0.75, which makes 15 marks and 75 percent. A test
  // without questions divides by 1 and avoids NaN.
  const part = answers.filter((answer) => isRight(test, answer)).length / (test.questions.length || 1);
  const rounded = (value: number) => Number(value.toFixed(2));
  return {
    answers,
    marks: rounded(Number(settings.total_marks_to_give ?? settings.marks) * part),
    percentage: rounded(part * 100),
  };
}

/**
 * A test not taken counts as 0 percent, and a result equal to `passMark` passes.
 */
const hasPassed = ({ tests }: Enrolment, id: string) => (tests[id]?.percentage ?? 0) >= passMark;

/** One thread, or one reply in it. */
const postRecord = ({ world }: Asked, { comment, userId, at }: Post) => ({
  comment,
  addedOn: timeText(at),
  ...namesOf(world, 'learner', userId),
  learnerUid: userId,
  learnerDetails: namesOf(world, '', userId),
});

/** Everybody writes in the own name, as a learner or as the course's creator. */
const isOwnPost = ({ payload, account }: Asked) =>
  sameId(payload.learner_unique_id || payload.course_creator_id, account.id);

/** Courses as they are studied: items, tests, ratings and questions to the teacher. */
export const studying: Handlers = {
  'api-app/lms/lms.php': {
    lms_getCourseDetailsForLearnerToPreview: own('user_id', (asked) => {
      const { account, world } = asked;
      const course = courseOf(asked);
      // A course that isn't found is answered with empty data and not refused.
      if (!course) return ok({ data: [] });
      return ok({
        isEnrolled: String(enrolmentOf(course, account.id) !== undefined),
        data: learnerRecord(world, course, account.id, allCourses(world)),
      });
    }),
    lms_updateLearnerCourseProgress: enrolled('learner_uid', ({ payload, course, enrolment }) => {
      const item = itemIn(course, payload.content_ids);
      if (!item) return refused('This course has no such content.');
      // The test has to be submitted before its progress is reported, as this reads the stored
      // result.
      if (item.type === 'TEST' && !hasPassed(enrolment, item.id))
        return failed('This test has not been passed.');
      // Keeps ids unique, which reopening a test depends on: it removes a single entry.
      if (!enrolment.progress.includes(item.id)) enrolment.progress.push(item.id);
      return ok({ status: 'success' });
    }),
    lms_submitUserTest: enrolled('learner_unique_id', ({ payload, course, enrolment }) => {
      const test = itemIn(course, payload.test_id);
      if (test?.type !== 'TEST') return refused('This course has no such test.');
      const result = score(test, JSON.parse(payload.test_data));
      // Stored before the answer is built, because `hasPassed` reads the result from the
      // enrolment.
      enrolment.tests[test.id] = result;
      return ok({
        status: hasPassed(enrolment, test.id) ? 'success' : 'fail',
        percentage: result.percentage,
        message: `You have scored ${result.percentage}%.`,
      });
    }),
    lms_getUserTestDetails: enrolled('learner_unique_id', ({ payload, enrolment }) => {
      const result = enrolment.tests[payload.test_id];
      // Empty marks keep a test that wasn't taken apart from one scored 0.
      return ok({ data: { examDetails: result?.answers ?? [] }, marksObtained: result?.marks ?? '' });
    }),
    lms_updateCourseRating: enrolled('learner_uid', ({ payload, enrolment }) => {
      // Turned into a number because `ratingOf` adds ratings up, and a text would be joined
      // instead.
      Object.assign(enrolment, { rating: Number(payload.rating), comment: payload.learner_comment });
      return ok({ status: 'success', message: 'Thank you for your feedback.' });
    }),
    lms_getCourseQnADetails: (asked) =>
      ok({
        data: mapOf(courseOf(asked)?.threads ?? [], (thread) => ({
          ...postRecord(asked, thread),
          questionUid: thread.id,
          responseDetails: mapOf(thread.replies, (reply) => postRecord(asked, reply)),
        })),
      }),
    lms_postCourseQuestionAnswers: (asked) => {
      const { payload, account, world } = asked;
      const course = courseOf(asked);
      // A missing `parent_uid` becomes NaN, which isn't above 0, so the post is a new question.
      const isReply = Number(payload.parent_uid) > 0;
      const thread = byId(course?.threads ?? [], payload.parent_uid);
      // A reply whose thread isn't in this course must stop here, or it would be pushed below as a
      // new question.
      if (!course || !isOwnPost(asked) || (isReply && !thread)) return notAllowed();
      const post = {
        id: newId(world),
        userId: account.id,
        comment: payload.comment,
        at: world.now(),
        replies: [],
      };
      // A new question has no thread and joins the course's list. Replies get an empty `replies`
      // list as well, but it isn't filled, since the lookup above covers just the threads
      // themselves.
      (thread?.replies ?? course.threads).push(post);
      return ok({
        status: 'success',
        message: isReply ? 'Your answer has been posted.' : 'Your question has been posted.',
      });
    },
    lms_updateCourseQuestionAnswers: (asked) => {
      const { payload, account, world } = asked;
      // Searched through the threads of all courses, so the question's id is enough to find it.
      // Replies aren't searched and can't be changed this way.
      const thread = byId(
        allCourses(world).flatMap(({ threads }) => threads),
        payload.question_id,
      );
      if (!thread || !isOwnPost(asked)) return notAllowed();
      if (thread.userId !== account.id) return failed('Only its author can change a question.');
      thread.comment = payload.comment;
      return ok({ status: 'success', message: 'The question has been changed.' });
    },
  },
};
