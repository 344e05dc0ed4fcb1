import { readNow } from '@/api';
import { isSameText } from '@/basics';
import type { Account } from '@/storage';
import { plainState } from './content';
import { records, texts } from './records';
import { lmsLoad } from './requests';

export const historyAction = 'lms_getCourseApprovalHistory';

/** The steps of a unit on its way to the learners. */
export const getApprovalHistory = (account: Account, courseId: string, unitId: string) =>
  lmsLoad(
    account,
    historyAction,
    { institute_id: account.instituteId, course_id: courseId, unit_id: unitId },
    ({ data }) =>
      records(data).map(([, step]) =>
        texts(step, 'action', 'actionTimestamp', 'userFirstName', 'userLastName', 'comment'),
      ),
  );

/** Whether a step has this comment, as far as the history tells: somebody else may have decided the same in other words. */
export async function isCommented(
  account: Account,
  courseId: string,
  unitId: string,
  { action, comment }: { action: string; comment: string },
) {
  if (!comment.trim()) return true;
  const steps = await readNow(getApprovalHistory(account, courseId, unitId));
  const isOwn = (step: (typeof steps)[number]) =>
    plainState(step.action) === plainState(action) && isSameText(step.comment, comment);
  return steps.length === 0 || steps.some(isOwn);
}
