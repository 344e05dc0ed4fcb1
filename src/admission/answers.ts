import { fileAddress, formatDate, isSameData, textIn } from '@/basics';
import { type AskedAnswer, recordIn, type ShownFile, ticksIn } from '@/components';
import type { ApplicationForm, FormPage, FormQuestion, RecordKind, Upload } from './records';

/** What is filled in, as the fields take it: by `nameOf` a question, and what `courses.ts` adds. */
export type Values = Record<string, AskedAnswer>;

/** Never a number: those would come first, whatever their place in the form. */
export const nameOf = ({ key }: Pick<FormQuestion, 'key'>) => `answer ${key}`;

const recordFields: Record<RecordKind, string[]> = {
  address: ['address', 'landmark', 'country', 'state', 'district', 'taluka', 'city', 'pincode'],
  bank: [
    'accountHolderName',
    'accountNumber',
    'bankName',
    'branchAddress',
    'branchCode',
    'ifscCode',
    'micrCode',
  ],
  place: ['country', 'state', 'city'],
};

export const isRecord = (kind: FormQuestion['kind']): kind is RecordKind => kind in recordFields;

/** The fields of an address, of bank details or of a place, in the order in which they were stored. */
export function fieldsOf(kind: RecordKind, answer: unknown): Record<string, string> {
  const stored = Object.entries(recordIn(answer)).map(([name, text]) => [name, textIn(text)]);
  return Object.fromEntries(stored.length > 0 ? stored : recordFields[kind].map((name) => [name, '']));
}

const momentForm = 'DD MMM, YYYY | hh:mm:ss A';
const isNone = (answer: unknown) => answer === undefined || answer === null || answer === '';

/** The id of the option that a stored text stands for; a text that is none of them stays. */
const chosenIn = ({ options }: FormQuestion, stored: string) =>
  [
    options.find((option) => textIn(option.stored) === stored),
    options.find(({ id }) => id === stored),
    options.find(({ label }) => label === stored),
  ].find(Boolean)?.id ?? stored;

const storedFor = ({ options }: FormQuestion, chosen: string) =>
  options.find(({ id }) => id === chosen)?.stored ?? chosen;

/** A stored answer as its field takes it. */
export function readAnswer(question: FormQuestion, stored: unknown, filesAt = ''): AskedAnswer {
  const { kind } = question;
  if (isNone(stored)) return kind === 'several' || kind === 'file' ? [] : '';
  switch (kind) {
    case 'several':
      return ticksIn(
        stored,
        question.options.map(({ label }) => label),
      ).map((one) => chosenIn(question, one));
    case 'choice':
    case 'radio':
      return chosenIn(question, textIn(stored));
    case 'moment':
      return formatDate(textIn(stored).replace('|', ''), 'YYYY-MM-DD HH:mm');
    case 'file': {
      const name = textIn(stored);
      return name ? [{ name, uri: fileAddress(filesAt, name) }] : [];
    }
    default:
      return typeof stored === 'object' ? JSON.stringify(stored) : textIn(stored);
  }
}

/** The same the other way. */
export function writeAnswer(question: FormQuestion, answer: AskedAnswer): unknown {
  switch (question.kind) {
    case 'several':
      return (answer as string[]).map((one) => storedFor(question, one));
    case 'choice':
    case 'radio':
      return storedFor(question, answer as string);
    case 'moment':
      return formatDate(answer, momentForm);
    case 'file': {
      const [file] = answer as (ShownFile | Upload)[];
      return file ? ('sentAs' in file ? file.sentAs : file.name) : '';
    }
    case 'grid':
    case 'place':
      return answer ? recordIn(answer) : '';
    default:
      return answer;
  }
}

/** What a question opens with: the stored answer, else what the portal knows of the learner, until that is emptied. */
function startOf(question: FormQuestion, form: ApplicationForm): AskedAnswer {
  const { answers, details, emptied, filesAt, uploads } = form;
  const { kind, type, detail } = question;
  const stored = answers[question.key];
  const upload = uploads.find(({ sentAs }) => sentAs === stored);
  if (kind === 'file' && upload) return [upload];
  const known = /[dc]/.test(detail) && !emptied.includes(question.key) ? details[detail] : undefined;
  if (isNone(stored) && !isNone(known)) {
    const mustBeOffered = type === 'dropdown' || type === 'radio';
    if (!mustBeOffered || question.options.some(({ id }) => id === textIn(known))) {
      return readAnswer(question, known, filesAt);
    }
  }
  if (isNone(stored) && (kind === 'address' || kind === 'bank')) return JSON.stringify(fieldsOf(kind, ''));
  return readAnswer(question, stored, filesAt);
}

