/*
 * Turns one session into a lecture card with a menu of what can be done to it. The card decides
 * nothing about permission: each item hands the session to the edit gate or to the session
 * changes, which refuse, ask or act. The place picks the wording of the menu and whether
 * attendance can be updated from it.
 */
import { commonFunction, formatDate } from '@/basics';
import { Menu } from '@/components';
import { LectureCard } from '../../shared/LectureCard';
import { completionMark } from '../../shared/progress';
import type { useEditGate } from '../changes/useEditGate';
import type { useSessionChanges } from '../changes/useSessionChanges';
import { absentStudents } from '../model/attendance';
import { type PlanningSession, timesOf } from '../model/sessions';

interface Props {
  session: PlanningSession;
  marked: boolean;
  place: 'courseLectures' | 'courseSessionList';
  /**
   * Comes from the list, like the changes below, so the cards share one gate and one set of
   * running requests instead of each making their own.
   */
  edit: ReturnType<typeof useEditGate>['sessionRulesAndRedirect'];
  changes: ReturnType<typeof useSessionChanges>;
}

/**
 * The keys are the places a card can stand in, so a new place needs its own four labels here.
 */
const labels = {
  courseLectures: {
    link: 'Link Lecture to Zoom',
    update: 'Update Lecture',
    cancel: 'Cancel Lecture',
    remove: 'Delete Lecture',
  },
  courseSessionList: {
    link: 'Linking session with Zoom',
    update: 'Update Session',
    cancel: 'Cancel Session',
    remove: 'Delete Session',
  },
};

/** One session in the list of its course. */
export function CourseSessionCard({ session, marked, place, edit, changes }: Props) {
  const { date, sessionType, topics, attendance, ownerName } = session;
  const day = formatDate(date, 'ddd, D MMM YYYY');
  // A regular session, however its type is cased, is plainly called "Session"; other types show
  // their own name.
  const kind = sessionType.toLowerCase() === 'regular' ? 'Session' : commonFunction.toCamelCase(sessionType);
  const { link, update, cancel, remove } = labels[place];
  const attend = () => edit(session, 'UpdateAttendence');
  // False on the course session list, which the menu turns into no items, so attendance can be
  // updated only from the lectures.
  const byPlace = place === 'courseLectures' && [
    { label: 'Update Attendance', icon: 'user-check', onPress: attend },
  ];
  return (
    <LectureCard
      marked={marked}
      heading={day}
      title={kind}
      facts={{
        time: timesOf(session),
        topics,
        attendance: absentStudents(attendance),
        person: ownerName && `Created By: ${ownerName}`,
      }}
      marks={[completionMark(session)]}
      end={
        <Menu
          label={`More, ${kind}, ${day}`}
          items={[
            { label: link, icon: 'video', onPress: () => changes.link(session) },
            { label: update, icon: 'edit', onPress: () => edit(session, 'UpdateSessionScreen') },
            ...(byPlace || []),
            { label: cancel, icon: 'times-circle', onPress: () => changes.cancel(session) },
            { label: remove, icon: 'trash-alt', danger: true, onPress: () => changes.remove(session) },
          ]}
        />
      }
    />
  );
}
