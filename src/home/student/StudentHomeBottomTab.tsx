import { AccountShell } from '../AccountShell';
import { AccountLock } from '../accountLock';

const tabs = {
  home: () => import('./StudentHomeScreen'),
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
