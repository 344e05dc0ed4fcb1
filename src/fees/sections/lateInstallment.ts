import { show, snackbar } from '@/basics';
import { goToTab } from '@/navigation';
import type { Account } from '@/storage';
import { feeTabsOf } from '../area/feeTabs';
import type { FeeInstallment } from './amountDue';
import { type Facility, facilities, facilityRoutes, feeSection } from './sections';

/** Opens the tab for paying at the late installment of a facility. */
export interface WantedInstallment {
  late: Facility;
}

export const fineAtOffice = "Please pay this fine at the institute's office.";

/** Says why something else opens than what was pressed. */
export const sayLate = (installment: string) =>
  show(snackbar(`${installment} is late. Please pay it first, together with its fine.`, 'long'));

export const facilityOf = ({ facility }: FeeInstallment): Facility =>
  facilities.find((one) => one === facility?.toLowerCase()) ?? 'academic';

/** Opens a late installment to be paid, which its section finds by itself. */
export function openLate(account: Account, installment: FeeInstallment) {
  const facility = facilityOf(installment);
  const params: WantedInstallment = { late: facility };
  const isParent = account.kind === 'parent';
  void goToTab(feeTabsOf(account).pay, isParent ? { screen: facilityRoutes[facility], params } : params);
  sayLate(`Installment ${installment.installment_no} of ${feeSection('learner', facility).title}`);
}
