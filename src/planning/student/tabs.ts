/*
 * Describes two tabs whose screens are imported only when `load` is called.
 */
import type { Tab } from '@/navigation';

export const lecturesTab: Tab = {
  name: 'Lectures',
  label: 'Lectures',
  icon: 'calendar-alt',
  load: () => import('./lectures/LecturesByDate'),
};

export const coursesTab: Tab = {
  name: 'book-reader',
  label: 'Courses',
  icon: 'book-reader',
  load: () => import('./subjects/Courses'),
};
