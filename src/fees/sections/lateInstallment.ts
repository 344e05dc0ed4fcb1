import { show, snackbar } from '@/basics';
import { goToTab } from '@/navigation';
import type { Account } from '@/storage';
import { feeTabsOf } from '../area/feeTabs';
import { type Facility, facilityRoutes } from './sections';

/** Opens the tab for paying at the late installment of a facility. */
export interface WantedInstallment {
  late: Facility;
}

export const fineAtOffice = "Please pay this fine at the institute's office.";

/** Says why something else opens than what was pressed. */
export const sayLate = (installment = 'An installment') =>
  show(snackbar(`${installment} is late. Please pay it first, together with its fine.`, 'long'));

/** Opens the late installment of a facility to be paid. */
export function openLate(account: Account, facility: Facility) {
  const params: WantedInstallment = { late: facility };
  const isParent = account.kind === 'parent';
  void goToTab(feeTabsOf(account).pay, isParent ? { screen: facilityRoutes[facility], params } : params);
  sayLate();
}
