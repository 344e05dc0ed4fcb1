import { confirm, show, toast } from '@/basics';
import type { Account } from '@/storage';
import { completionMark, isCanceled, type Mark } from '../shared/progress';
import type { Viewer } from './learner';
import { attendanceAmong, attendanceMarks, leaveMark } from './marks';
import type { LearnerSession } from './sessions';
import { classLength, shortTime } from './times';

interface ViewerDescription {
  historyRoute: 'SessionListScreen' | 'SubjectWiseSessionList';
  /** Answers polls, scans the session's code, re-syncs the attendance and looks for a date in the history. */
  takesPart: boolean;
  /** Finds the lectures on the day on which they were left; else on today. */
  keepsDay: boolean;
  /** What the lectures of a day tell beside their times. */
  marksOfDay: (session: LearnerSession, account: Account, displayed?: boolean) => (Mark | undefined)[];
  timeInHistory: (session: LearnerSession) => string;
  sayCopied: (text: string) => void;
  noSemester: string;
  noSubjects: { title: string; text: string };
}

const span = ({ start, end }: LearnerSession) => `${shortTime(start)} to ${shortTime(end)}`;

/** What differs between a learner's own screens and those that a parent sees of the child. */
export const viewers: Record<Viewer, ViewerDescription> = {
  learner: {
    historyRoute: 'SessionListScreen',
    takesPart: true,
    keepsDay: true,
    marksOfDay: (session, _, displayed) => {
      if (isCanceled(session)) return [completionMark(session)];
      const allowed = session.showsAttendance && displayed !== false;
      return attendanceMarks(session, allowed);
    },
    timeInHistory: span,
    sayCopied: (text) => show(toast(text)),
    noSemester: 'Please update stream & group details to continue.',
    noSubjects: {
      title:
        'No subject is allocated for the selected semester. Please ensure that the default academic year and group/semester is selected in the settings.',
      text: 'Once the subjects are assigned to this particular semester, you will be able to view the subjects.',
    },
  },
  parent: {
    historyRoute: 'SubjectWiseSessionList',
    takesPart: false,
    keepsDay: false,
    marksOfDay: (session, { learnerId }, displayed) => [
      completionMark(session),
      displayed ? leaveMark(session, attendanceAmong(session.absentIds, learnerId)) : undefined,
    ],
    timeInHistory: (session) => span(session) + classLength(session.start, session.end),
    sayCopied: (message) => void confirm({ title: 'Copied', message, no: '' }),
    noSemester: 'Default stream or group is not selected of your student.',
    noSubjects: {
      title: 'No subject allocated for selected semester',
      text: 'Once the subjects are assigned to this perticular semister, you will be able to view the subjects.',
    },
  },
};
