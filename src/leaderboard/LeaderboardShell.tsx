import { BottomTabs, type Tab } from '@/navigation';
import { useAccount } from '@/storage';

const dashboard = { name: 'DashboardScreen', label: 'My DashBoard', icon: 'th-large' } as const;

const others: Tab[] = [
  { name: 'MyCredit', label: 'Module Credits', icon: 'file-alt', load: () => import('./ModuleCredits') },
  {
    name: 'MyCreditHistory',
    label: 'Credit History',
    icon: 'history',
    load: () => import('./history/CreditHistory'),
  },
];

const learnerTabs: Tab[] = [{ ...dashboard, load: () => import('./ranking/LearnerDashboard') }, ...others];
const staffTabs: Tab[] = [{ ...dashboard, load: () => import('./staff/StaffDashboard') }, ...others];

/** Credit points: who is ahead, where they come from, and each one earned or lost. */
export default function LeaderboardShell() {
  const { kind } = useAccount();
  return <BottomTabs tabs={kind === 'faculty' ? staffTabs : learnerTabs} title="Leaderboard" />;
}
