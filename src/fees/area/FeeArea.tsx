/*
 * Puts the four fee pages into bottom tabs and asks for the fee data anew through `useFront`.
 * Learners and parents get the same tabs under different route names, with a payment page of their
 * own.
 */
import { reload, useFront } from '@/api';
import { BottomTabs, type Tab } from '@/navigation';
import { useAccount } from '@/storage';
import { feeLoads } from '../requests';
import { feeTabs } from './feeTabs';

const loadPay = {
  learner: () => import('../sections/PayFees'),
  parent: () => import('../sections/ParentInstallmentScreen'),
};

/**
 * The names come from `feeTabs`, which other screens also use to jump to a tab, so they must be
 * changed there and not here.
 */
const tabsOf = (kind: keyof typeof feeTabs): Tab[] => [
  {
    name: feeTabs[kind].dashboard,
    label: 'Fees',
    icon: 'tachometer-alt',
    load: () => import('../dashboard/FeeDashboard'),
  },
  { name: feeTabs[kind].pay, label: 'Pay', title: 'Pay Fees', icon: 'rupee-sign', load: loadPay[kind] },
  {
    name: feeTabs[kind].receipts,
    label: 'Receipts',
    title: 'Receipt',
    icon: 'receipt',
    load: () => import('../records/Receipts'),
  },
  {
    name: feeTabs[kind].transactions,
    label: 'History',
    title: 'Transaction History',
    icon: 'history',
    load: () => import('../records/TransactionHistory'),
  },
];

/**
 * Both sets are built once, outside the component, so drawing it again passes the same arrays on.
 */
const tabs = { learner: tabsOf('learner'), parent: tabsOf('parent') };

/** Everything about the fees of a learner, for the learner and for the parents. */
export default function FeeArea() {
  // Somebody may have paid on another device.
  useFront(() => void reload(...feeLoads));
  return <BottomTabs tabs={tabs[useAccount().kind === 'parent' ? 'parent' : 'learner']} />;
}
