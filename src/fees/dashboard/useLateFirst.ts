import { useLoad } from '@/api';
import { isOneOf, sameId, textIn } from '@/basics';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { feeTabsOf } from '../area/feeTabs';
import { lateHeads } from '../headWise/headWise';
import { getFacilityFees, getHeadWiseFees } from '../requests';
import { type FeeInstallment, isLate } from '../sections/amountDue';
import { openLate, sayLate } from '../sections/lateInstallment';
import { type Facility, facilities } from '../sections/sections';

const isOf = ({ facility }: FeeInstallment, wanted: Facility) =>
  !textIn(facility) || isOneOf(facility, wanted);

/**
 * What the dashboard pays brings no fine, which would be left, and with it the learner's locked access. So its buttons
 * lead to a late installment first: to any, or to one of the same facility as a fee structure. `lateFirst` answers
 * whether there is one.
 */
export function useLateFirst(installments?: readonly FeeInstallment[]) {
  const account = useAccount();
  const late = installments?.filter(isLate) ?? [];
  // Only a facility's own fees tell which structures belong to it.
  const feesOf = (facility: Facility) => ({
    ...getFacilityFees(account, facility),
    when: late.some((one) => isOf(one, facility)),
  });
  const fees = {
    academic: useLoad(feesOf('academic')),
    hostel: useLoad(feesOf('hostel')),
    transport: useLoad(feesOf('transport')),
    other: useLoad(feesOf('other')),
  };
  // Fees that are collected head by head have no installments but their own.
  const isHeadWise = account.kind === 'learner' && installments?.length === 0;
  const headWise = useLoad({ ...getHeadWiseFees(account), when: isHeadWise });

  const lateByHead = headWise.value ? lateHeads(headWise.value) : [];

  const lateFirst = (structureId?: string): boolean => {
    const isMeant = (id: unknown) => !structureId || sameId(id, structureId);
    const heads = lateByHead.find(({ installment }) => isMeant(installment.templateId));
    if (heads) {
      void goToTab(feeTabsOf(account).pay);
      sayLate(`Installment ${heads.number} of semester ${heads.semester}`);
      return true;
    }
    const facility = facilities.find((one) => {
      const { value, failed } = fees[one];
      if (!value) return failed;
      return value.installments.some(isLate) && value.templates.some(({ templateId }) => isMeant(templateId));
    });
    if (facility) openLate(account, facility);
    return facility !== undefined;
  };
  const anyLate = late.length > 0 || lateByHead.length > 0;
  return { anyLate, lateFirst, asking: [headWise, ...Object.values(fees)].some(({ loading }) => loading) };
}
