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

export const matches = ({ sessionType, date }: LearnerSession, { type, day }: LectureFilter) =>
  (type === 'All' || sessionType.toLowerCase() === type) && (!day || date === day);
