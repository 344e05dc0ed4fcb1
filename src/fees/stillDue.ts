import { notSure, readNow, type ToLoad } from '@/api';
import { addUp, isOneOf, type Paise, toPaise } from '@/basics';
import type { Account } from '@/storage';
import {
  type FacilityFees,
  type FeeStructures,
  getFacilityFees,
  getFeeStructures,
  type PaymentRequestEntry,
} from './requests';
import { standingOf } from './sections/amountDue';
import { createFeeHeadObject, type PayableTemplate, payableHeads } from './sections/feeHeads';
import type { Facility } from './sections/sections';

/** What is left to pay of some fee structures. */
export const owedIn = (templates: readonly PayableTemplate[]): Paise =>
  addUp(payableHeads(templates).map(({ balance }) => balance));

/** Whether as much is owed as the payer has seen: the learner or the other parent may have paid since. */
export const stillDue =
  <T>(load: ToLoad<T>, seen: T, owed: (fees: T) => Paise) =>
  async () =>
    owed(await readNow(load)) === owed(seen);

const isWaiting = ({ request_status }: PaymentRequestEntry) => isOneOf(request_status, 'pending');

/** All that an amount to pay is made of: a fine grows with the days, and the excess may have been used. */
const sumsOf = ({ templates, installments, previousExcessAmount }: FacilityFees) =>
  [owedIn(templates), previousExcessAmount, ...installments.map((one) => standingOf(one).fine)].join();

/** Whether a facility asks as much as the payer has seen, and what the office was told of and hasn't confirmed. */
export const facilityStillDue = (account: Account, facility: Facility, seen: FacilityFees) => async () => {
  const now = await readNow(getFacilityFees(account, facility));
  const waiting = addUp(now.requests.filter(isWaiting).map(({ amount }) => toPaise(amount)));
  return sumsOf(now) === sumsOf(seen) && { waiting };
};

/** Whether fees were paid from the excess, by what has moved; nobody is sure when it isn't just that. */
export function bookedFromExcess(
  { before, now }: Record<'before' | 'now', FacilityFees>,
  { heads, excess }: { heads: Paise; excess: Paise },
) {
  const used = before.previousExcessAmount - now.previousExcessAmount;
  if (used === 0) return undefined;
  const paid = owedIn(before.templates) - owedIn(now.templates);
  return used === excess && paid === heads ? {} : notSure;
}

/** Whether as much is owed as the dashboard has shown. */
export const stillDueOf = (account: Account, seen?: FeeStructures) =>
  seen &&
  stillDue(getFeeStructures(account), seen, ({ structures }) => owedIn(createFeeHeadObject(structures)));
