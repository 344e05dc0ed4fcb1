import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  { name: 'Courses', label: 'Courses', icon: 'user', load: () => import('./Courses') },
  { name: 'MyCourses', label: 'My Courses', icon: 'laptop', load: () => import('./MyCourses') },
];

/** Where a learner finds courses, and goes on with the own ones. */
export default function DashboardLearner() {
  return <BottomTabs tabs={tabs} />;
}
