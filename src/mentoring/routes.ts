/*
 * Declares the mentoring pages to the navigation twice over: as types, saying which params each
 * route takes, and as a list, saying which module draws it and under which title or tabs. The two
 * are joined by the route's name alone, so a renamed route must change in both places and wherever
 * it is opened. Pages are imported only when their `load` is called.
 */
import type { Route } from '@/navigation';
import type { Meeting } from './meetings/records';
import type { MeetingMentee, Mentee } from './mentees/records';

declare global {
  // React Navigation takes its default param types from this global interface, and declarations in
  // several files merge into one.
  namespace ReactNavigation {
    interface RootParamList {
      /**
       * `undefined` means that the route takes no params.
       */
      FacultyMentoringBottomTabs: undefined;
      MentoringBottomNavigator: undefined;
      MeetingDetail: OpenedMeeting;
      /** With a meeting it is changed, without one a new one is planned. */
      CreateMeeting: { meetingDetails: Meeting } | undefined;
      MenteeResponse: { menteeDetails: MeetingMentee; meetingId: string };
      /**
       * Takes the whole mentee, not an id: the record page shows name, picture and contacts
       * straight from it and loads only the rest.
       */
      MenteeDetails: { menteeDetails: Mentee };
      /** `status`: all questions are answered; a push message doesn't tell it. */
      viewMeetingDetails: { meetingId: string; status?: boolean };
      MentoringQuestions: MeetingToAnswer;
      requestMentor: undefined;
    }
  }
}

export interface OpenedMeeting {
  meetingId: string;
  agenda?: string;
  date?: string;
  meetingDetails: Meeting;
}

export interface MeetingToAnswer {
  meetingId: string;
  mentorId: string;
  /** "5th Jan, 2025" */
  meeting_date: string;
  /** "3:05 PM" */
  meeting_time: string;
  meetingName: string;
}

/**
 * Shared by both tabbed routes, which therefore open the same module and differ in name and tabs.
 */
const shell = () => import('./MentoringShell');

export const mentoringRoutes: Route[] = [
  { name: 'FacultyMentoringBottomTabs', load: shell, tabs: ['Dashboard', 'Mentee', 'Meetings'] },
  { name: 'MentoringBottomNavigator', load: shell, tabs: ['MeetingsScreen', 'MentorsScreen'] },
  { name: 'MeetingDetail', title: 'Mentoring Meeting', load: () => import('./meetings/MeetingPage') },
  { name: 'CreateMeeting', title: 'Mentoring Meeting', load: () => import('./meetings/MeetingForm') },
  { name: 'MenteeResponse', title: 'Response', load: () => import('./questions/MenteeResponse') },
  { name: 'MenteeDetails', title: 'Mentee', load: () => import('./record/LearnerRecord') },
  { name: 'viewMeetingDetails', title: 'Meeting Details', load: () => import('./meetings/MeetingView') },
  { name: 'MentoringQuestions', title: 'Questions', load: () => import('./questions/MeetingQuestions') },
  { name: 'requestMentor', title: 'Request a Mentor', load: () => import('./mentors/MentorRequest') },
];
