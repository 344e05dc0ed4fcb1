import type { Route } from '@/navigation';
import type { Id } from '@/storage';

/** An event of the institute, with what the portal asks for beside its id. */
export interface PostedEvent {
  eventId: Id;
  title?: string;
  /** The academic year to which it belongs. */
  yearId?: Id;
  /** The department that has posted it. */
  streamId?: Id;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FacultyEventsListDisplay: undefined;
      LearnerEventsListDisplay: undefined;
      EventDetailsScreen: { eventId: Id; postedByName?: string };
      EventsManageScreen: undefined;
      EventsPostFormScreen: undefined;
      EventsEditFormScreen: PostedEvent;
      EventAttendeesList: PostedEvent;
      EventStudentAssigneeScreen: PostedEvent;
      EventParentAssigneeScreen: PostedEvent;
      EventTeachingAssigneeScreen: PostedEvent;
      EventNonTeachingAssigneeScreen: PostedEvent;
    }
  }
}

const all = () => import('./AllEvents');
const invite = () => import('./attendees/Invite');

export const eventPostingRoutes: Route[] = [
  { name: 'FacultyEventsListDisplay', title: 'Institute Events', load: all },
  { name: 'LearnerEventsListDisplay', title: 'All Events', load: all },
  { name: 'EventDetailsScreen', title: 'Event Details', load: () => import('./EventSummary') },
  { name: 'EventsManageScreen', title: 'Manage Events', load: () => import('./ManageEvents') },
  { name: 'EventsPostFormScreen', title: 'Post Event', load: () => import('./form/PostEvent') },
  { name: 'EventsEditFormScreen', title: 'Edit Event', load: () => import('./form/EditEvent') },
  { name: 'EventAttendeesList', title: 'Attendees', load: () => import('./attendees/AttendeeGroups') },
  { name: 'EventStudentAssigneeScreen', title: 'Assign Students', load: invite },
  { name: 'EventParentAssigneeScreen', title: 'Assign Parent', load: invite },
  { name: 'EventTeachingAssigneeScreen', title: 'Assign Teaching Staff', load: invite },
  { name: 'EventNonTeachingAssigneeScreen', title: 'Assign NonTeaching Staff', load: invite },
];
