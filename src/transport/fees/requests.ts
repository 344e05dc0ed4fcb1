import { makeApiCall, type Reply } from '@/api';
import { addUp, type Paise, toPaise } from '@/basics';
import type { Id } from '@/storage';

export interface FeeHead {
  feeHeadName?: string;
  headAmount?: Id;
  amountPaid?: Id;
}

export interface FeeTemplate {
  templateTotalAmount?: Id;
  templateTotalPaidAmount?: Id;
  feeHeadList?: FeeHead[];
}

export interface TransportFees {
  learner: { profileImage?: string; userName?: string; userTextId?: Id };
  heads: FeeHead[];
  pending: Paise;
  /** The learner has no transport fee at all. */
  none: boolean;
}

/** What was paid too much for one thing pays nothing of another. */
export const pendingOf = (templates: readonly FeeTemplate[]): Paise =>
  addUp(
    templates.map(({ templateTotalAmount, templateTotalPaidAmount }) =>
      Math.max(toPaise(templateTotalAmount) - toPaise(templateTotalPaidAmount), 0),
    ),
  );

export const askFees = (userId: string, year: Id) =>
  makeApiCall.faculty('api-app/fees/feesLearner.php', 'getUserFeesDetailsForTransport', {
    student_user_id: userId,
    selectedYearArray: [String(year)],
  });

export function readFees({ status, userInfo, data }: Reply, year: Id): TransportFees {
  const none = status === 'fail';
  const templates: FeeTemplate[] = none ? [] : Object.values(data?.[year] ?? {});
  return {
    learner: userInfo ?? {},
    heads: templates.flatMap(({ feeHeadList }) => Object.values(feeHeadList ?? {})),
    pending: pendingOf(templates),
    none,
  };
}
