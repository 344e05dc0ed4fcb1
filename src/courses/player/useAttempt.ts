import { useEffect, useSyncExternalStore } from 'react';
import { type ApiCallResult, ask, inTime, Problem, type Reply, reload, sayProblem, type Words } from '@/api';
import { sharedValue } from '@/basics';
import type { Answers } from '@/components';
import { drafts, store, useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { noteCompleted } from '../progress';
import { studiedCourse } from '../requests';
import { askTestResult, readTestResult } from './requests';
import { hasPassed, percentageIn, type Standing, standingIn } from './standing';

/** What outlives a restart too. */
interface Draft {
  answers?: Answers;
  /** The result that the portal had when the attempt began: another one comes from another device. */
  before?: string;
  /** What has gone out since then. */
  sent?: string;
}

/** How it stands with a test on this device, whatever page is open. */
interface Attempt extends Draft {
  sending?: boolean;
  /** It was handed in, and nobody knows whether it has arrived. */
  lost?: boolean;
  /** What the portal has said since the course was read. */
  told?: { standing: Standing; units: CourseContents['units'] };
  /** How it ended, until the learner has seen it. */
  result?: Reply;
}

const attempts = sharedValue<Record<string, Attempt>>({});

const elsewhere =
  'This test was submitted on another device. That result counts, so nothing was sent from here.';

const earlier = 'Your test had already arrived as you first submitted it. That result counts.';

export const notKnown =
  'No answer came: your test may have been received. Submit it again to find out; it counts once.';

/** Answers in a form that can be compared. */
const sheetOf = (answers: Answers) =>
  JSON.stringify(
    Object.entries(answers)
      .filter(([, chosen]) => chosen.length > 0)
      .map(([id, chosen]) => [id, ...[...chosen].sort()].join())
      .sort(),
  );

const isProblem = (error: unknown, kind: Problem['kind']) => error instanceof Problem && error.kind === kind;

const unlessRefused = (error: unknown) => {
  if (!isProblem(error, 'refused')) throw error;
};

interface Options {
  course: CourseContents;
  courseId: string;
  testId: string;
  submit: (answers: Answers) => Promise<ApiCallResult>;
  isPassed: (reply: Reply) => boolean;
  /** Whether the answers stay for the next try after a failed one. */
  keepsFailed?: boolean;
  words: Words;
}

/**
 * A test's answers and their way to the portal. One copy at a time goes there, and after a lost answer none before it is
 * known what became of the last; until then nothing can be changed.
 */
export function useAttempt({ course, courseId, testId, submit, isPassed, keepsFailed, words }: Options) {
  const account = useAccount();
  const test = { courseId, testId, learnerUid: course.learnerUid };
  const name = `courseTest.${courseId}.${testId}`;
  const key = `${store.session()} ${name}`;
  const now = () => attempts.now()[key] ?? {};
  const change = (some: Attempt) => attempts.set({ ...attempts.now(), [key]: { ...now(), ...some } });
  const { answers, sending, lost, told, result } =
    useSyncExternalStore(attempts.watch, attempts.now)[key] ?? {};

  useEffect(() => {
    const start = (found?: Draft) => now().answers ?? change({ answers: {}, ...found });
    drafts.read<Draft>(account, name).then(start, () => start());
  }, [key]);

  const write = (some: Draft) => {
    change(some);
    const { answers, before, sent } = now();
    drafts.write(account, name, { answers, before, sent }).catch(() => {});
  };

  const forget = () => write({ answers: {}, before: undefined, sent: undefined });

  const isNewer = told?.units === course.units;
  // What was passed stays so; anything else holds until the course is read anew.
  const isTold = isNewer || told?.standing === 'passed';
  const standing = told && isTold ? told.standing : standingIn(course, testId);

  /** What the portal has stored of this test, by now. */
  const readStored = async (mayRepeat = false) => {
    const reply = await ask(() => askTestResult(account, test), { mayRepeat });
    const stored = readTestResult(reply);
    const percentage = percentageIn(course, testId, reply.marksObtained);
    const sheet = stored.isEmpty ? '' : sheetOf(stored.answers);
    return {
      sheet,
      mark: stored.isEmpty ? '' : `${percentage} ${sheet}`,
      reply: { percentage, status: hasPassed(percentage) ? 'success' : 'fail' } as Reply,
    };
  };

  /** What the portal says of these answers, if it has them. */
  const find = async (sent: Answers): Promise<Reply | undefined> => {
    const { mark, sheet, reply } = await readStored(true);
    return mark && sheet === sheetOf(sent) ? reply : undefined;
  };

  /** What counts if the test was submitted since it began here: on another device, or without an answer. */
  const findOther = async (answers: Answers): Promise<Reply | undefined> => {
    const { before, sent } = now();
    const stored = before === undefined ? undefined : await inTime(readStored()).catch(() => undefined);
    if (!stored?.mark || stored.mark === before) return undefined;
    if (stored.sheet === sheetOf(answers)) return stored.reply;
    if (stored.sheet !== sent) return { ...stored.reply, message: elsewhere };
    return keepsFailed && !isPassed(stored.reply) ? undefined : { ...stored.reply, message: earlier };
  };

  const send = async (sent: Answers): Promise<Reply> => {
    // Where the portal won't tell, the same answers go out again: they have the same score.
    const known = (now().lost && (await find(sent).catch(unlessRefused))) || (await findOther(sent));
    if (known) return known;
    write({ sent: sheetOf(sent) });
    try {
      return await ask(() => submit(sent));
    } catch (problem) {
      if (isProblem(problem, 'refused')) change({ lost: false });
      if (!isProblem(problem, 'unanswered')) throw problem;
      change({ lost: true });
      const found = await find(sent);
      if (found) return found;
      change({ lost: false });
      throw problem;
    }
  };

  return {
    answers: answers ?? {},
    read: answers !== undefined,
    sending: !!sending,
    lost: !!lost && !sending,
    standing,
    /** The marks in the course are older than what the portal has said. */
    isNewer,
    result,

    answer(questionId: string, given: string[]) {
      if (!now().sending && !now().lost) write({ answers: { ...now().answers, [questionId]: given } });
    },

    /** The learner opens the questions. */
    begin() {
      const { before, told } = now();
      if (before !== undefined) return;
      // It may have been handed in by the time the answer comes.
      const isStill = () => now().before === undefined && now().told === told && !now().sending;
      readStored(true).then(
        ({ mark }) => isStill() && write({ before: mark }),
        // Then it goes out whatever the portal has.
        () => {},
      );
    },

    /** Gives whether the portal has these answers now, or those of another device. */
    async handIn(): Promise<'submitted' | 'elsewhere' | undefined> {
      if (now().sending) return undefined;
      change({ sending: true });
      try {
        const reply = await send(now().answers ?? {});
        const passed = isPassed(reply);
        write({ answers: keepsFailed && !passed ? now().answers : {}, before: undefined, sent: undefined });
        change({
          lost: false,
          result: reply,
          told: { standing: passed ? 'passed' : 'failed', units: course.units },
        });
        const noted = passed ? noteCompleted(account, { ...test, itemId: testId }) : Promise.resolve();
        void noted.catch(() => {}).then(() => reload(studiedCourse));
        return reply.message === elsewhere ? 'elsewhere' : 'submitted';
      } catch (problem) {
        sayProblem(problem, words);
        return undefined;
      } finally {
        change({ sending: false });
      }
    },

    closeResult: () => change({ result: undefined }),

    clear() {
      if (now().before !== undefined || Object.keys(answers ?? {}).length > 0) forget();
      if (lost) change({ lost: false });
    },

    /** The portal has opened it for another attempt. */
    reopen() {
      forget();
      change({ result: undefined, told: { standing: 'open', units: course.units } });
    },
  };
}
