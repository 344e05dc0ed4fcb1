import { isRightMark } from '@/components';
import type { Account, Id } from '@/storage';
import type { TestQuestion, TestQuestionOption } from '../../../testQuestions';
import type { NewPicture } from '../../newPicture';
import { inCourse } from '../requests';

export type WrittenKind = 'single' | 'multiple' | 'trueFalse';

interface KindOfQuestion {
  title: string;
  /** What an addition calls it, and what the portal stores. */
  sentAs: string;
  stored: string;
}

export const questionKinds: Record<WrittenKind, KindOfQuestion> = {
  single: { title: 'Single Correct', sentAs: 'singleCorrect', stored: 'SINGLE-CHOICE' },
  multiple: { title: 'Multiple Correct', sentAs: 'multipleCorrect', stored: 'MULTIPLE-CHOICE' },
  trueFalse: { title: 'True / False', sentAs: 'trueFalse', stored: 'TRUE-FALSE' },
};

export const kindOf = ({ questionType }: TestQuestion) =>
  (Object.keys(questionKinds) as WrittenKind[]).find((kind) => questionKinds[kind].stored === questionType);

export interface EntryPicture extends Partial<NewPicture> {
  preview: string;
  /** The portal's name for one that it holds. */
  stored?: string;
  /** The one that this new one takes the place of. */
  before?: EntryPicture;
}

export interface OptionEntry {
  /** Tells the options of this form apart. */
  key: string;
  /** Of one that the portal knows. */
  optionId?: string;
  text: string;
  correct: boolean;
  picture?: EntryPicture;
}

/** A question while it is written. */
export interface QuestionEntry {
  text: string;
  picture?: EntryPicture;
  explanation: string;
  explanationPicture?: EntryPicture;
  options: OptionEntry[];
}

const mostOptions = 6;

const option = (key: string, text = '', correct = false): OptionEntry => ({ key, text, correct });

export const emptyEntry = (kind: WrittenKind): QuestionEntry => ({
  text: '',
  explanation: '',
  options: kind === 'trueFalse' ? [option('1', 'True', true), option('2', 'False')] : [option('1', '', true)],
});

const storedPicture = (preview: string, stored: string): EntryPicture | undefined =>
  preview || stored ? { preview, stored } : undefined;

const entryOfOption = (known: TestQuestionOption): OptionEntry => ({
  key: known.ansId,
  optionId: known.ansId,
  text: known.optionText,
  correct: isRightMark(known.optionStatus),
  picture: storedPicture(known.optionImageFile, known.optionImage),
});

export const entryOf = (known: TestQuestion): QuestionEntry => ({
  text: known.questionText,
  picture: storedPicture(known.questionImageFile, known.questionImage),
  explanation: known.explainationText,
  explanationPicture: storedPicture(known.explainationImageFile, known.explainationImage),
  options: known.options.map(entryOfOption),
});

/** Of several right answers each is marked for itself; otherwise the new one takes the mark from the others. */
export const markCorrect = (kind: WrittenKind, options: OptionEntry[], key: string) =>
  options.map((one) => {
    if (kind === 'multiple') return one.key === key ? { ...one, correct: !one.correct } : one;
    return { ...one, correct: one.key === key };
  });

/** The options after a change, or why it can't be made. */
type Changed = { options: OptionEntry[] } | { problem: string };

export function addOption(options: OptionEntry[]): Changed {
  if (options.length >= mostOptions) return { problem: 'Cannot add more than 6 options' };
  const last = Math.max(0, ...options.map(({ key }) => Number(key) || 0));
  return { options: [...options, option(String(last + 1))] };
}

export const removeOption = (options: OptionEntry[], key: string): Changed =>
  options.some((one) => one.key === key && one.correct)
    ? { problem: 'Cannot remove selected option from list.' }
    : { options: options.filter((one) => one.key !== key) };

/** The first thing that is wrong. */
export function problemOf({ text, options }: QuestionEntry) {
  if (!text.trim()) return { text: 'Question field cannot be empty.' };
  if (options.length === 0 || options.some((one) => !one.text.trim()))
    return { options: 'Answer field cannot be empty.' };
  return options.some(({ correct }) => correct)
    ? undefined
    : { options: 'Atleast one answer should be selected.' };
}

/** Without the pictures that were just chosen, which are too large to be kept on the device. */
export function withoutNewPictures({ text, explanation, options }: Partial<QuestionEntry>) {
  const kept = options?.map((one) => ({
    ...one,
    picture: one.picture?.base64 ? one.picture.before : one.picture,
  }));
  return { text, explanation, options: kept };
}

const sentOption = ({ optionId, text, correct, picture }: OptionEntry) => ({
  optionText: text,
  optionAnswerStatus: correct ? 'T' : 'F',
  // A picture that stays is named; without a name it would be taken away.
  optionImage: picture?.base64 ?? picture?.stored ?? '',
  optionImage_extension: picture?.extension ?? '',
  ...(optionId && { optionId }),
});

export interface TestPlace {
  courseId: Id;
  testId: string;
}

/** What is sent for a question. A new one is named by its kind, a known one by its id. */
export const questionPayload = (
  account: Account,
  { courseId, testId }: TestPlace,
  is: { question_type: string } | { question_id: string },
  { text, picture, explanation, explanationPicture, options }: QuestionEntry,
) => ({
  ...inCourse(account, courseId),
  test_id: testId,
  ...is,
  question_text: text,
  question_image: picture?.base64 ?? '',
  questionImage_extension: picture?.extension ?? '',
  explaination_text: explanation,
  explaination_image: explanationPicture?.base64 ?? '',
  questionExplainationImage_extension: explanationPicture?.extension ?? '',
  options_data: options.map(sentOption),
});
