import { type AskedAnswer, recordIn } from '@/components';
import { fieldsOf, isRecord } from './answers';
import type { FormQuestion, RecordKind } from './records';

const mail = /^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$/;
const mobile = /^[6789]\d{9}$/;
const isPincode = (text: string) => text.length >= 6 && !Number.isNaN(Number(text));

const isEmpty = (answer: AskedAnswer) =>
  (typeof answer === 'string' ? answer.trim() : answer).length === 0 ||
  (typeof answer === 'string' && answer.startsWith('{') && !Object.keys(recordIn(answer)).length);

/** What the learner can't fill in because the institute does isn't missed. */
const isExcused = ({ kind, editable, detail }: FormQuestion) =>
  !editable && (kind === 'several' || detail.includes('d'));

const choices: FormQuestion['kind'][] = ['choice', 'radio', 'several'];

/** Which fields of an address or of bank details are missing or wrong. */
export const wrongFields = (kind: RecordKind, answer: unknown): [name: string, text: string][] =>
  Object.entries(fieldsOf(kind, answer)).filter(
    ([name, text]) => !text.trim() || (/^pincode$/i.test(name) && !isPincode(text)),
  );

/** What is wrong with the answer to a question, in the words that the learner reads. */
export function problemOf(question: FormQuestion, answer: AskedAnswer = ''): string | undefined {
  const { kind, label, required, options } = question;
  if (!required || isExcused(question)) return undefined;
  if (isRecord(kind)) {
    const [wrong] = wrongFields(kind, answer);
    if (!wrong) return undefined;
    return wrong[1].trim() ? `Please enter valid ${label}- Pincode` : `${label} is mandatory`;
  }
  // A mark that isn't offered any more can't be seen.
  const isGone = kind === 'radio' && !options.some(({ id }) => id === answer);
  if (isEmpty(answer) || isGone) return `${label} is ${choices.includes(kind) ? 'required.' : 'mandatory'}`;
  const form = kind === 'phone' ? mobile : kind === 'email' ? mail : undefined;
  return form && !form.test(String(answer)) ? `${label} having invalid data` : undefined;
}
