import { idsIn, isSameData } from '@/basics';
import { type AttendanceStudent, idsOf } from './students';

/** What else is known of who was there, by student id. */
export interface Sources {
  feesDue: string[];
  /** Whether a student on leave counts as present. */
  leaves: Record<string, boolean>;
  /** Who scanned the session's code. */
  scanned: string[];
  /** Whom the biometric device saw. */
  biometric: string[];
}

export const noSources: Sources = { feesDue: [], leaves: {}, scanned: [], biometric: [] };

/** The students for whom a session is, with what is known of them. */
export interface Class {
  students: AttendanceStudent[];
  sources: Sources;
}

/**
 * What a teacher notes beside a student's attendance. `StudentRow` and `marksInWords` show it; what `remarksOf` or
 * `remarksToSend` leaves out is lost with the next save.
 */
export interface Remark {
  isLate: boolean;
  isExcused: boolean;
  remark: string;
}

/** How a class is marked. What else is known of the students counts only in the end: see `wasPresent`. */
export interface Marking {
  /** Whether the attendance has been taken at all. */
  taken: boolean;
  /** Also of students who aren't on the list any more. */
  absentIds: string[];
  remarks: Record<string, Remark>;
}

const absentIn = (attendance = '') => idsIn(attendance).filter((id) => id !== 'NONE');

/** As a session holds it. */
export const storedMarking = ({
  attendance = 'NONE',
  remarks = {},
}: {
  attendance?: string;
  remarks?: Record<string, Remark>;
}): Marking => ({ taken: attendance !== 'NONE', absentIds: absentIn(attendance), remarks });

export const isPresent = ({ absentIds }: Marking, id: string) => !absentIds.includes(id);

export const remarkOf = ({ remarks }: Marking, id: string): Remark =>
  remarks[id] ?? { isLate: false, isExcused: false, remark: '' };

/**
 * What was marked here and the portal doesn't have yet. Whoever isn't in it stays as the portal holds them, so what a
 * colleague marks meanwhile stays too.
 */
export interface Marks {
  /** Whether the attendance counts as taken, where that has changed. */
  taken?: boolean;
  present: Record<string, boolean>;
  remarks: Record<string, Remark>;
  /** They have gone out, and may have arrived though no answer came. */
  isOut?: boolean;
}

export const noMarks: Marks = { present: {}, remarks: {} };

/** What the portal holds by now with the marks made here. */
export const withMarks = (stored: Marking, { taken, present, remarks }: Marks = noMarks): Marking => ({
  taken: taken ?? stored.taken,
  absentIds: [
    ...stored.absentIds.filter((id) => present[id] === undefined),
    ...Object.keys(present).filter((id) => !present[id]),
  ],
  remarks: { ...stored.remarks, ...remarks },
});

/** The marks that lead from one marking to another; none when both say the same. */
export function marksBetween(from: Marking, to: Marking): Marks | undefined {
  const switched = [...from.absentIds, ...to.absentIds].filter(
    (id) => isPresent(from, id) !== isPresent(to, id),
  );
  const noted = Object.keys({ ...from.remarks, ...to.remarks }).filter(
    (id) => !isSameData(remarkOf(from, id), remarkOf(to, id)),
  );
  if (from.taken === to.taken && switched.length + noted.length === 0) return undefined;
  return {
    taken: from.taken === to.taken ? undefined : to.taken,
    present: Object.fromEntries(switched.map((id) => [id, isPresent(to, id)])),
    remarks: Object.fromEntries(noted.map((id) => [id, remarkOf(to, id)])),
  };
}

/** Of a student marked twice the later mark counts. */
export const joinedMarks = (first: Marks, next: Marks = noMarks): Marks => ({
  isOut: first.isOut,
  taken: next.taken ?? first.taken,
  present: { ...first.present, ...next.present },
  remarks: { ...first.remarks, ...next.remarks },
});

/** What marks say of each student, a line for each: "Asha Kulkarni: absent, late". */
export const marksInWords = ({ present, remarks }: Marks, students: AttendanceStudent[]): string[] =>
  Object.keys({ ...present, ...remarks }).map((id) => {
    const { isLate, isExcused, remark } = remarks[id] ?? {};
    const presence = present[id] === undefined ? '' : present[id] ? 'present' : 'absent';
    const words = [presence, isLate && 'late', isExcused && 'excused', remark].filter(Boolean);
    const name = students.find((student) => student.id === id)?.name || `Student ${id}`;
    return `${name}: ${words.join(', ') || 'no remark'}`;
  });

export const toggled = (marking: Marking, id: string): Marking => ({
  ...marking,
  taken: true,
  absentIds: isPresent(marking, id)
    ? [...marking.absentIds, id]
    : marking.absentIds.filter((one) => one !== id),
});

export const remarked = (marking: Marking, id: string, change: Partial<Remark>): Marking => ({
  ...marking,
  remarks: { ...marking.remarks, [id]: { ...remarkOf(marking, id), ...change } },
});

