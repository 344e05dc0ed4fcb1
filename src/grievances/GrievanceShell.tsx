import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  { name: 'RaiseScreen', label: 'Raise & View', icon: 'bullhorn', load: () => import('./OwnGrievances') },
  {
    name: 'RedressalScreen',
    label: 'Redressal Cell',
    icon: 'gavel',
    load: () => import('./cell/RedressalCell'),
  },
];

/** Grievances of the staff, and the cell that deals with everybody's. */
export default function GrievanceShell() {
  return <BottomTabs tabs={tabs} title="Online Grievance" />;
}
