import { AccountShell } from '../AccountShell';

const comingSoon = () => import('@/app/ComingSoon');

export default function FacultyHomeBottomTab() {
  return (
    <AccountShell home={comingSoon} modules={comingSoon} profile={() => import('@/app/signOut/SignOut')} />
  );
}
