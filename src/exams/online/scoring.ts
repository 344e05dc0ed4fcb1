import { escapeHtml } from '@/basics';
import type { Answers, Question } from '@/components';

/** How an exam counts, beside the marks of its questions. */
export interface Marking {
  /** The exam's negative-marking code. */
  negative: string;
  /** The exam's total; more can't be scored. */
  outOf: number;
  /** How many right answers count among the questions of each mark; without it all do. */
  counted?: Record<number, number>;
}

/** What a wrong answer costs, as a share of the question's marks. */
export const negativeMarking: Record<string, { label: string; percent: number }> = {
  '0': { label: 'NA', percent: 0 },
  '1': { label: '25%', percent: 25 },
  '2': { label: '33%', percent: 33 },
  '3': { label: '50%', percent: 50 },
};

/** One answer as the portal takes it and gives it back: correct ("c"), or wrong or missing ("i"). */
export interface Performance {
  q: string;
  a: string[];
  s: 'c' | 'i';
}

const plain = (text: string) => text.trim().toLowerCase();

function isRight({ kind, options }: Question, given: string[]) {
  if (kind === 'word') return plain(escapeHtml(given[0] ?? '')) === plain(options[0]?.text ?? '');
  const right = options.filter(({ correct }) => correct).map(({ id }) => id);
  if (kind === 'one') return right.some((id) => given.includes(id));
  return right.length === given.length && right.every((id) => given.includes(id));
}

/** Works out a score in hundredths, so that halves and thirds add up. */
export function evaluate(questions: Question[], answers: Answers, { negative, outOf, counted }: Marking) {
  const left = { ...counted };
  const { percent = 0 } = negativeMarking[negative] ?? {};
  let total = 0;
  const performance = questions.map((question): Performance => {
    const { id, kind, marks = 0 } = question;
    const given = answers[id] ?? [];
    const entry = { q: id, a: kind === 'word' ? [given[0] ?? ''] : given };
    const worth = Math.round(marks * 100);
    if (given.join('') === '') return { ...entry, s: 'i' };
    if (!isRight(question, given)) {
      total -= Math.round((worth * percent) / 100);
      return { ...entry, s: 'i' };
    }
    const places = left[marks] ?? 0;
    if (!counted || places > 0) total += worth;
    left[marks] = places - 1;
    return { ...entry, s: 'c' };
  });
  const score = total / 100;
  return { performance, score: score > outOf ? outOf : score };
}
