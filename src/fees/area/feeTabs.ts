import type { Account } from '@/storage';

/** The names of the tabs, by account kind: the same four screens under names of their own. */
export const feeTabs = {
  learner: {
    dashboard: 'FeesScreen',
    pay: 'InstallmentScreen',
    receipts: 'ReceiptScreen',
    transactions: 'TransactionHistoryScreen',
  },
  parent: {
    dashboard: 'ParentFeesScreen',
    pay: 'ParentInstallmentScreen',
    receipts: 'ParentReceiptScreen',
    transactions: 'ParentTransactionHistoryScreen',
  },
} as const;

export const feeTabsOf = ({ kind }: Pick<Account, 'kind'>) =>
  feeTabs[kind === 'parent' ? 'parent' : 'learner'];
