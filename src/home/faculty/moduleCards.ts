import type { IconName, Tone } from '@/components';
import type { RouteName } from '@/navigation';

export interface ModuleCard {
  label: string;
  screenName: RouteName;
  iconName: IconName;
  tone: Tone;
}

const card = (label: string, screenName: RouteName, iconName: IconName, tone: Tone): ModuleCard => ({
  label,
  screenName,
  iconName,
  tone,
});

export const moduleCards: ModuleCard[] = [
  card('Leaderboard', 'FacultyLeaderBaordDashboard', 'trophy', 'amber'),
  card('Institute', 'Summary', 'university', 'blue'),
  card('Peer Learning', 'Peerlearning', 'users', 'green'),
  card('Academic Planning', 'AcademicPlanning', 'tasks', 'blue'),
  card('Assignment Internal Test', 'FacultyAssignment', 'file', 'amber'),
  card('Student Details', 'StudentDetails', 'address-card', 'green'),
  card('LMS', 'LMSDashboardScreen', 'book-reader', 'blue'),
  card('Notice Board', 'NoticeDashboardScreen', 'bullhorn', 'red'),
  card('Events', 'EventListFaculty', 'calendar-check', 'amber'),
  card('Help Desk', 'HelpDeskManagement', 'question-circle', 'green'),
  card('Library', 'LibraryManagement', 'book', 'red'),
  card('My ID', 'MyID', 'id-card', 'blue'),
  card('Leave Management', 'LeaveManagement', 'calendar', 'green'),
  card('Committee & Meeting', 'CommiteeAndMeetingBottomNavigator', 'users', 'amber'),
  card('Management Dashboard', 'ManagementDashboard', 'chart-line', 'blue'),
  card('Hostel', 'FacultyHostelDashboard', 'building', 'green'),
  card('Transport', 'Transport', 'bus', 'amber'),
  card('Online Grievance', 'OnlineGrievance', 'bullhorn', 'red'),
  card('Mentoring', 'FacultyMentoringBottomTabs', 'chalkboard-teacher', 'blue'),
  card('Inventory', 'FacultyInventoryNewBottomTabs', 'archive', 'amber'),
  card('Settings', 'Settings', 'cog', 'quiet'),
];
