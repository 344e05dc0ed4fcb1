import type { Account } from '@/storage';
import { byNumber, texts } from '../records';
import { lmsLoad } from '../requests';
import { studyWords, threadsAction } from './requests';

/** The questions that learners have asked about a course, each with its replies. */
export const getThreads = (account: Account, courseId: string) =>
  lmsLoad(
    account,
    threadsAction,
    { course_id: courseId },
    ({ data }) =>
      byNumber(data).map(([id, record]) => ({
        id,
        ...texts(record, 'comment', 'addedOn', 'learnerFirstName', 'learnerLastName'),
        replies: byNumber(record.responseDetails).map(([, reply]) => texts(reply, 'comment').comment),
      })),
    { words: studyWords },
  );

export type Thread = ReturnType<ReturnType<typeof getThreads>['read']>[number];
