import { idsIn, listIn, textIn } from '@/basics';

/** What a teacher notes beside a student's attendance. */
export interface Remark {
  isLate: boolean;
  isExcused: boolean;
  remark: string;
}

/** One student of the class; the lists of the portal differ in how they name some of it. */
export interface AttendanceStudent {
  /** As text, so that ids compare. */
  id: string;
  name: string;
  /** The whole name, with those that aren't shown. */
  fullName: string;
  username: string;
  prn: string;
  rollno: string;
}

function studentOf(record: Record<string, unknown>): AttendanceStudent {
  const { id, learnerid, name, firstName, lastName, learnerfname, learnerlname } = record;
  const shown = (firstName ? [firstName, lastName] : [learnerfname, learnerlname])
    .map(textIn)
    .join(' ')
    .trim();
  return {
    id: textIn(id ?? learnerid),
    name: shown || textIn(name),
    fullName: textIn(name) || shown,
    username: textIn(record.username),
    prn: textIn(record.prn),
    rollno: textIn(record.rollno),
  };
}

const absentIn = (attendance = '') => idsIn(attendance).filter((id) => id !== 'NONE');

/** A record without an id is nobody who could be marked. */
export const studentsOf = (studentList: unknown): AttendanceStudent[] =>
  listIn<Record<string, unknown> | null>(studentList)
    .map((record) => studentOf(record ?? {}))
    .filter(({ id }) => id);

/** Those for whom a session is: "all", or those whose ids are chosen. */
export function studentsChosen(students: AttendanceStudent[], selectedStudents: string): AttendanceStudent[] {
  const chosen = idsIn(selectedStudents);
  return selectedStudents === 'all' ? students : students.filter(({ id }) => chosen.includes(id));
}

/** Who of a class is chosen, as ids. Those chosen before stay, though they aren't on the list any more. */
export const idsChosen = (students: AttendanceStudent[], selectedStudents: string): string[] =>
  selectedStudents === 'all' ? students.map(({ id }) => id) : idsIn(selectedStudents);

/** As sessions hold the choice: "all", or ids in the order of the class. */
export function chosenText(students: AttendanceStudent[], ids: string[]): string {
  const listed = students.map(({ id }) => id);
  if (listed.length > 0 && listed.every((id) => ids.includes(id))) return 'all';
  const others = ids.filter((id) => !listed.includes(id));
  return [...listed.filter((id) => ids.includes(id)), ...others].join(',');
}

/** The absent, as sessions hold them, without those for whom the session isn't any more. */
export const absentAmong = (attendance: string, selectedStudents: string): string =>
  selectedStudents === 'all' || attendance === 'NONE'
    ? attendance
    : absentIn(attendance)
        .filter((id) => idsIn(selectedStudents).includes(id))
        .join(',');

/** By a part of the name, user name or PRN. */
export function studentsFound(students: AttendanceStudent[], typed: string): AttendanceStudent[] {
  const wanted = typed.toLowerCase();
  return students.filter(({ fullName, username, prn }) =>
    [fullName, username, prn].some((name) => name.toLowerCase().includes(wanted)),
  );
}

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

/** A class as it is marked so far. It is kept on the device until it is saved, so it holds plain values only. */
export interface Marking {
  /** Whether the attendance has been taken at all. */
  taken: boolean;
  /** Also of students who aren't on the list any more. */
  absentIds: string[];
  remarks: Record<string, Remark>;
  /** The whole class was marked at once: nobody's earlier mark stays beside it, whoever made it. */
  whole?: boolean;
}

export interface Class {
  students: AttendanceStudent[];
  sources: Sources;
}

const idsOf = (students: AttendanceStudent[]) => students.map(({ id }) => id);

const taken = (marking: Marking, absentIds: Iterable<string>): Marking => ({
  ...marking,
  taken: true,
  absentIds: [...new Set(absentIds)],
});

const takenWhole = (marking: Marking, absentIds: string[]): Marking => ({
  ...taken(marking, absentIds),
  whole: true,
});

/** The marking out of what the portal holds: who owes fees is absent. */
export function storedMarking(
  { attendance, remarks = {} }: { attendance?: string; remarks?: Record<string, Remark> },
  { students, sources }: Class,
): Marking {
  const listed = idsOf(students);
  const due = sources.feesDue.filter((id) => listed.includes(id));
  return {
    taken: attendance !== undefined && attendance !== 'NONE',
    absentIds: [...new Set([...absentIn(attendance), ...due])],
    remarks,
  };
}

export const isPresent = ({ absentIds }: Marking, id: string) => !absentIds.includes(id);

