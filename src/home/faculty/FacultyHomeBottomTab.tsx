import { AccountShell } from '../AccountShell';

const tabs = {
  home: () => import('./FacultyHomeScreen'),
  modules: () => import('../modules/ModulesScreen'),
  profile: () => import('../profile/ProfileTab'),
};

export default function FacultyHomeBottomTab() {
  return <AccountShell {...tabs} />;
}
