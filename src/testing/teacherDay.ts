import { waitFor } from '@testing-library/react-native';
import { type TeachingSession, teaching } from '#portal/institute/teachingSessions';
import { createPortal, type Portal } from '#portal/portal';
import { clockTime } from '#portal/text';
import { navigationRef } from '@/navigation';
import { openApp } from '@/testing/openApp';
import { press } from '@/testing/press';

/** Noon, so that it is the same day here and at the institute. */
export const portalAtNoon = () => createPortal({ time: new Date(new Date().setHours(12, 0, 0, 0)) });

/** Among its students one owes fees, one is on leave as present and one as absent. */
export function lectureOfToday({ world }: Portal): TeachingSession {
  const lecture = teaching(world).sessions.find(({ onLeave }) => '5002' in onLeave);
  if (!lecture) throw new Error('no lecture');
  return lecture;
}

export const openDay = (portal: Portal) =>
  openApp({ as: 'faculty', at: 'AcademicPlanning', params: { screen: 'Lectures' }, portal });

/** Chooses something to do with a session of the day. */
export async function chooseFor({ start }: TeachingSession, item: string) {
  await press(new RegExp(`^More.*, ${clockTime(start)}`));
  await press(item, 'menuitem');
}

export const isAt = (name: string) => waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));

/** One that the teacher gives to the whole semester. */
export const course = {
  streamId: '51',
  streamName: 'Computer Engineering',
  semesterId: '503',
  semesterName: 'Semester 5',
  subjectId: '7101',
  subjectName: 'Database Management Systems',
  subjectType: 'Theory',
  subjectChoice: 'regular',
  batchId: 0,
  batchName: '',
};
