import type { Route } from '@/navigation';
import { feeTabs } from './area/feeTabs';
import type { StructureToPay } from './dashboard/ParentFeeStructurePayment';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FeesBottomNavigator: object | undefined;
      ParentFeeBottomNavigator: object | undefined;
      OptionalFees: undefined;
      OptionalFeesForParent: undefined;
      ParentFeeStructurePayment: StructureToPay;
      FeesStatement: undefined;
      BlockAppAccess: { userName: string };
    }
  }
}

const area = () => import('./area/FeeArea');
const optional = () => import('./optional/OptionalFees');

export const feeRoutes: Route[] = [
  { name: 'FeesBottomNavigator', load: area, tabs: Object.values(feeTabs.learner) },
  { name: 'ParentFeeBottomNavigator', load: area, tabs: Object.values(feeTabs.parent) },
  { name: 'OptionalFees', title: 'Optional Fees', load: optional },
  { name: 'OptionalFeesForParent', title: 'Optional Fees', load: optional },
  {
    name: 'ParentFeeStructurePayment',
    title: 'Pay Fees',
    load: () => import('./dashboard/ParentFeeStructurePayment'),
  },
  { name: 'FeesStatement', title: 'Fees Statement', load: () => import('./statement/FeesStatement') },
  { name: 'BlockAppAccess', load: () => import('./BlockAppAccess') },
];
