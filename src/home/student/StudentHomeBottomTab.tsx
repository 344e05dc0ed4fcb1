import { AccountShell } from '../AccountShell';
import { AccountLock } from '../accountLock';

const home = () => import('./StudentHomeScreen');
// Fetched together with this file, while the logo still shows.
home().catch(() => {});

const tabs = {
  home,
  modules: () => import('../modules/ModulesScreen'),
  profile: () => import('../profile/ProfileTab'),
};

export default function StudentHomeBottomTab() {
  return (
    <AccountLock>
      <AccountShell {...tabs} />
    </AccountLock>
  );
}
