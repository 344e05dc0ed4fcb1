import type { Route } from '@/navigation';

// Areas that other screens, push messages and links already lead to. A feature takes its rows out of this
// table when it brings its own routes.
const titles = {
  ApplicationDashboardScreen: 'Admission',
  CommiteeAndMeetingBottomNavigator: 'Committee and Meetings',
  FacultyHostelDashboard: 'Hostel Management',
  FacultyInventoryNewBottomTabs: 'Inventory',
  FacultyLeaderBaordDashboard: 'Leaderboard',
  FacultyMentoringBottomTabs: 'Mentoring',
  FeedbackSemisterList: 'Online Feedback',
  HelpDeskManagement: 'Help Desk',
  HostelDashboard: 'Hostel',
  LeaderBoardDashBoard: 'Leaderboard',
  MentoringBottomNavigator: 'Mentoring',
  OnlineGrievance: 'Online Grievance',
  ParentHostelBottomTabs: 'Hostel',
  Peerlearning: 'Peer Learning',
  ReferralDashboard: 'Refer & Earn',
  StudentPeerlearning: 'Peer Learning',
  StudentRaiseIndent: 'Inventory',
  StudentTraveling: 'Transport',
  TrainingBottomNavigator: 'Training and Placement',
  Transport: 'Transport',
  openingDetailsApply: 'Opening Details',
  viewMeetingDetails: 'Meeting Details',
} as const;

type ComingRoute = keyof typeof titles;

declare global {
  namespace ReactNavigation {
    interface RootParamList extends Record<ComingRoute, object | undefined> {}
  }
}

const load = () => import('./ComingSoon');

export const comingRoutes: Route[] = Object.entries(titles).map(([name, title]) => ({
  name: name as ComingRoute,
  title,
  load,
}));
