import type { Reply } from '@/api';
import { escapeHtml, idsIn, isYes, listIn, storedJson, textIn } from '@/basics';
import { type Answers, isRightMark, type Question, type QuestionOption, questionKind } from '@/components';
import type { Id } from '@/storage';
import type { Progress } from './copies';
import type { Marking, Performance } from './scoring';

interface QuestionRecord {
  /** Only where the questions come as a list. */
  Uniqueid?: Id;
  question?: { qType?: string; qText?: unknown; qImage?: string };
  marks: Id;
  /** "1": the options come in a new order each time. */
  shuffle_answers?: Id;
  answers?: unknown;
}

/** The questions of one learner's exam, and what an earlier sitting has left. */
export interface Paper {
  questions: Question[];
  counted?: Marking['counted'];
  saved: Partial<Progress>;
}

/** "12:5" are 12 minutes and 5 seconds. */
export function readRemaining(text = ''): number | undefined {
  const [, minutes, seconds] = /^(\d+):(\d+)$/.exec(text.trim()) ?? [];
  return minutes === undefined ? undefined : Number(minutes) * 60 + Number(seconds);
}

export const writeRemaining = (left: number) => `${Math.floor(left / 60)}:${left % 60}`;

export const answersOf = (performance: Pick<Performance, 'q' | 'a'>[]): Answers =>
  Object.fromEntries(
    performance.map(({ q, a }) => [String(q), a.map(String).filter((given) => given !== '')]),
  );

/** Mixes so that nothing stays in its place. */
export function shuffled<T>(list: T[], random = Math.random): T[] {
  const mixed = [...list];
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = Math.floor(random() * last);
    [mixed[last], mixed[other]] = [mixed[other] as T, mixed[last] as T];
  }
  return mixed;
}

interface AnswerRecord {
  aUID: Id;
  aText?: unknown;
  aImage?: string;
  aStatus?: string;
}

function readQuestion(id: string, record: QuestionRecord): Question {
  const { question = {}, marks, shuffle_answers } = record;
  const { qType, qText, qImage } = question;
  const answers = listIn<AnswerRecord>(record.answers);
  const isRight = answers.map(({ aStatus }) => isRightMark(aStatus));
  const kind = questionKind(qType, isRight);
  const options = answers.map(
    ({ aUID, aText, aImage }, at): QuestionOption => ({
      id: String(aUID),
      // The one word is compared, not drawn, and comes as it is typed.
      text: kind === 'word' ? escapeHtml(aText) : textIn(aText),
      picture: qType === 'TRUE-FALSE' ? undefined : aImage,
      correct: isRight[at],
    }),
  );
  return {
    id,
    // Nothing can be answered where the kind isn't known.
    kind: kind ?? 'one',
    kindLabel: qType,
    text: textIn(qText),
    picture: qImage,
    marks: Number(marks) || undefined,
    options: !kind ? [] : String(shuffle_answers) === '1' ? shuffled(options) : options,
  };
}

interface CountedMark {
  displayQuestions?: Id;
  compulsoryQuestions?: Id;
}

const whole = (value: unknown) => Number.parseInt(String(value), 10);

function countedOf({ configurationFlag, configuration }: Reply) {
  if (configurationFlag !== 'enable') return undefined;
  return Object.entries<CountedMark>(configuration ?? {});
}

/** The ids of the questions that this learner gets, in order. */
function idsOf(reply: Reply, all: Map<string, QuestionRecord>, displayQuestionNumber: unknown) {
  const order = idsIn(reply.shuffleQid);
  if (order.length === 0) return [...all.keys()];
  const configured = countedOf(reply)?.reduce(
    (sum, [, mark]) => sum + (whole(mark.displayQuestions) || 0),
    0,
  );
  const count = configured ?? whole(displayQuestionNumber);
  return order.slice(0, Number.isNaN(count) ? undefined : count);
}

/**
 * Whatever can be read of it counts: what is missing here would soon be saved as not answered. Nothing where nothing is
 * saved, or nothing of it can be read.
 */
function readSelection(saved: unknown): Answers | undefined {
  const entries = listIn<{ q: Id; a?: Id | Id[] }>(storedJson(saved));
  if (entries.length === 0) return undefined;
  return answersOf(entries.map(({ q, a }) => ({ q: String(q), a: [a ?? []].flat().map(String) })));
}

export function readPaper(reply: Reply, displayQuestionNumber: unknown): Paper {
  const records = new Map(
    Object.entries<QuestionRecord>(reply.data ?? {}).map(([key, record]) => [
      String(record.Uniqueid ?? key),
      record,
    ]),
  );
  const counted = countedOf(reply)?.map(([marks, { compulsoryQuestions }]) => [
    Number(marks),
    Number(compulsoryQuestions) || 0,
  ]);
  return {
    questions: idsOf(reply, records, displayQuestionNumber).flatMap((id) => {
      const record = records.get(id);
      return record ? [readQuestion(id, record)] : [];
    }),
    counted: counted && Object.fromEntries(counted),
    saved: {
      answers: readSelection(reply.userSelection),
      left: isYes(reply.isAutoSaved) ? readRemaining(reply.remainingTime) : undefined,
    },
  };
}
