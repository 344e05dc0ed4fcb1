import { AccountShell } from '../AccountShell';

const home = () => import('./ParentHomeScreen');
// Fetched together with this file, while the logo still shows.
home().catch(() => {});

const tabs = {
  home,
  modules: () => import('../modules/ModulesScreen'),
  profile: () => import('./ParentProfile'),
};

export default function ParentHomeBottomTab() {
  return <AccountShell {...tabs} />;
}
