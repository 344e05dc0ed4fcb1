import type { ImageSourcePropType } from 'react-native';
import type { IconName, Tone } from '@/components';
import certificate from '@/images/award.png';
import onlineExam from '@/images/onlineExam.png';
import type { RouteName } from '@/navigation';

export interface ModuleTile {
  title: string;
  subtitle?: string;
  screenName: RouteName;
  iconName: IconName;
  /** Drawn in place of the icon. */
  picture?: ImageSourcePropType;
  tone: Tone;
}

export const events: ModuleTile = {
  title: 'Events',
  screenName: 'EventListLearner',
  iconName: 'calendar-check',
  tone: 'red',
};

const tiles: ModuleTile[] = [
  {
    title: 'Assignment',
    subtitle: 'Internal Test',
    screenName: 'StudentAssignments',
    iconName: 'file',
    tone: 'amber',
  },
  {
    title: 'Academic',
    subtitle: 'Planning',
    screenName: 'StudentAcademicPlanning',
    iconName: 'tasks',
    tone: 'blue',
  },
  {
    title: 'Certificate',
    screenName: 'CertificateList',
    iconName: 'certificate',
    picture: certificate,
    tone: 'blue',
  },
  events,
  { title: 'Feedback', screenName: 'FeedbackSemisterList', iconName: 'comments-o', tone: 'green' },
  { title: 'Fees', screenName: 'FeesBottomNavigator', iconName: 'rupee', tone: 'green' },
  { title: 'Hostel', screenName: 'HostelDashboard', iconName: 'building', tone: 'blue' },
  { title: 'Inventory', screenName: 'StudentRaiseIndent', iconName: 'archive', tone: 'amber' },
  { title: 'Leaderboard', screenName: 'LeaderBoardDashBoard', iconName: 'trophy', tone: 'amber' },
  { title: 'Library', screenName: 'LibraryLearnerScreen', iconName: 'book', tone: 'red' },
  { title: 'LMS', screenName: 'DashboardLearnerScreen', iconName: 'book-reader', tone: 'green' },
  { title: 'My ID', screenName: 'MyIDDisplayLearnerScreen', iconName: 'id-card', tone: 'blue' },
  { title: 'Mentoring', screenName: 'MentoringBottomNavigator', iconName: 'users', tone: 'green' },
  { title: 'Notice Board', screenName: 'NoticeDashboardLearnerScreen', iconName: 'bullhorn', tone: 'red' },
  {
    title: 'Online Exam',
    screenName: 'StudentPerformance',
    iconName: 'file-alt',
    picture: onlineExam,
    tone: 'blue',
  },
  { title: 'Peer Learning', screenName: 'Peerlearning', iconName: 'users', tone: 'amber' },
  { title: 'Result Analysis', screenName: 'ResultAnalysis', iconName: 'chart-line', tone: 'green' },
  {
    title: 'Training and Placement',
    screenName: 'TrainingBottomNavigator',
    iconName: 'user-tie',
    tone: 'blue',
  },
];

/** Events join the strip once the portal has answered with the placement counts. */
export const modulesData = (placementKnown: boolean): ModuleTile[] =>
  tiles.filter((tile) => placementKnown || tile !== events);

export const labelOf = ({ title, subtitle }: ModuleTile) => [title, subtitle].filter(Boolean).join(' ');
