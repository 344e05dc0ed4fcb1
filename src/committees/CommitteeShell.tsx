import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  { name: 'DashboardScreen', label: 'Dashboard', icon: 'th-large', load: () => import('./Dashboard') },
  {
    name: 'CommiteeScreen',
    label: 'Committee',
    icon: 'users',
    load: () => import('./committee/CommitteeList'),
  },
  {
    name: 'MeetingsScreen',
    label: 'Meetings',
    icon: 'handshake',
    load: () => import('./meetings/MeetingList'),
  },
];

/** Committees and what they meet for. */
export default function CommitteeShell() {
  return <BottomTabs tabs={tabs} title="Committee and Meetings" />;
}
