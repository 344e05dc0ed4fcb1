import { AccountShell } from '../AccountShell';

const comingSoon = () => import('@/app/ComingSoon');

export default function StudentHomeBottomTab() {
  return (
    <AccountShell home={comingSoon} modules={comingSoon} profile={() => import('@/app/signOut/SignOut')} />
  );
}
