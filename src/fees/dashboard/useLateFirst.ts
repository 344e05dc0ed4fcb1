import { useLoad } from '@/api';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { feeTabsOf } from '../area/feeTabs';
import { lateHeads } from '../headWise/headWise';
import { getFacilityFees, getHeadWiseFees } from '../requests';
import { type FeeInstallment, isLate } from '../sections/amountDue';
import { facilityOf, openLate, sayLate } from '../sections/lateInstallment';
import type { Facility } from '../sections/sections';

/**
 * What the dashboard pays brings no fine, which would be left, and with it the learner's locked access. So its buttons
 * lead to a late installment first: any, or the one that a fee structure belongs to. `lateFirst` answers whether there is one.
 */
export function useLateFirst(installments?: readonly FeeInstallment[]) {
  const account = useAccount();
  const late = installments?.filter(isLate) ?? [];
  // Only a facility's own fees tell which structures belong to it.
  const feesOf = (facility: Facility) => ({
    ...getFacilityFees(account, facility),
    when: late.some((one) => facilityOf(one) === facility),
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

  const lateFirst = (structureId?: string): boolean => {
    const isMeant = (ids: unknown[] = [structureId]) => !structureId || ids.map(String).includes(structureId);
    const heads =
      headWise.value &&
      lateHeads(headWise.value).find(({ installment }) => isMeant([installment.templateId]));
    const installment = late.find((one) =>
      isMeant(fees[facilityOf(one)].value?.templates.map(({ templateId }) => templateId)),
    );
    if (heads) {
      void goToTab(feeTabsOf(account).pay);
      sayLate(`Installment ${heads.number} of semester ${heads.semester}`);
    } else if (installment) openLate(account, installment);
    return !!heads || !!installment;
  };
  return { lateFirst, asking: [headWise, ...Object.values(fees)].some(({ loading }) => loading) };
}
