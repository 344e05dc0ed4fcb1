import type { Reply } from '@/api';
import { plainText } from '@/basics';
import { texts } from '../records';

/** What the staff's lists tell of a course; `instituteName` is HTML. */
export const readCard = ([courseId, record]: [string, Reply]) => ({
  courseId,
  ...texts(
    record,
    'name',
    'createdByName',
    'instituteName',
    'enrolledUsers',
    'thumbnailFile',
    'courseTextId',
  ),
  /** Of five. */
  rating: Number(record.rating) || 0,
});

export type CourseCardRecord = ReturnType<typeof readCard>;

/** To be pasted into a message. */
export const invitationTo = ({ name, createdByName, instituteName, courseTextId }: CourseCardRecord) =>
  [
    name,
    '',
    'Course created by:',
    createdByName,
    '',
    'Sponsored by:',
    plainText(instituteName),
    '',
    'CourseId:',
    courseTextId,
  ].join('\n');
