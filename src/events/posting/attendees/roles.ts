import type { IconName } from '@/components';
import type { Role } from './requests';

interface Words {
  /** On the way to them. */
  action: string;
  icon: IconName;
  /** Above the list of a semester or department. */
  list: string;
  noMembers: string;
  nothingChosen: string;
}

export const words: Record<Role, Words> = {
  student: {
    action: 'Assign Students',
    icon: 'user-graduate',
    list: 'Select Students',
    noMembers: 'Student list is not available.',
    nothingChosen: 'Please select the group and student before adding attendees.',
  },
  teaching: {
    action: 'Assign Teaching Staff',
    icon: 'chalkboard-teacher',
    list: 'Select Teaching Staff',
    noMembers: 'Teaching staff list is not available.',
    nothingChosen: 'Please select the stream and teaching staff before adding attendees.',
  },
  nonteaching: {
    action: 'Assign NonTeaching Staff',
    icon: 'user-tie',
    list: 'Select NonTeaching Staff',
    noMembers: 'NonTeaching staff list is not available.',
    nothingChosen: 'Please select the stream and nonteaching staff before adding attendees.',
  },
  parent: {
    action: 'Assign Parent',
    icon: 'user-friends',
    list: 'Select Parents',
    noMembers: 'Parent list is not available.',
    nothingChosen: 'Please select the group and parent before adding attendees.',
  },
};

/** By the screens that invite them. */
export const screens = {
  EventStudentAssigneeScreen: 'student',
  EventTeachingAssigneeScreen: 'teaching',
  EventNonTeachingAssigneeScreen: 'nonteaching',
  EventParentAssigneeScreen: 'parent',
} as const;

export type InvitingScreen = keyof typeof screens;