/** Marks everybody on the list; who isn't on it any more is absent no longer. */
const markedAnew = (marking: Marking, { students }: Class, isAbsent: (id: string) => boolean): Marking => ({
  ...marking,
  taken: true,
  absentIds: idsOf(students).filter(isAbsent),
});

/** Marks the students with these ids; all others stay as they are. */
export const markedByName = (marking: Marking, ids: string[], as: 'Present' | 'Absent', known: Class) =>
  markedAnew(marking, known, (id) => (ids.includes(id) ? as === 'Absent' : !isPresent(marking, id)));

/** What marks the whole class at once. Remarks stay, except for `reset`. */
export const bulkMarking = {
  allPresent(marking: Marking, { students }: Class): Marking {
    const listed = idsOf(students);
    return { ...marking, taken: true, absentIds: marking.absentIds.filter((id) => !listed.includes(id)) };
  },
  allAbsent: (marking: Marking, known: Class) => markedAnew(marking, known, () => true),
  /** Present are exactly those whom the device saw. */
  biometric: (marking: Marking, known: Class) =>
    markedAnew(marking, known, (id) => !known.sources.biometric.includes(id)),
  /** As the portal holds it, where it was taken there: by joining the online class, or saved before. */
  online(marking: Marking, known: Class, attendance?: string) {
    const there = storedMarking({ attendance });
    return there.taken ? markedAnew(marking, known, (id) => !isPresent(there, id)) : marking;
  },
  /** As before anything was marked: who owes fees is absent even so. */
  reset: (_: Marking, { students, sources: { feesDue } }: Class): Marking => ({
    taken: students.some(({ id }) => feesDue.includes(id)),
    absentIds: [],
    remarks: {},
  }),
};

/** How a class was marked: by name, or by the code that the students scan. */
export type MarkedOn = 'list' | 'code';

/** Who was there in the end. On the list unpaid fees go first, then a leave; with the code the device, a leave, then fees. */
function wasPresent(on: MarkedOn, id: string, marking: Marking, sources: Sources) {
  const { feesDue, leaves, scanned, biometric } = sources;
  const owes = feesDue.includes(id);
  if (on === 'list') return owes ? false : (leaves[id] ?? isPresent(marking, id));
  return biometric.includes(id) || (leaves[id] ?? (!owes && scanned.includes(id)));
}

const presentOf = (on: MarkedOn, marking: Marking, { students, sources }: Class) =>
  idsOf(students).filter((id) => wasPresent(on, id, marking, sources));

/** "27 present, 3 absent" */
export function countText(marking: Marking, known: Class, on: MarkedOn = 'list'): string {
  const present = presentOf(on, marking, known).length;
  return `${present} present, ${known.students.length - present} absent`;
}

/** Whether the code makes somebody absent who was marked present. */
export function isUndoneByCode(marking: Marking, known: Class): boolean {
  const scanned = presentOf('code', marking, known);
  return marking.taken && presentOf('list', marking, known).some((id) => !scanned.includes(id));
}

/** A class's attendance as the portal takes it: the absent students, and each student's word. */
export function attendanceToSend(on: MarkedOn, marking: Marking, known: Class) {
  const listed = idsOf(known.students);
  const present = presentOf(on, marking, known);
  const absent = listed.filter((id) => !present.includes(id));
  const others = on === 'code' ? [] : marking.absentIds.filter((id) => !listed.includes(id));
  return {
    absentStudent: marking.taken || on === 'code' ? [...new Set([...others, ...absent])].join(',') : 'NONE',
    studentAttendanceObject: Object.fromEntries(
      listed.map((id) => [id, present.includes(id) ? 'Present' : 'Absent']),
    ),
  };
}

/**
 * The remarks as the portal takes them, also those of students who aren't on the list; where it held none before, it gets
 * one of every student.
 */
export const remarksToSend = (marking: Marking, students: AttendanceStudent[], everybody = false) =>
  Object.fromEntries(
    [...new Set([...idsOf(students), ...Object.keys(marking.remarks)])]
      .map((id) => [id, remarkOf(marking, id)] as const)
      .filter(([, { isLate, isExcused, remark }]) => everybody || isLate || isExcused || remark),
  );

/** The absent, as sessions hold them, without those for whom the session isn't any more. */
export const absentAmong = (attendance: string, selectedStudents: string): string =>
  selectedStudents === 'all' || attendance === 'NONE'
    ? attendance
    : absentIn(attendance)
        .filter((id) => idsIn(selectedStudents).includes(id))
        .join(',');

/** How many were absent in a session, as lists say it. */
export function absentStudents(attendance?: string): string {
  if (attendance === undefined) return 'Absent students';
  return attendance === 'NONE' ? 'Attendance Not Updated' : `Absent students ${absentIn(attendance).length}`;
}
