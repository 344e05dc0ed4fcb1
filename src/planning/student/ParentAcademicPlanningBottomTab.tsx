import { BottomTabs } from '@/app/navigation';
import { coursesTab, lecturesTab } from './tabs';

const tabs = [lecturesTab, coursesTab];

export default function ParentAcademicPlanningBottomTab() {
  return <BottomTabs tabs={tabs} title="Academic Planning" />;
}
