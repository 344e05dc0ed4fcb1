import { type Reply, readNow } from '@/api';
import { personName } from '@/basics';
import type { Account } from '@/storage';
import { records, texts } from '../records';
import { askLms, lmsLoad } from '../requests';

const readReply = ([id, record]: [string, Reply]) => {
  const { FirstName, LastName } = texts(record.learnerDetails, 'FirstName', 'LastName');
  return { id, ...texts(record, 'comment'), name: personName(FirstName, LastName) };
};

export const threadsAction = 'lms_getCourseQnADetails';

/** The questions that were asked about a course, each with its replies. */
export const getThreads = (account: Account, courseId: string) =>
  lmsLoad(account, threadsAction, { course_id: courseId }, ({ data }) =>
    records(data).map(([key, record]) => ({
      // By it a question is answered and changed.
      id: texts(record, 'questionUid').questionUid || key,
      ...texts(record, 'comment', 'addedOn', 'learnerFirstName', 'learnerLastName'),
      replies: records(record.responseDetails).map(readReply),
    })),
  );

export type Thread = ReturnType<ReturnType<typeof getThreads>['read']>[number];

/** Everybody writes in the own name: as the course's creator, or as somebody who takes or checks it. */
const author = ({ userId }: Account, asCreator = false) => ({
  learner_unique_id: asCreator ? '' : userId,
  course_creator_id: asCreator ? userId : '',
});

export interface Comment {
  courseId: string;
  /** The question that it replies to; without it, it is a question itself. */
  thread?: string;
  asCreator?: boolean;
}

export const postComment = (
  account: Account,
  { courseId, thread = '', asCreator }: Comment,
  comment: string,
) =>
  askLms(account, 'lms_postCourseQuestionAnswers', {
    course_id: courseId,
    comment,
    parent_uid: thread || (account.kind === 'learner' ? '' : 0),
    ...author(account, asCreator),
    ...(account.kind === 'learner' && { iid: account.instituteId }),
  });

/** What stands there now, beside which a new comment will stand. */
export async function postsNow(account: Account, { courseId, thread }: Comment): Promise<Thread['replies']> {
  const threads = await readNow(getThreads(account, courseId));
  if (thread) return threads.find(({ id }) => id === thread)?.replies ?? [];
  return threads.map(({ id, comment, learnerFirstName, learnerLastName }) => ({
    id,
    comment,
    name: personName(learnerFirstName, learnerLastName),
  }));
}

export const changeQuestion = (account: Account, id: string, comment: string, asCreator?: boolean) =>
  askLms(account, 'lms_updateCourseQuestionAnswers', {
    comment,
    question_id: id,
    ...author(account, asCreator),
  });
