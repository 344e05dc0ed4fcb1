import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  { name: 'TripScreen', label: 'Trip', icon: 'bus', load: () => import('./ChildTrips') },
  { name: 'BussPassScreen', label: 'Buss Pass', icon: 'id-card', load: () => import('../passes/BusPasses') },
];

/** The chosen child's transport. */
export default function ChildTransport() {
  return <BottomTabs tabs={tabs} title="Transport" />;
}
