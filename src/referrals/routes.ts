import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { Referral } from './referrals';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ReferralDashboard: undefined;
      AddReferral: { uniqueId: Id; referralDetails: Referral } | undefined;
      ReferralDetails: { referralDetails: Referral };
    }
  }
}

export const referralRoutes: Route[] = [
  { name: 'ReferralDashboard', title: 'Refer & Earn', load: () => import('./ReferralDashboard') },
  { name: 'AddReferral', title: 'Add Reference', load: () => import('./AddReferral') },
  { name: 'ReferralDetails', title: 'Reference', load: () => import('./ReferralDetails') },
];
