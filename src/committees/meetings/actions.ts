/*
 * Builds the menu of screens through which a meeting is managed, and the notice for people who may
 * not manage it. Each menu item opens its screen with the same meeting as `meetingDetails`.
 */
import { confirm } from '@/basics';
import type { IconName, MenuItem } from '@/components';
import { go } from '@/navigation';
import { type Meeting, mayManage } from '../records';

const mayNot = {
  message:
    "You don't have the authority to manage the meeting. Please contact the administration for assistance.",
  yes: 'OK',
  no: '',
};
export const sayMayNot = () => void confirm(mayNot);

/** What whoever manages meetings can do with one. */
export function actionsOf(meeting: Meeting): MenuItem[] {
  // An empty list, not undefined, so callers can count or map it without a check of their own.
  if (!mayManage(meeting)) return [];
  // The names are spelled out so that the compiler refuses a screen outside this list.
  const open = (
    label: string,
    icon: IconName,
    name:
      | 'EditMeeting'
      | 'Reschedule'
      | 'Attendance'
      | 'AddMOM'
      | 'SendEmailtoAttendees'
      | 'EmailHistory'
      | 'MeetingHistory',
  ): MenuItem => ({ label, icon, onPress: () => void go(name, { meetingDetails: meeting }) });
  return [
    open('Edit', 'pen', 'EditMeeting'),
    open('Reschedule', 'calendar-alt', 'Reschedule'),
    open('Attendance', 'user-check', 'Attendance'),
    open('Add MOM', 'file-alt', 'AddMOM'),
    open('Send Email to Attendees', 'envelope', 'SendEmailtoAttendees'),
    open('Email History', 'history', 'EmailHistory'),
    open('Meeting History', 'clock', 'MeetingHistory'),
  ];
}
