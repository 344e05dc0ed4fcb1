import { wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

/** One of a mentor's mentees. */
export interface Mentee {
  mentee_id: Id;
  /** The institute. */
  studentIid?: Id;
  mentee_name?: string;
  profilePic?: string;
  /** The time of the mentoring, as it is read. */
  duration?: string;
  status?: string;
  instituteShortName?: string;
  /** The enrolment id; another one than `mentee_id`. */
  studentId?: Id;
  gender?: string;
  menteeMobileNo?: Id;
  menteeEmailId?: string;
}

/** Who is called to a meeting. */
export interface MeetingMentee {
  menteeId: Id;
  MenteeName?: string;
  MenteeProfilePic?: string;
  /** Nothing until the mentor has marked it. */
  isPresent?: string;
  instituteShortName?: string;
}

export function presenceOf({ isPresent }: MeetingMentee): { word: string; tone: Tone } {
  const word = wordIn(isPresent);
  if (!word) return { word: 'Pending', tone: 'amber' };
  return word === 'yes' ? { word: 'Present', tone: 'green' } : { word: 'Absent', tone: 'red' };
}
