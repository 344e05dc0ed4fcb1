/*
 * Registers two route names for one and the same shell, which is imported when `load` is called
 * and has the same inner tabs under both.
 */
import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LeaderBoardDashBoard: undefined;
      FacultyLeaderBaordDashboard: undefined;
    }
  }
}

const shell = {
  load: () => import('./LeaderboardShell'),
  tabs: ['DashboardScreen', 'MyCredit', 'MyCreditHistory'],
};

export const leaderboardRoutes: Route[] = [
  { name: 'LeaderBoardDashBoard', ...shell },
  { name: 'FacultyLeaderBaordDashboard', ...shell },
];
