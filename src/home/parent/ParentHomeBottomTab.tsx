import { AccountShell } from '../AccountShell';

const tabs = {
  home: () => import('./ParentHomeScreen'),
  modules: () => import('../modules/ModulesScreen'),
  profile: () => import('./ParentProfile'),
};

export default function ParentHomeBottomTab() {
  return <AccountShell {...tabs} />;
}
