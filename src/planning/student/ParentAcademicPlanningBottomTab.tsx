/*
 * Gives a signed-in user the lectures and courses tabs, and shows WithoutRecord to anyone else.
 */
import { WithoutRecord } from '@/account';
import { BottomTabs } from '@/navigation';
import { useSignedIn } from '@/storage';
import { coursesTab, lecturesTab } from './tabs';

const tabs = [lecturesTab, coursesTab];

export default function ParentAcademicPlanningBottomTab() {
  return useSignedIn() ? <BottomTabs tabs={tabs} title="Academic Planning" /> : <WithoutRecord />;
}
