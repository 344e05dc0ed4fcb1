import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  {
    name: 'DashboardScreen',
    label: 'Dashboard',
    icon: 'th-large',
    load: () => import('./PlacementDashboard'),
  },
  {
    name: 'Training',
    label: 'Training',
    icon: 'chalkboard-teacher',
    load: () => import('./trainings/TrainingList'),
  },
  { name: 'Opening', label: 'Opening', icon: 'briefcase', load: () => import('./openings/OpeningList') },
  { name: 'Interview', label: 'Interview', icon: 'user-tie', load: () => import('./Interviews') },
];

/** The way to a first job. */
export default function PlacementShell() {
  return <BottomTabs tabs={tabs} title="Training and Placement" />;
}