export const toggled = (marking: Marking, id: string): Marking =>
  taken(
    marking,
    isPresent(marking, id) ? [...marking.absentIds, id] : marking.absentIds.filter((one) => one !== id),
  );

export const remarkOf = ({ remarks }: Marking, id: string): Remark =>
  remarks[id] ?? { isLate: false, isExcused: false, remark: '' };

export const remarked = (marking: Marking, id: string, change: Partial<Remark>): Marking => ({
  ...marking,
  remarks: { ...marking.remarks, [id]: { ...remarkOf(marking, id), ...change } },
});

/** Marks made here that the portal doesn't have yet: the marking as they began, and as it is now. */
export interface Marks {
  from: Marking;
  to: Marking;
}

const sameRemark = (one: Remark, other: Remark) =>
  one.isLate === other.isLate && one.isExcused === other.isExcused && one.remark === other.remark;

const idsMarked = (...markings: Marking[]) => [
  ...new Set(markings.flatMap(({ absentIds, remarks }) => [...absentIds, ...Object.keys(remarks)])),
];

/**
 * What the portal holds by now with the marks made here: they change only the students that were marked, or the whole
 * class.
 */
export function withMarks(stored: Marking, marks?: Marks): Marking {
  if (!marks) return stored;
  const { from, to } = marks;
  const ids = idsMarked(stored, from, to);
  const presence = (id: string) => (to.whole || isPresent(from, id) !== isPresent(to, id) ? to : stored);
  const noted = (id: string) => (sameRemark(remarkOf(from, id), remarkOf(to, id)) ? stored : to);
  return {
    whole: to.whole,
    taken: to.whole || from.taken !== to.taken ? to.taken : stored.taken,
    absentIds: ids.filter((id) => !isPresent(presence(id), id)),
    remarks: Object.fromEntries(
      ids.filter((id) => noted(id).remarks[id]).map((id) => [id, remarkOf(noted(id), id)]),
    ),
  };
}

/** The marks that lead from one marking to another; none when both say the same. */
export function marksBetween(from: Marking, to: Marking): Marks | undefined {
  const same =
    !to.whole &&
    from.taken === to.taken &&
    idsMarked(from, to).every(
      (id) => isPresent(from, id) === isPresent(to, id) && sameRemark(remarkOf(from, id), remarkOf(to, id)),
    );
  return same ? undefined : { from, to };
}

const reversed = ({ from, to }: Marks): Marks => ({ from: to, to: from });

/** Marks that were saved one after the other, as one step: of a student marked twice, the later mark counts. */
export const joinedMarks = (first: Marks, next: Marks): Marks => ({
  from: withMarks(withMarks(next.from, reversed(first)), reversed(next)),
  to: withMarks(withMarks(next.to, first), next),
});

/** Whom marks have made present or absent. */
export const idsSwitched = ({ from, to }: Marks): string[] =>
  idsMarked(from, to).filter((id) => isPresent(from, id) !== isPresent(to, id));

/** Of marks that were saved, those in whose place the portal holds again what was there before. */
export function marksUndone({ from, to }: Marks, now: Marking): Marks | undefined {
  const ids = idsMarked(from, to, now);
  const isBack = (id: string) =>
    isPresent(from, id) !== isPresent(to, id) && isPresent(from, id) === isPresent(now, id);
  const isNoteBack = (id: string) =>
    !sameRemark(remarkOf(from, id), remarkOf(to, id)) && sameRemark(remarkOf(from, id), remarkOf(now, id));
  return marksBetween(now, {
    taken: now.taken || to.taken,
    absentIds: ids.filter((id) => !isPresent(isBack(id) ? to : now, id)),
    remarks: Object.fromEntries(ids.map((id) => [id, remarkOf(isNoteBack(id) ? to : now, id)])),
  });
}

/** What marks say of each student, a line for each: "Asha Kulkarni: absent, late". */
export function marksInWords({ from, to }: Marks, students: AttendanceStudent[]): string[] {
  const nameOf = (id: string) => students.find((student) => student.id === id)?.name || `Student ${id}`;
  return idsMarked(from, to).flatMap((id) => {
    const { isLate, isExcused, remark } = remarkOf(to, id);
    const changed = !sameRemark(remarkOf(from, id), remarkOf(to, id));
    const words = [
      isPresent(from, id) !== isPresent(to, id) && (isPresent(to, id) ? 'present' : 'absent'),
      changed &&
        (isLate || isExcused || remark ? [isLate && 'late', isExcused && 'excused', remark] : 'no remark'),
    ].flat();
    const said = words.filter(Boolean).join(', ');
    return said ? [`${nameOf(id)}: ${said}`] : [];
  });
}

