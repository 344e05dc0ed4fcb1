import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { Participant } from './meetings/Participants';
import type { ChosenMembers } from './members/chosen';
import type { ExternalMember } from './members/requests';
import type { Committee, Meeting, Member } from './records';

interface OpenedCommittee {
  committeeDeatils: Committee;
}

interface OpenedMeeting {
  meetingDetails: Meeting;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CommiteeAndMeetingBottomNavigator: undefined;
      AddCommitteee: undefined;
      EditCommitteee: OpenedCommittee;
      CommitteeDetails: OpenedCommittee;
      MemberList: OpenedCommittee;
      AddNewMember: OpenedCommittee & Partial<ChosenMembers>;
      EditMember: { memberDetails: Member; committee_id: Id };
      MemberSelectionList: OpenedCommittee & Partial<ChosenMembers>;
      ExternalMember: { member: ExternalMember } | undefined;
      AddMeeting: undefined;
      EditMeeting: OpenedMeeting;
      MeetingDetails: OpenedMeeting;
      ParticipantList: { meetingAttendees: Participant[] };
      Reschedule: OpenedMeeting;
      Attendance: OpenedMeeting;
      AddMOM: OpenedMeeting;
      SendEmailtoAttendees: OpenedMeeting;
      EmailHistory: OpenedMeeting;
      MeetingHistory: OpenedMeeting;
    }
  }
}

const committeeForm = () => import('./committee/CommitteeForm');
const memberForm = () => import('./members/MemberForm');
const meetingForm = () => import('./meetings/MeetingForm');

export const committeeRoutes: Route[] = [
  {
    name: 'CommiteeAndMeetingBottomNavigator',
    load: () => import('./CommitteeShell'),
    tabs: ['DashboardScreen', 'CommiteeScreen', 'MeetingsScreen'],
  },
  { name: 'AddCommitteee', title: 'Add Committee', load: committeeForm },
  { name: 'EditCommitteee', title: 'Edit Committee', load: committeeForm },
  { name: 'CommitteeDetails', title: 'Committee', load: () => import('./committee/CommitteeDetails') },
  { name: 'MemberList', title: 'Members', load: () => import('./members/MemberList') },
  { name: 'AddNewMember', title: 'Add Member', load: memberForm },
  { name: 'EditMember', title: 'Edit Member', load: memberForm },
  { name: 'MemberSelectionList', title: 'Select Members', load: () => import('./members/MemberSelection') },
  { name: 'ExternalMember', title: 'External Member', load: () => import('./members/ExternalMemberForm') },
  { name: 'AddMeeting', title: 'Create Meeting', load: meetingForm },
  { name: 'EditMeeting', title: 'Edit Meeting', load: meetingForm },
  { name: 'MeetingDetails', title: 'Meeting Details', load: () => import('./meetings/MeetingDetails') },
  { name: 'ParticipantList', title: 'Participants', load: () => import('./meetings/Participants') },
  { name: 'Reschedule', title: 'Reschedule Meeting', load: () => import('./meetings/Reschedule') },
  { name: 'Attendance', title: 'Attendance', load: () => import('./meetings/Attendance') },
  { name: 'AddMOM', title: 'Minutes', load: () => import('./meetings/AddMinutes') },
  {
    name: 'SendEmailtoAttendees',
    title: 'Send Email to Attendees',
    load: () => import('./meetings/Reminder'),
  },
  { name: 'EmailHistory', title: 'Email History', load: () => import('./meetings/MailHistory') },
  { name: 'MeetingHistory', title: 'Meeting History', load: () => import('./meetings/MeetingHistory') },
];
