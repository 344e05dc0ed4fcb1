/*
 * Lays out the leave area as four bottom tabs, each with its own function that imports the screen
 * when called.
 */
import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  {
    name: 'LeaveAccountNavigator1',
    label: 'Dashboard',
    icon: 'th-large',
    load: () => import('./dashboard/LeaveDashboard'),
    bell: true,
  },
  {
    name: 'LeaveAccountNavigator',
    label: 'My Leaves & Attendance',
    icon: 'user',
    // This screen and the team's have tabs of their own at the top, so they lie a level deeper
    // than the other two.
    load: () => import('./OwnTabs'),
    bell: true,
  },
  {
    name: 'LeaveTeamNavigator',
    label: 'My Team',
    icon: 'users',
    load: () => import('./TeamTabs'),
    bell: true,
  },
  {
    name: 'ResponsibleRequest',
    label: 'Requests',
    icon: 'hand-holding',
    load: () => import('./request/StandInRequests'),
    bell: true,
  },
];

/** Leave and attendance of the staff. */
export default function LeaveShell() {
  return <BottomTabs tabs={tabs} title="Leave Management" />;
}
