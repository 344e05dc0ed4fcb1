import { makeApiCall, type Reply } from '@/api';
import { addUp, listIn, type Paise, readIfGiven } from '@/basics';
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
  /** Nothing where a total can't be read: that isn't "paid". */
  pending?: Paise;
  /** The learner has no transport fee at all. */
  none: boolean;
}

/** What is left of an amount; nothing where one of them can't be read. */
export function owed(amount: unknown, paid: unknown): Paise | undefined {
  const [all, some] = [readIfGiven(amount), readIfGiven(paid)];
  return all === undefined || some === undefined ? undefined : all - some;
}

/** What was paid too much for one thing pays nothing of another. */
export function pendingOf(templates: readonly FeeTemplate[]): Paise | undefined {
  const left = templates.map((one) => owed(one.templateTotalAmount, one.templateTotalPaidAmount));
  return left.every((one) => one !== undefined) ? addUp(left.map((one) => Math.max(one, 0))) : undefined;
}

export const askFees = (userId: string, year: Id) =>
  makeApiCall.faculty('api-app/fees/feesLearner.php', 'getUserFeesDetailsForTransport', {
    student_user_id: userId,
    selectedYearArray: [String(year)],
  });

export function readFees({ status, userInfo, data }: Reply, year: Id): TransportFees {
  const none = status === 'fail';
  const templates = none ? [] : listIn<FeeTemplate>(data?.[year]);
  return {
    learner: userInfo ?? {},
    heads: templates.flatMap(({ feeHeadList }) => listIn<FeeHead>(feeHeadList)),
    pending: pendingOf(templates),
    none,
  };
}
