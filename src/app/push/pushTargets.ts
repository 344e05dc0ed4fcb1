import type { Flags, RouteName } from '@/navigation';
import type { AccountKind } from '@/storage';

export interface PushMessageData {
  moduleName: string;
  uniqueId?: string;
}

export interface PushTarget {
  route: RouteName;
  params?: (uniqueId: string) => object | undefined;
  flags?: (uniqueId: string, title: string) => Partial<Flags>;
  /** A message without its item opens nothing. */
  needsItem?: boolean;
}

const item = (uniqueId: string) => ({ item: uniqueId });
const leaveDetails = (uniqueId: string) => ({ leaveDetails: { Uniqueid: uniqueId } });

/** The event alone, or the event and its institute joined by an underscore. */
function event(uniqueId: string) {
  const [, eventId, instituteId] = /^(\d+)_(\d+)$/.exec(uniqueId) ?? [];
  return eventId ? { eventId, instituteId } : { eventId: uniqueId };
}

const leaveRequest = (uniqueId: string) => ({ leaveNotificationClick: true, leaveUid: uniqueId });
const gatePasses = () => ({ openGatepassList: true });
const planner: PushTarget = { route: 'AcademicPlanning' };
// Whatever card was pressed before, a message about a transfer leads to the transfers.
const transfers: PushTarget = { ...planner, flags: () => ({ screen: '' }) };

/** Where an opened push message leads: account kind, then the message's module name, letter for letter. */
export const pushTargets: Record<AccountKind, Record<string, PushTarget>> = {
  learner: {
    'Academic Planning': { route: 'StudentAcademicPlanning', params: item, flags: leaveRequest },
    Notice: { route: 'NoticeDashboardLearnerScreen', params: item },
    Fees: { route: 'FeesBottomNavigator', params: item },
    Mentoring: { route: 'viewMeetingDetails', params: (uniqueId) => ({ meetingId: uniqueId }) },
    Assignment: { route: 'StudentAssignments', params: item },
    Certificate: { route: 'CertificateList', params: item },
    Event: { route: 'EventDetailsLearnersScreen', params: event, needsItem: true },
    Feedback: { route: 'FeedbackSemisterList' },
    Library: { route: 'LibraryLearnerScreen' },
    'Hostel Management': { route: 'HostelDashboard', flags: gatePasses },
    Inventory: { route: 'StudentRaiseIndent' },
  },
  faculty: {
    Notice: { route: 'NoticeDashboardScreen', params: item },
    'My Team': { route: 'TeamLeaveView', params: leaveDetails },
    'My leave': { route: 'LeaveViewScreen', params: leaveDetails },
    'Training and Placement': { route: 'openingDetailsApply', params: item },
    'Academic planning session transfer accepted': transfers,
    'Academic planning session transfer rejected': transfers,
    'Academic planning session transfer cancelled': transfers,
    'Academic planning session transfer rejected/cancelled': transfers,
    'Academic planning session transfer approval': {
      ...planner,
      flags: () => ({ screen: '', transferTab: 'received' }),
    },
    Event: { route: 'FacultyEventDetails', params: event, needsItem: true },
    Library: { route: 'LibraryManagement', flags: () => ({ notificationClick: true }) },
    'Hostel Management': { route: 'FacultyHostelDashboard', flags: gatePasses },
    Inventory: {
      route: 'FacultyInventoryNewBottomTabs',
      flags: (_uniqueId, title) => (title === 'New Indent Raised' ? { isIssueIndent: true } : {}),
    },
    'Academic Planning': { ...planner, params: item, flags: leaveRequest },
  },
  parent: {
    'Hostel Management': { route: 'ParentHostelBottomTabs', flags: gatePasses },
    'Biometric Logs': { route: 'ParentHostelBottomTabs', flags: () => ({ openBiometricLogs: true }) },
    Notice: { route: 'NoticeDetails', params: (uniqueId) => ({ noticeId: uniqueId }), needsItem: true },
  },
};
