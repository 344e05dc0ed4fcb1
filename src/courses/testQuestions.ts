import type { Reply } from '@/api';
import { escapeHtml } from '@/basics';
import { isRightMark, type Question, questionKind } from '@/components';
import { records, texts } from './records';

const readOption = ([ansId, record]: [string, Reply]) => ({
  ansId,
  /** `optionStatus` is "T" for a right answer. `optionImage` is the portal's name of the picture, not its address. */
  ...texts(record, 'optionText', 'optionStatus', 'optionImage', 'optionImageFile'),
});

/** The questions of a test, in order, as the portal stores them. */
export const readQuestions = (details: Reply | undefined) =>
  records(details).map(([queId, record]) => ({
    queId,
    /** "SINGLE-CHOICE", "MULTIPLE-CHOICE" or "TRUE-FALSE". */
    ...texts(record, 'questionType', 'questionText', 'questionImage', 'questionImageFile'),
    ...texts(record, 'explainationText', 'explainationImage', 'explainationImageFile'),
    options: records(record.optionsData).map(readOption),
  }));

export type TestQuestion = ReturnType<typeof readQuestions>[number];
export type TestQuestionOption = TestQuestion['options'][number];

/** A question as `QuestionView` shows it. One of a kind that isn't known has nothing to choose. */
export function toQuestion(stored: TestQuestion): Question {
  const kind = questionKind(stored.questionType);
  return {
    id: stored.queId,
    kind: kind ?? 'one',
    kindLabel: stored.questionType.replace('CHOICE', 'CORRECT'),
    text: escapeHtml(stored.questionText),
    picture: stored.questionImageFile,
    explanation: escapeHtml(stored.explainationText),
    explanationPicture: stored.explainationImageFile,
    options: (kind ? stored.options : []).map(({ ansId, optionText, optionStatus, optionImageFile }) => ({
      id: ansId,
      text: escapeHtml(optionText),
      picture: optionImageFile,
      correct: isRightMark(optionStatus),
    })),
  };
}

/** The answers that are right. */
export const solutionOf = ({ options }: TestQuestion) =>
  options.filter(({ optionStatus }) => isRightMark(optionStatus)).map(({ ansId }) => ansId);
