import type { Reply } from '@/api';
import { listIn, storedJson } from '@/basics';
import type { Asked, AskedAnswers } from '@/components';
import type { Account } from '@/storage';
import { lmsLoad } from './requests';

interface TickOption {
  text: string;
  selected: boolean;
}

/** A question that learners of other institutes answer when they enrol, as it is stored: the order of its members too. */
export interface RegistrationFormQuestion {
  type: 'textField' | 'dropDown' | 'checkbox' | 'radio';
  labelText: string;
  /** The texts of a drop-down's options; those to tick; or the answer to a text field. */
  optionData: string | string[] | TickOption[];
  /** Digits, for a text field. */
  maxCharacter: string;
  mandatory: boolean;
  dropDownSelection?: string;
}

const readQuestion = (stored: Reply): RegistrationFormQuestion => ({
  ...stored,
  type: stored.type ?? 'textField',
  labelText: stored.labelText ?? '',
  optionData: stored.optionData ?? '',
  maxCharacter: String(stored.maxCharacter ?? ''),
  mandatory: !!stored.mandatory,
});

/** A text that is no form is refused, so that it is never written over as if it were empty. */
export function readForm(json?: unknown): RegistrationFormQuestion[] {
  const stored = json ? storedJson(json) : [];
  const questions = listIn<Reply>(stored);
  const isForm = typeof stored === 'object' && questions.every((one) => typeof one === 'object' && one);
  if (!isForm) throw new Error('This is no registration form.');
  return questions.map(readQuestion);
}

export const registrationForm = 'lms_getCustomizedRegistrationFormDetails';

export const getRegistrationForm = (account: Account, courseId: string) =>
  lmsLoad(
    account,
    registrationForm,
    { institute_id: account.instituteId, course_id: courseId },
    ({ customFormJson }) => readForm(customFormJson),
  );

export const optionTexts = ({ optionData }: RegistrationFormQuestion): string[] =>
  listIn<string | TickOption>(optionData).map((option) =>
    typeof option === 'string' ? option : (option?.text ?? ''),
  );

const kinds = { textField: 'text', dropDown: 'choice', checkbox: 'several', radio: 'radio' } as const;

/** A question as `AskedField` draws it. Questions and options are known by their places: two may read alike. */
export const askedOf = (question: RegistrationFormQuestion, at: number): Asked => ({
  id: String(at),
  kind: kinds[question.type] ?? 'text',
  label: question.labelText,
  required: question.mandatory,
  maxLength: question.maxCharacter === '' ? undefined : Number(question.maxCharacter),
  options: optionTexts(question).map((label, place) => ({ label, value: String(place) })),
});

/** The form with the answers written into it; a question that was left alone stays as it was read. */
export const answeredForm = (form: RegistrationFormQuestion[], answers: AskedAnswers) =>
  form.map((question, at): RegistrationFormQuestion => {
    const answer = answers[at];
    if (answer === undefined) return question;
    if (question.type === 'textField') return { ...question, optionData: String(answer) };
    if (question.type === 'dropDown')
      return answer === ''
        ? question
        : { ...question, dropDownSelection: optionTexts(question)[Number(answer)] };
    const chosen = [answer].flat().map(String);
    return {
      ...question,
      optionData: optionTexts(question).map((text, place) => ({
        text,
        selected: chosen.includes(String(place)),
      })),
    };
  });
