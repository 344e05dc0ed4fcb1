import { isYes, textIn } from '@/basics';
import {
  type Asked,
  type AskedAnswer,
  type AskedAnswers,
  type AskedKind,
  pickedOf,
  type ShownFile,
} from '@/components';
import type { OpeningQuestion } from '../records';
import type { FilePart } from '../useUpload';

const kinds: Record<string, AskedKind> = {
  'Multi-line': 'lines',
  Checkbox: 'tick',
  Date: 'date',
  time: 'time',
  Attachment: 'file',
};

/** By its words: by its place a question would take over the answer of another when one comes in between. */
const idOf = ({ type, label }: OpeningQuestion, before: readonly OpeningQuestion[]) =>
  [type, before.filter((one) => one.type === type && one.label === label).length, label].join(' ');

/** The questions of an opening, as fields. */
export const askedIn = (questions: readonly OpeningQuestion[]): Asked[] =>
  questions.map((question, at) => ({
    id: idOf(question, questions.slice(0, at)),
    kind: kinds[question.type] ?? 'text',
    label: textIn(question.label),
    required: isYes(question.requeried),
    maxLength: Math.floor(Number(question.maxLength)) || undefined,
  }));

const isEmpty = (answer: AskedAnswer | undefined) => !answer || answer.length === 0;

/** A single tick is an answer either way. */
export const missingIn = (asked: readonly Asked[], answers: AskedAnswers) =>
  Object.fromEntries(
    asked.map(({ id, kind, required }) => [
      id,
      required && kind !== 'tick' && isEmpty(answers[id]) ? 'please fill required fields' : undefined,
    ]),
  );

/** The questions with their answers, and the files under the ids by which the answers name them. */
export function applicationOf(questions: readonly OpeningQuestion[], answers: AskedAnswers, now: number) {
  const files: FilePart[] = [];
  const ids: string[] = [];
  const answered = askedIn(questions).map(({ id, kind }, at) => {
    const question = questions[at] as OpeningQuestion;
    const answer = answers[id];
    if (kind === 'tick') return { ...question, value: answer === 'true' };
    if (kind === 'time') return { ...question, value: answer ? `${answer}:00` : '' };
    if (kind !== 'file') return { ...question, value: answer ?? '' };
    const [file] = pickedOf((answer ?? []) as ShownFile[]);
    if (!file) return { ...question, value: '' };
    const componentId = String(question.component_id ?? now + at);
    ids.push(componentId);
    files.push({ field: `${componentId}[]`, file });
    return { ...question, component_id: componentId, value: file };
  });
  return { answered, ids, files };
}
