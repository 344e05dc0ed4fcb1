/*
 * Turns a registration form question into a draft for editing and back into its stored shape. A
 * draft starts from `newDraft` or `draftOf`, `checkDraft` tells what is missing, and `written`
 * converts it. Options are plain strings throughout, whatever the type.
 */
import { optionTexts, type RegistrationFormQuestion } from '../registrationForm';

export type QuestionType = RegistrationFormQuestion['type'];

/** A question while it is being written. */
export interface QuestionDraft
  extends Pick<RegistrationFormQuestion, 'labelText' | 'maxCharacter' | 'mandatory'> {
  type: QuestionType;
  options: string[];
}

export const newDraft = (type: QuestionType): QuestionDraft => ({
  type,
  labelText: '',
  maxCharacter: '',
  mandatory: false,
  options: [''],
});

export function draftOf(question: RegistrationFormQuestion): QuestionDraft {
  const { type, labelText, maxCharacter, mandatory } = question;
  const options = optionTexts(question);
  // Without options there is still one empty line to type in.
  return { type, labelText, maxCharacter, mandatory, options: options.length > 0 ? options : [''] };
}

const isBlank = (text: string) => text.trim() === '';

/**
 * `undefined` stands for no complaint, and spaces alone count as blank. Text fields skip the
 * options, since their drafts carry an empty one too.
 */
export const checkDraft = ({ type, labelText, maxCharacter, options }: QuestionDraft) => ({
  labelText: isBlank(labelText) ? 'Label text cannot be empty.' : undefined,
  maxCharacter:
    type === 'textField' && isBlank(maxCharacter) ? 'Character limit cannot be empty.' : undefined,
  options: type !== 'textField' && options.some(isBlank) ? 'Answer text cannot be empty.' : undefined,
});

/**
 * A drop-down stores bare strings; the other types with options store objects, none of them
 * selected.
 */
function optionData({ type, options }: QuestionDraft) {
  if (type === 'textField') return '';
  return type === 'dropDown' ? options : options.map((text) => ({ text, selected: false }));
}

/** The question as it is stored, in the order in which its members are. */
export const written = (draft: QuestionDraft): RegistrationFormQuestion => ({
  type: draft.type,
  labelText: draft.labelText,
  optionData: optionData(draft),
  maxCharacter: draft.type === 'textField' ? draft.maxCharacter : '',
  mandatory: draft.mandatory,
});
