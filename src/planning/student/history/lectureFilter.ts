import type { LearnerSession } from '../sessions';

export const lectureTypes = [
  { label: 'All', value: 'All' },
  { label: 'Session', value: 'regular' },
  { label: 'Tutorials', value: 'tutorial' },
  { label: 'Revisions', value: 'revision' },
];

export interface LectureFilter {
  type: string;
  /** "YYYY-MM-DD"; empty for every day. */
  day: string;
}

export const noFilter: LectureFilter = { type: 'All', day: '' };

export const matches = ({ session_type, proposed_date }: LearnerSession, { type, day }: LectureFilter) =>
  (type === 'All' || session_type.toLowerCase() === type) && (!day || proposed_date === day);
