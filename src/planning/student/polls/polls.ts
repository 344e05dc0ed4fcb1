import type { Reply } from '@/api';
import { parseServerTime } from '@/api';
import type { Tone } from '@/components';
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

/** By question: the ids of the choices, or one text. A question that was never touched isn't there. */
export type Answers = Record<string, string[]>;

export type QuestionKind = 'single' | 'multiple' | 'text';

const kinds: Record<string, QuestionKind> = {
  'SINGLE-CHOICE': 'single',
  singleChoice: 'single',
  'MULTIPLE-CHOICE': 'multiple',
  multipleChoice: 'multiple',
  DESCRIPTIVE: 'text',
  descriptive: 'text',
};

export const kindOf = ({ queType }: PollQuestion): QuestionKind | undefined => kinds[queType];

export const pollsOf = ({ data }: Reply): SessionPoll[] => Object.values(data ?? {});

/** A question of another kind can't be asked here. */
export const questionsOf = ({ questionAnswerObj }: SessionPoll) =>
  Object.values(questionAnswerObj ?? {}).filter(kindOf);

export const isSubmitted = ({ isPollSubmitted }: SessionPoll) => String(isPollSubmitted) === 'true';

/** The answers that the portal holds. A typed text may have commas of its own. */
export const givenAnswers = (poll: SessionPoll): Answers =>
  Object.fromEntries(
    questionsOf(poll).map((question) => {
      const { questionId, answer } = question;
      if (!answer) return [questionId, []];
      return [questionId, kindOf(question) === 'text' ? [answer] : answer.split(',')];
    }),
  );

/** Ticks a choice, or takes the tick off. */
export const toggled = (ids: string[], id: string) =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

/** Milliseconds until the poll closes. The portal writes the moment in its own zone. */
export const timeLeft = ({ pollValidTillFormatted }: SessionPoll, now: Date) =>
  parseServerTime(pollValidTillFormatted.replace(' ', 'T')).getTime() - now.getTime();

const minute = 60_000;

/** What is said about the time left, red in the last minute. */
export function validity(left: number): { text: string; tone: Tone } {
  if (left <= 0) return { text: 'Validity Expired', tone: 'red' };
  const seconds = Math.floor(left / 1000);
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60];
  const clock = parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');
  return {
    text: `Validity - ${clock}`,
    tone: left < minute ? 'red' : left < 5 * minute ? 'amber' : 'green',
  };
}
