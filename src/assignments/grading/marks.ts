import { storedJson } from '@/basics';
import type { PaperQuestion } from '../paper';
import type { Performance } from './requests';

/** By question, as typed; empty where none are given. */
export type MarksPerQuestion = Record<string, string>;

const hundredths = (text: string) => Math.round(Number(text) * 100);
const sumOf = (marks: MarksPerQuestion) =>
  Object.values(marks).reduce((sum, one) => sum + hundredths(one), 0) / 100;

/** "7.50" gives "7.5". */
export const plainNumber = (value: unknown): string =>
  value === undefined || value === null || value === '' || Number.isNaN(Number(value))
    ? ''
    : String(Number(value));

/** The marks that are stored, of every question of the paper. */
export function storedMarks(evaluation: unknown, questions: PaperQuestion[]): MarksPerQuestion {
  const read = storedJson(evaluation);
  // "graded" alone says that it was graded as a whole.
  const stored = (typeof read === 'object' ? read : {}) as Record<string, { marks?: unknown } | undefined>;
  return Object.fromEntries(
    questions.map(({ id }) => {
      const marks = stored[id]?.marks;
      // Nothing was given automatically; a teacher's 0 is a text.
      return [id, marks === 0 ? '' : plainNumber(marks)];
    }),
  );
}

/** The total that is stored; where none is, marks given automatically still count. */
export function totalOf(stored: unknown, marks: MarksPerQuestion): string {
  const total = plainNumber(stored);
  return total === '' || total === '0' ? plainNumber(sumOf(marks) || total) : total;
}

/** The total moves by what is typed, so that marks given as a whole stay in it. */
export const movedTotal = (total: string, stored: MarksPerQuestion, typed: MarksPerQuestion) =>
  Object.entries(typed).reduce(
    (sum, [id, text]) => String((hundredths(sum) - hundredths(stored[id] ?? '') + hundredths(text)) / 100),
    total,
  );

type Given = Pick<Performance, 'marks' | 'instructor_review' | 'evaluation'>;

/** Whether both hold the same marks and comment, however the portal writes them. */
export function isSameGrade(one: Given, other: Given, questions: PaperQuestion[]) {
  const [given, wanted] = [one, other].map(({ marks, instructor_review, evaluation }) => {
    const numbers = [marks, ...Object.values(storedMarks(evaluation, questions))];
    return JSON.stringify([
      String(instructor_review ?? '').trim(),
      ...numbers.map((each) => Number(each) || 0),
    ]);
  });
  return given === wanted;
}

/** Why what was typed can't be taken. */
export function marksProblem(text: string, most: unknown, ofQuestion: boolean): string | undefined {
  if (text === '') return undefined;
  if (!/^(\d+\.?\d*|\.\d+)$/.test(text)) return 'Only numbers are allowed.';
  if (Number(text) <= (Number(most) || 0)) return undefined;
  return ofQuestion
    ? 'Entered marks is exceeding than the marks of the question.'
    : `Entered marks is exceeding than the total score of ${Number(most) || 0}`;
}
