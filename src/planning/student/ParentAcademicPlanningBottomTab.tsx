import { WithoutRecord } from '@/home';
import { BottomTabs } from '@/navigation';
import { useAccount } from '@/storage';
import { coursesTab, lecturesTab } from './tabs';

const tabs = [lecturesTab, coursesTab];

export default function ParentAcademicPlanningBottomTab() {
  return useAccount() ? <BottomTabs tabs={tabs} title="Academic Planning" /> : <WithoutRecord />;
}
