import type { Reply } from '@/api';
import { parseServerTime } from '@/api';
import { escapeHtml, formatDate, idsIn, isYes, listIn, textIn } from '@/basics';
import { type Answers, type Question, questionKind } from '@/components';
import type { Id } from '@/storage';

export interface PollAnswerOption {
  answerId: Id;
  answerText: string;
  /** Empty when the choice has no picture. */
  answerImage?: string;
}

export interface PollQuestion {
  questionId: Id;
  queType: string;
  queText: string;
  queimage?: string;
  answerObj?: Record<string, PollAnswerOption>;
  /** What the learner has answered: ids joined by commas, or a text. */
  answer?: string;
}

export interface SessionPoll {
  uniqueId: Id;
  pollText: string;
  isPollSubmitted: boolean | string;
  pollStartFromFormatted: string;
  pollValidTillFormatted: string;
  questionAnswerObj?: Record<string, PollQuestion>;
}

export const pollsOf = ({ data }: Reply) => listIn<SessionPoll>(data);

/** A question of a kind that isn't known can't be asked. */
const recordsOf = ({ questionAnswerObj }: SessionPoll) =>
  listIn<PollQuestion>(questionAnswerObj).filter(({ queType }) => questionKind(queType));

const readQuestion = ({ questionId, queType, queText, queimage, answerObj }: PollQuestion): Question => ({
  id: String(questionId),
  kind: questionKind(queType) ?? 'text',
  text: escapeHtml(queText),
  picture: queimage,
  options: listIn<PollAnswerOption>(answerObj).map(({ answerId, answerText, answerImage }) => ({
    id: String(answerId),
    text: escapeHtml(answerText),
    picture: answerImage,
  })),
});

export const questionsOf = (poll: SessionPoll) => recordsOf(poll).map(readQuestion);

export const isSubmitted = ({ isPollSubmitted }: SessionPoll) => isYes(isPollSubmitted);

/** The answers that the portal holds. A typed text may have commas of its own. */
export const givenAnswers = (poll: SessionPoll): Answers =>
  Object.fromEntries(
    recordsOf(poll).map(({ questionId, queType, answer }) => {
      if (!answer) return [questionId, []];
      return [questionId, questionKind(queType) === 'text' ? [textIn(answer)] : idsIn(answer)];
    }),
  );

/** When the poll closes, where that is known. The portal writes the moment in its own zone, and in more than one form. */
export function endOf({ pollValidTillFormatted }: SessionPoll): Date | undefined {
  const written = textIn(pollValidTillFormatted);
  const end = parseServerTime(/\dT/.test(written) ? written : formatDate(written, 'YYYY-MM-DDTHH:mm:ss'));
  return Number.isNaN(end.getTime()) ? undefined : end;
}
