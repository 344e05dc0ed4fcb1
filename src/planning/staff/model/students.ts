import { idsIn, listIn, textIn } from '@/basics';

/** One student of a class; the lists of the portal differ in how they name some of it. */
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

/** A record without an id is nobody who could be marked. */
export const studentsOf = (studentList: unknown): AttendanceStudent[] =>
  listIn<Record<string, unknown> | null>(studentList)
    .map((record) => studentOf(record ?? {}))
    .filter(({ id }) => id);

export const idsOf = (students: AttendanceStudent[]) => students.map(({ id }) => id);

/** Those for whom a session is: "all", or those whose ids are chosen. */
export function studentsChosen(students: AttendanceStudent[], selectedStudents: string): AttendanceStudent[] {
  const chosen = idsIn(selectedStudents);
  return selectedStudents === 'all' ? students : students.filter(({ id }) => chosen.includes(id));
}

/** Who of a class is chosen, as ids. Those chosen before stay, though they aren't on the list any more. */
export const idsChosen = (students: AttendanceStudent[], selectedStudents: string): string[] =>
  selectedStudents === 'all' ? idsOf(students) : idsIn(selectedStudents);

/** As sessions hold the choice: "all", or ids in the order of the class. */
export function chosenText(students: AttendanceStudent[], ids: string[]): string {
  const listed = idsOf(students);
  if (listed.length > 0 && listed.every((id) => ids.includes(id))) return 'all';
  const others = ids.filter((id) => !listed.includes(id));
  return [...listed.filter((id) => ids.includes(id)), ...others].join(',');
}

/** By a part of the name, user name or PRN. */
export function studentsFound(students: AttendanceStudent[], typed: string): AttendanceStudent[] {
  const wanted = typed.toLowerCase();
  return students.filter(({ fullName, username, prn }) =>
    [fullName, username, prn].some((name) => name.toLowerCase().includes(wanted)),
  );
}

/** By typed user names, PRNs or roll numbers, and what was typed but names nobody. */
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
