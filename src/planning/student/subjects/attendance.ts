import type { LearnerSubject } from './subjects';

/** Counts come as texts too; one that isn't there adds nothing. */
const count = (value: unknown) => Number.parseInt(String(value), 10) || 0;

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** Two decimals, as in "62.50"; none of nothing is "0". */
export const percent = (part: number, whole: number) => (whole > 0 ? ((part / whole) * 100).toFixed(2) : '0');

/** The learner's attendance in one subject, out of the lectures in which it was taken. */
export function attendanceIn(subject: LearnerSubject) {
  const present = count(subject.presentSession);
  const updated = present + count(subject.absentSession);
  return { present, updated, percent: percent(present, updated) };
}

/**
 * The semester in figures: the totals are of all lectures, the average is of the subjects' own percentages.
 * A subject without any attendance taken doesn't count towards it.
 */
export function semesterAttendance(subjects: LearnerSubject[]) {
  const total = (name: keyof LearnerSubject) => sum(subjects.map((subject) => count(subject[name])));
  const counted = subjects.filter(
    (subject) =>
      count(subject.presentSession) > 0 || count(subject.TotalSession) > count(subject.notUpdatedSession),
  );
  const percents = counted.map((subject) => Number(attendanceIn(subject).percent));
  return {
    total: total('TotalSession'),
    present: total('presentSession'),
    absent: total('absentSession'),
    notUpdated: total('notUpdatedSession'),
    average: counted.length > 0 ? (sum(percents) / counted.length).toFixed(2) : '0',
  };
}
