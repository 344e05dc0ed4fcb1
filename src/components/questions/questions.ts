import { textIn } from '@/basics';

/**
 * One of several options, any number of them, one word, or an answer in sentences. A new kind also needs its name in
 * `kinds`, its field in `QuestionView` (else the right answer is offered as an option), and what judges it in each
 * feature, such as `scoring.ts` and `review.ts` of exams.
 */
export type QuestionKind = 'one' | 'several' | 'word' | 'text';

export interface QuestionOption {
  id: string;
  /** HTML from the portal, like the question's text: readers put plain texts through `escapeHtml`. */
  text: string;
  picture?: string;
  correct?: boolean;
}

export interface Question {
  id: string;
  kind: QuestionKind;
  /** The kind as the user reads it, such as "SINGLE-CHOICE". */
  kindLabel?: string;
  text: string;
  picture?: string;
  marks?: number;
  /** Read with the solution. */
  explanation?: string;
  explanationPicture?: string;
  /** In the order in which they show; of a question for one word, the words that are right. */
  options: QuestionOption[];
}

/** By question: the ids of the chosen options, or the one text that was typed. */
export type Answers = Record<string, string[]>;

/** The portal marks the options that are right with a "T". */
export const isRightMark = (mark: unknown) => textIn(mark).toUpperCase() === 'T';

const kinds: Record<string, QuestionKind> = {
  SINGLECHOICE: 'one',
  SINGLECORRECT: 'one',
  TRUEFALSE: 'one',
  MULTIPLECHOICE: 'several',
  MULTIPLECORRECT: 'several',
  ONEWORD: 'word',
  DESCRIPTIVE: 'text',
};

/**
 * Reads the portal's names, such as "SINGLE-CHOICE" and "singleChoice". Where it sends none, the options tell:
 * `right` says of each whether it is.
 */
export function questionKind(named?: unknown, right: boolean[] = []): QuestionKind | undefined {
  const name = textIn(named)
    .replace(/[^a-z]/gi, '')
    .toUpperCase();
  if (name) return Object.hasOwn(kinds, name) ? kinds[name] : undefined;
  if (right.length < 2) return right.length ? 'word' : undefined;
  return right.filter(Boolean).length > 1 ? 'several' : 'one';
}

export const isAnswered = ({ id }: Question, answers: Answers) =>
  (answers[id] ?? []).some((given) => given !== '');

/** Ticks an option, or takes the tick off. */
export const toggled = (ids: string[], id: string) =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];
