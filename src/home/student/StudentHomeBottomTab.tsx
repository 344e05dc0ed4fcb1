import { AccountShell } from '../AccountShell';

const tabs = {
  home: () => import('./StudentHomeScreen'),
  modules: () => import('../modules/ModulesScreen'),
  profile: () => import('../profile/StudentProfile'),
};

export default function StudentHomeBottomTab() {
  return <AccountShell {...tabs} />;
}
