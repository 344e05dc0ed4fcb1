import type { Reply } from '@/api';
import { parseServerTime } from '@/api';
import { escapeHtml } from '@/basics';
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

export const pollsOf = ({ data }: Reply): SessionPoll[] => Object.values(data ?? {});

/** A question of a kind that isn't known can't be asked. */
const recordsOf = ({ questionAnswerObj }: SessionPoll) =>
  Object.values(questionAnswerObj ?? {}).filter(({ queType }) => questionKind(queType));

const readQuestion = ({ questionId, queType, queText, queimage, answerObj }: PollQuestion): Question => ({
  id: String(questionId),
  kind: questionKind(queType) ?? 'text',
  text: escapeHtml(queText),
  picture: queimage,
  options: Object.values(answerObj ?? {}).map(({ answerId, answerText, answerImage }) => ({
    id: String(answerId),
    text: escapeHtml(answerText),
    picture: answerImage,
  })),
});

export const questionsOf = (poll: SessionPoll) => recordsOf(poll).map(readQuestion);

export const isSubmitted = ({ isPollSubmitted }: SessionPoll) => String(isPollSubmitted) === 'true';

/** The answers that the portal holds. A typed text may have commas of its own. */
export const givenAnswers = (poll: SessionPoll): Answers =>
  Object.fromEntries(
    recordsOf(poll).map(({ questionId, queType, answer }) => {
      if (!answer) return [questionId, []];
      return [questionId, questionKind(queType) === 'text' ? [answer] : answer.split(',')];
    }),
  );

/** When the poll closes. The portal writes the moment in its own zone. */
export const endOf = ({ pollValidTillFormatted }: SessionPoll) =>
  parseServerTime(pollValidTillFormatted.replace(' ', 'T'));
