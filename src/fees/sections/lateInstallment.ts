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

export const overdueSince = (date?: string) => (date ? `Overdue since ${date}` : 'Overdue');

export const firstWithFine = 'Please pay it first, together with its fine.';

/** Says why something else opens than what was pressed, where that doesn't say so itself. */
export const sayLate = (installment: string) =>
  show(snackbar(`${installment} is late. ${firstWithFine}`, 'long'));

/** Opens the late installment of a facility to be paid, which says why. */
export function openLate(account: Account, facility: Facility) {
  const params: WantedInstallment = { late: facility };
  const isParent = account.kind === 'parent';
  void goToTab(feeTabsOf(account).pay, isParent ? { screen: facilityRoutes[facility], params } : params);
}