const allQuestions = ({ pages }: ApplicationForm) =>
  pages.flatMap(({ questions }) => Object.values(questions));

export const startValues = (form: ApplicationForm): Values =>
  Object.fromEntries(allQuestions(form).map((question) => [nameOf(question), startOf(question, form)]));

/** The keys of the questions that have no answer. */
export const emptyIn = (form: ApplicationForm, values: Values): string[] =>
  allQuestions(form)
    .filter((question) => !values[nameOf(question)]?.length)
    .map(({ key }) => key);

/** An address is no mixture of two: `whole` of `useForm`. */
export const wholeAnswers = (form: ApplicationForm) =>
  Object.fromEntries(
    allQuestions(form)
      .filter(({ kind }) => isRecord(kind))
      .map((question) => [nameOf(question), (answer: AskedAnswer) => answer]),
  );

/** A page's questions in their order, with those that the chosen options bring in and without those they take out. */
export function questionsOn(form: ApplicationForm, page: FormPage, values: Values): FormQuestion[] {
  const find = (id: string) =>
    page.questions[id] ?? form.pages.map(({ questions }) => questions[id]).find(Boolean);
  const answerTo = (question?: FormQuestion) => question && textIn(values[nameOf(question)]);
  /** An answer that is none of the options any more takes nothing out. */
  const isChosen = (question?: FormQuestion) =>
    question?.options.some(({ id }) => id === answerTo(question)) ?? false;

  // All that hangs on an answered question, however far down: it shows only where it is brought in.
  const hanging = new Set<string>();
  const collect = (id: string) => {
    for (const next of Object.values(find(id)?.brings ?? {})) {
      if (hanging.has(next)) continue;
      hanging.add(next);
      collect(next);
    }
  };
  for (const id of page.sequence) if (isChosen(find(id))) collect(id);

  const shown = new Map<string, FormQuestion>();
  const add = (id?: string) => {
    const question = id && find(id);
    if (!question || shown.has(id)) return;
    shown.set(id, question);
    add(question.brings[answerTo(question) ?? '']);
  };
  for (const id of page.sequence) if (!hanging.has(id)) add(id);
  return [...shown.values()];
}

/**
 * All answers as they are saved: what nobody has touched goes back as it came. Those to questions that another answer
 * has taken out are kept, in case it changes again, but not submitted.
 */
export function answersToSend(
  form: ApplicationForm,
  values: Values,
  status: 'Save' | 'Submit' = 'Save',
): Record<string, unknown> {
  const shown = new Set(form.pages.flatMap((page) => questionsOn(form, page, values)).map(({ id }) => id));
  const broughtIn = new Set(allQuestions(form).flatMap(({ brings }) => Object.values(brings)));
  const answers = { ...form.answers };
  for (const question of allQuestions(form)) {
    const isTakenOut = broughtIn.has(question.id) && !shown.has(question.id);
    if (status === 'Submit' && isTakenOut) {
      if (!isNone(answers[question.key])) answers[question.key] = '';
      continue;
    }
    const answer = values[nameOf(question)] ?? '';
    const isFilledIn = shown.has(question.id) || !isSameData(answer, startOf(question, form));
    if (isFilledIn && !isSameData(answer, readAnswer(question, answers[question.key], form.filesAt))) {
      answers[question.key] = writeAnswer(question, answer);
    }
  }
  const isEmpty = Object.keys(answers).length === 0;
  return isEmpty ? Object.fromEntries((form.pages[0]?.sequence ?? []).map((id) => [id, ''])) : answers;
}

const isUpload = (file: unknown): file is Upload =>
  typeof file === 'object' && file !== null && 'sentAs' in file;

/** The picked files that the answers name. */
export const uploadsIn = (values: Values): Upload[] =>
  Object.values(values).flatMap((answer) =>
    Array.isArray(answer) ? (answer as unknown[]).filter(isUpload) : [],
  );
