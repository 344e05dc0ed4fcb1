import { isRefused, notSure, readNow, type ToLoad } from '@/api';
import { addUp, isOneOf, type Paise, sameId, toPaise } from '@/basics';
import type { Account, Id } from '@/storage';
import { lateHeads } from './headWise/headWise';
import {
  type FacilityFees,
  type FeeStructures,
  getFacilityFees,
  getFeeStructures,
  getHeadWiseFees,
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

/** A learner's fees head by head, which the portal may only have refused to tell when the screen asked for them. */
const headWiseFees = async (account: Account) => {
  if (account.kind !== 'learner') return null;
  return readNow(getHeadWiseFees(account)).catch((error) => {
    if (isRefused(error)) return null;
    throw error;
  });
};

const isWaiting = ({ request_status }: PaymentRequestEntry) => isOneOf(request_status, 'pending');

/** All that an amount to pay is made of: a fine grows with the days, and the excess may have been used. */
const sumsOf = ({ templates, installments, previousExcessAmount }: FacilityFees) =>
  [owedIn(templates), previousExcessAmount, ...installments.map((one) => standingOf(one).fine)].join();

/** The same for a facility, whose payments the office may have been told of. */
export const facilityStillDue = (account: Account, facility: Facility, seen: FacilityFees) => async () => {
  const [now, headWise] = await Promise.all([
    readNow(getFacilityFees(account, facility)),
    headWiseFees(account),
  ]);
  // Paid by facility, they would leave their fines.
  if (headWise) return false;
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

/** The same for a fee structure on the dashboard, which lets nobody pay there what is late. */
export const stillDueOf = (account: Account, structureId: Id, seen?: FeeStructures) =>
  seen &&
  (async () => {
    const owed = ({ structures }: FeeStructures) => owedIn(createFeeHeadObject(structures));
    const [isDue, headWise] = await Promise.all([
      stillDue(getFeeStructures(account), seen, owed)(),
      seen.installments.length === 0 ? headWiseFees(account) : null,
    ]);
    const late = headWise ? lateHeads(headWise) : [];
    return isDue && !late.some(({ installment }) => sameId(installment.templateId, structureId));
  });