/** What marks the whole class at once. Remarks stay, except for `reset`. */
export const bulkMarking = {
  allPresent(marking: Marking, { students, sources: { feesDue } }: Class): Marking {
    const listed = idsOf(students);
    const others = marking.absentIds.filter((id) => !listed.includes(id));
    return takenWhole(marking, [...others, ...listed.filter((id) => feesDue.includes(id))]);
  },
  allAbsent: (marking: Marking, { students }: Class): Marking => takenWhole(marking, idsOf(students)),
  /** Present are exactly those whom the device saw. */
  biometric: (marking: Marking, { students, sources: { biometric } }: Class): Marking =>
    takenWhole(
      marking,
      idsOf(students).filter((id) => !biometric.includes(id)),
    ),
  /** As the portal holds it, where it was taken there: by joining the online class, or saved before. */
  online(marking: Marking, { students }: Class, attendance?: string): Marking {
    if (attendance === undefined || attendance === 'NONE') return marking;
    const absent = absentIn(attendance);
    return takenWhole(
      marking,
      idsOf(students).filter((id) => absent.includes(id)),
    );
  },
  /** As before anything was marked. */
  reset(_: Marking, { students, sources: { feesDue } }: Class): Marking {
    const absentIds = idsOf(students).filter((id) => feesDue.includes(id));
    return { taken: absentIds.length > 0, absentIds, remarks: {}, whole: true };
  },
};

/** Students by typed user names, PRNs or roll numbers, and what was typed but names nobody. */
export function studentsNamed(typed: string, students: AttendanceStudent[]) {
  const entries = typed
    .split(',')
    .map((entry) => entry.trim().toUpperCase())
    .filter(Boolean);
  const namesOf = ({ username, prn, rollno }: AttendanceStudent) =>
    [username, prn, rollno].map((name) => name.toUpperCase());
  return {
    ids: idsOf(students.filter((student) => namesOf(student).some((name) => entries.includes(name)))),
    unknown: entries.filter((entry) => !students.some((student) => namesOf(student).includes(entry))),
  };
}

/** Marks the students with these ids; unpaid fees and a leave go before the teacher's word. */
export function markedByName(
  marking: Marking,
  ids: string[],
  as: 'Present' | 'Absent',
  { students, sources: { feesDue, leaves } }: Class,
): Marking {
  const isAbsent = (id: string) => {
    const named = ids.includes(id);
    const before = !isPresent(marking, id);
    const due = feesDue.includes(id);
    if (as === 'Absent') return (named || before) && (due || leaves[id] !== true);
    return named ? due || leaves[id] === false : before;
  };
  return taken(marking, idsOf(students).filter(isAbsent));
}

type Verdict = (id: string, sources: Sources) => boolean | undefined;

const byFees: Verdict = (id, { feesDue }) => (feesDue.includes(id) ? false : undefined);
const byLeave: Verdict = (id, { leaves }) => leaves[id];
const byDevice: Verdict = (id, { biometric }) => biometric.includes(id) || undefined;
const byCode: Verdict = (id, { scanned }) => scanned.includes(id);

/** Who says in the end whether a student was there: the first that knows, else the teacher's marking. */
const precedence = {
  /** Marked by name. */
  list: [byFees, byLeave],
  /** By the code that the students scan. */
  code: [byDevice, byLeave, byFees, byCode],
} satisfies Record<string, Verdict[]>;

export type MarkedOn = keyof typeof precedence;

export function wasPresent(on: MarkedOn, id: string, sources: Sources, marked = false): boolean {
  const verdicts: Verdict[] = precedence[on];
  for (const verdict of verdicts) {
    const present = verdict(id, sources);
    if (present !== undefined) return present;
  }
  return marked;
}

/** Who was there in the end, of the students for whom the session is. */
const presentOf = (on: MarkedOn, marking: Marking, { students, sources }: Class) =>
  idsOf(students).filter((id) => wasPresent(on, id, sources, isPresent(marking, id)));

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
export function attendanceToSend(on: MarkedOn, marking: Marking, { students, sources }: Class) {
  const listed = idsOf(students);
  const absent = listed.filter((id) => !wasPresent(on, id, sources, isPresent(marking, id)));
  const others = on === 'code' ? [] : marking.absentIds.filter((id) => !listed.includes(id));
  return {
    absentStudent: marking.taken ? [...others, ...absent].join(',') : 'NONE',
    studentAttendanceObject: Object.fromEntries(
      listed.map((id) => [id, absent.includes(id) ? 'Absent' : 'Present']),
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

/** How many were absent in a session, as lists say it. */
export function absentStudents(attendance?: string): string {
  if (attendance === undefined) return 'Absent students';
  return attendance === 'NONE' ? 'Attendance Not Updated' : `Absent students ${absentIn(attendance).length}`;
}
