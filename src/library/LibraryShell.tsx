import { useState } from 'react';
import { BottomTabs, type Tab, takeFlag } from '@/navigation';
import { useAccount } from '@/storage';
import { ScanButton } from './entry/ScanButton';

const right = () => <ScanButton />;

const eResources = {
  label: 'e-Resources',
  icon: 'book',
  load: () => import('./eResources/EResources'),
  right,
} as const;
const search = {
  label: 'Search',
  icon: 'search',
  load: () => import('./catalogue/Catalogue'),
  right,
} as const;
const account = {
  label: 'Account',
  icon: 'user',
  load: () => import('./account/LibraryAccount'),
  right,
} as const;

const learnerTabs: Tab[] = [
  {
    name: 'StudentLibraryTabNavigator',
    label: 'Dashboard',
    icon: 'th-large',
    load: () => import('./account/LibraryDashboard'),
    right,
  },
  { name: 'StudentEResourceTabNavigator', ...eResources },
  { name: 'StudentSearchBookTabNavigator', ...search },
  { name: 'StudentIssuedBookTabNavigator', ...account },
];

const staffTabs: Tab[] = [
  { name: 'EResourceTabNavigator', ...eResources },
  { name: 'SearchBookTabNavigator', ...search },
  { name: 'IssuedBookTabNavigator', ...account },
  {
    name: 'FacultyStockVerification',
    label: 'Stock Verification',
    icon: 'barcode',
    load: () => import('./stock/StockVerifications'),
    right,
  },
];

/** The library. A message about a loan leads staff to their account. */
export default function LibraryShell() {
  const isStaff = useAccount().kind === 'faculty';
  const [first] = useState(() =>
    isStaff && takeFlag('notificationClick') ? 'IssuedBookTabNavigator' : undefined,
  );
  return <BottomTabs tabs={isStaff ? staffTabs : learnerTabs} title="Library" first={first} />;
}
