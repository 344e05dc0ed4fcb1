import type { Id } from '@/storage';
import type { SessionKind } from '../model/sessionRules';

export interface NewSession {
  /** "YYYY-MM-DD" */
  date: string;
  /** "HH:mm" */
  start: string;
  end: string;
  /** Ids of topics and sub-topics, in the order chosen. */
  syllabus: string[];
  /** For whom a revision is. */
  students: string[];
  allowSessionOverlap: boolean;
  allowCalenderEventOverlap: boolean;
  allowEventSessionOverlap: boolean;
  notifyStudent: boolean;
}

export const emptySession: NewSession = {
  date: '',
  start: '',
  end: '',
  syllabus: [],
  students: [],
  allowSessionOverlap: false,
  allowCalenderEventOverlap: false,
  allowEventSessionOverlap: false,
  notifyStudent: false,
};

interface Kind {
  sessionType: SessionKind;
  /** Whether the course has a syllabus to choose from. */
  hasSyllabus: boolean;
}

type Check = [field: keyof NewSession, fails: (form: NewSession, kind: Kind) => boolean, text: string];

const lacksSyllabus =
  (wanted: SessionKind, has: boolean): Check[1] =>
  ({ syllabus }, { sessionType, hasSyllabus }) =>
    sessionType === wanted && syllabus.length === 0 && hasSyllabus === has;

/** What must be filled in, in this order. */
const checks: Check[] = [
  ['date', ({ date }) => !date, 'Please select date'],
  ['start', ({ start }) => !start, 'Please select start time'],
  ['end', ({ end }) => !end, 'Please select end time'],
  ['end', ({ start, end }) => end < start, 'End time cannot be before start time'],
  [
    'syllabus',
    lacksSyllabus('Tutorial', false),
    'Before adding tutorials, please provide the syllabus for the relevant subject.',
  ],
  [
    'syllabus',
    lacksSyllabus('Revision', false),
    'Before adding revision, please provide the syllabus for the relevant subject.',
  ],
  ['syllabus', lacksSyllabus('Tutorial', true), 'Please select syllabus'],
  ['syllabus', lacksSyllabus('Revision', true), 'Please select syllabus'],
  [
    'students',
    ({ students }, { sessionType }) => sessionType === 'Revision' && students.length === 0,
    'Please select students',
  ],
];

/** By field, the first thing that is wrong with it. */
export function errorsOf(form: NewSession, kind: Kind) {
  const errors: Partial<Record<keyof NewSession, string>> = {};
  for (const [field, fails, text] of checks) if (fails(form, kind)) errors[field] ??= text;
  return errors;
}

/** An end that isn't later than the start is not taken. */
export const endsTooEarly = ({ start }: NewSession, end: string) => start !== '' && end <= start;

const allowed = (yes: boolean) => (yes ? 'allow' : 'disallow');

/** The form as the portal takes it; `classIds` are all students of the course. */
export const payloadOf = (form: NewSession, sessionType: SessionKind, classIds: Id[]) => ({
  date: form.date,
  start_time: form.start,
  end_time: form.end,
  syllabus: form.syllabus,
  type: sessionType.toLowerCase(),
  addedBy: 'faculty',
  selectedStudent:
    sessionType !== 'Revision' || form.students.length === classIds.length ? ['all'] : form.students,
  syllabusTypeId: '',
  allowSessionOverlap: allowed(form.allowSessionOverlap),
  createSessionOnCalender: allowed(form.allowCalenderEventOverlap),
  createSessionOnEvent: allowed(form.allowEventSessionOverlap),
  classRoomId: '',
  notifyStudents: form.notifyStudent,
});
