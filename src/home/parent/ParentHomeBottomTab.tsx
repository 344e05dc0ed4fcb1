import { useStored } from '@/storage';
import { AccountShell } from '../AccountShell';
import { ChildRecords } from './ChildRecords';

const tabs = {
  home: () => import('./ParentHomeScreen'),
  modules: () => import('../modules/ModulesScreen'),
  profile: () => import('./ParentProfile'),
};

export default function ParentHomeBottomTab() {
  const parent = useStored().ParentDeatils?.parentData;
  return (
    <>
      {parent && <ChildRecords parent={parent} />}
      <AccountShell {...tabs} />
    </>
  );
}
