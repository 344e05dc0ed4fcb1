import type { RouteName } from '@/navigation';
import type { AccountKind } from '@/storage';
import type { Module } from './modules';

export interface ModuleGroup {
  heading: string;
  /** Said under the heading when the group has no module. */
  emptyText?: string;
  /** Module names exactly as the portal spells them, each with the screen that it opens. */
  screens: Record<string, RouteName>;
  /** Cards that every institution has, after its own modules. */
  always: Module[];
}

const peerLearning = {
  moduleName: 'Peer Learning',
  icon: 'user-tie',
  description:
    'Fosters collaborative learning through resource sharing, and peer-to-peer academic engagement at Global and Local level.',
};
const hostel = {
  moduleName: 'Hostel',
  icon: 'building',
  description:
    'This module easily manage hostel accommodations including room allotments, occupants information, occupants attendance, fees management and mess services.',
};
const setting = { moduleName: 'Setting', icon: 'cog' };

const learner: ModuleGroup = {
  heading: 'Student Module',
  emptyText: 'No modules available. Please refresh ...',
  screens: {
    Admission: 'ApplicationDashboardScreen',
    'Assignment (Internal Test)': 'StudentAssignments',
    'Academic Planning': 'StudentAcademicPlanning',
    Certificate: 'CertificateList',
    Events: 'EventListLearner',
    Fees: 'FeesBottomNavigator',
    Leaderboard: 'LeaderBoardDashBoard',
    'Library (ILMS)': 'LibraryLearnerScreen',
    'Learning Management System': 'DashboardLearnerScreen',
    'ID Card': 'MyIDDisplayLearnerScreen',
    Mentoring: 'MentoringBottomNavigator',
    'Notice Board': 'NoticeDashboardLearnerScreen',
    'Online Exam': 'StudentPerformance',
    'Result Analysis': 'ResultAnalysis',
    Transport: 'StudentTraveling',
    Inventory: 'StudentRaiseIndent',
    'Online Feedback': 'FeedbackSemisterList',
    'Training and Placement': 'TrainingBottomNavigator',
  },
  always: [
    { ...hostel, screen: 'HostelDashboard' },
    { ...peerLearning, screen: 'StudentPeerlearning' },
    { ...setting, screen: 'StudentSettings' },
  ],
};

const parent: ModuleGroup = {
  heading: 'Parent Module',
  emptyText: 'No modules available. Please refresh ...',
  screens: {
    'Academic Planning': 'ParentsSessionList',
    Fees: 'ParentFeeBottomNavigator',
    'Notice Board': 'ParentNotice',
    'Result Analysis': 'ResultAnalysisForParent',
    Transport: 'TransportBottomNavigator',
  },
  always: [
    {
      moduleName: 'Event',
      screen: 'EventListParent',
      icon: 'calendar-check',
      description:
        'Efficient scheduling, streamlined attendance tracking, automated certificate generation, and comprehensive reporting for seamless event management.',
    },
    {
      moduleName: 'Feedback',
      screen: 'FeedbackForParent',
      icon: 'comments',
      description: 'Streamline and centralize feedback collection from customers or stakeholders.',
    },
    { ...hostel, screen: 'ParentHostelBottomTabs' },
    { ...setting, screen: 'ParentSettings' },
  ],
};

const outcomes: ModuleGroup = {
  heading: 'OBE (Outcome Based Education)',
  emptyText: 'No modules available. Please check your connection.',
  screens: {
    'Academic Planning': 'AcademicPlanning',
    'Assignment (Internal Test)': 'FacultyAssignment',
    'Management Dashboard': 'ManagementDashboard',
  },
  always: [],
};

const teaching: ModuleGroup = {
  heading: 'Teaching & Learning',
  screens: {
    'Student Details': 'StudentDetails',
    Events: 'EventListFaculty',
    'Learning Management System': 'LMSDashboardScreen',
    'Online Grievance': 'OnlineGrievance',
    Leaderboard: 'FacultyLeaderBaordDashboard',
    'Notice Board': 'NoticeDashboardScreen',
    Mentoring: 'FacultyMentoringBottomTabs',
    'Committee and Meetings': 'CommiteeAndMeetingBottomNavigator',
  },
  always: [{ ...peerLearning, screen: 'Peerlearning' }],
};

const resources: ModuleGroup = {
  heading: 'ERP (Enterprise Resource Planning)',
  screens: {
    'Library (ILMS)': 'LibraryManagement',
    'Leave Management': 'LeaveManagement',
    Inventory: 'FacultyInventoryNewBottomTabs',
    'ID Card': 'MyID',
    Helpdesk: 'HelpDeskManagement',
    'Help Desk': 'HelpDeskManagement',
    'Hostel Management': 'FacultyHostelDashboard',
    Transport: 'Transport',
  },
  always: [{ ...setting, screen: 'Settings' }],
};

export const moduleGroups: Record<AccountKind, ModuleGroup[]> = {
  learner: [learner],
  faculty: [outcomes, teaching, resources],
  parent: [parent],
};
