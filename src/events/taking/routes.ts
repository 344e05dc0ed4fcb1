import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { EventScheduleSlot } from '../records';

interface OneList {
  /** "TodayEventList", "UpcomingEventList", "RegisteredEventList" or "CompletedEventList" */
  screenName: string;
}

interface OneEvent {
  eventId: Id;
  /** The institute that holds it; one's own unless given. */
  instituteId?: Id;
  /** The two parts of the address of its public page. */
  eventInstituteUrl?: string;
  eventUrl?: string;
  facultyId?: Id;
  postedByName?: string;
}

interface Registration {
  eventId: Id;
  instituteId: Id;
  eventTitle: string;
  /** In rupees. */
  amount: Id;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      EventListLearner: object | undefined;
      EventListFaculty: object | undefined;
      EventListParent: object | undefined;
      EventListing: OneList;
      FacultyEventListing: OneList;
      ParentEventListing: OneList;
      EventDetailsLearnersScreen: OneEvent;
      FacultyEventDetails: OneEvent;
      ParentEventDetailsScreen: OneEvent;
      EventRegister: Registration;
      FacultyEventRegister: Registration;
      MarkAttendance: { eventId: Id; instituteId: Id; eventTitile: string; slots: EventScheduleSlot[] };
    }
  }
}

const dashboard = () => import('./EventDashboard');
const listing = () => import('./EventListing');
const page = () => import('./page/EventPage');
const registration = () => import('./registration/EventRegister');

export const eventRoutes: Route[] = [
  { name: 'EventListLearner', title: 'Events', load: dashboard },
  { name: 'EventListFaculty', title: 'Events', load: dashboard },
  { name: 'EventListParent', title: 'Events', load: dashboard },
  { name: 'EventListing', title: 'Events', load: listing },
  { name: 'FacultyEventListing', title: 'Events', load: listing },
  { name: 'ParentEventListing', title: 'Events', load: listing },
  { name: 'EventDetailsLearnersScreen', title: 'Event Details', load: page, bell: true },
  { name: 'FacultyEventDetails', title: 'Event Details', load: page, bell: true },
  { name: 'ParentEventDetailsScreen', title: 'Event Details', load: page, bell: true },
  { name: 'EventRegister', title: 'Register', load: registration },
  { name: 'FacultyEventRegister', title: 'Register', load: registration },
  { name: 'MarkAttendance', title: 'Mark Attendance', load: () => import('./attendance/MarkAttendance') },
];
