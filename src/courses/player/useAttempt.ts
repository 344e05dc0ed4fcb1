import { useEffect, useSyncExternalStore } from 'react';
import { type ApiCallResult, ask, Problem, type Reply, reload, sayProblem, type Words } from '@/api';
import { sharedValue } from '@/basics';
import type { Answers } from '@/components';
import { drafts, store, useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { noteCompleted } from '../progress';
import { studiedCourse } from '../requests';
import { askTestResult, readTestResult } from './requests';
import { hasPassed, percentageIn, type Standing, standingIn } from './standing';

/** How it stands with a test on this device, whatever page is open. Its answers outlive a restart too. */
interface Attempt {
  answers?: Answers;
  sending?: boolean;
  /** It was handed in, and nobody knows whether it has arrived. */
  lost?: boolean;
  /** What the portal has said since the course was read. */
  told?: { standing: Standing; units: CourseContents['units'] };
  /** How it ended, until the learner has seen it. */
  result?: Reply;
}

const attempts = sharedValue<Record<string, Attempt>>({});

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
  words: Words;
}

/**
 * A test's answers and their way to the portal. One copy at a time goes there, and after a lost answer none before it is
 * known what became of the last; until then nothing can be changed.
 */
export function useAttempt({ course, courseId, testId, submit, isPassed, words }: Options) {
  const account = useAccount();
  const test = { courseId, testId, learnerUid: course.learnerUid };
  const name = `courseTest.${courseId}.${testId}`;
  const key = `${store.session()} ${name}`;
  const now = () => attempts.now()[key] ?? {};
  const change = (some: Attempt) => attempts.set({ ...attempts.now(), [key]: { ...now(), ...some } });
  const { answers, sending, lost, told, result } =
    useSyncExternalStore(attempts.watch, attempts.now)[key] ?? {};

  useEffect(() => {
    const start = (found: Answers = {}) => now().answers ?? change({ answers: found });
    drafts.read<Answers>(account, name).then(start, () => start());
  }, [key]);

  const write = (next: Answers) => {
    change({ answers: next });
    drafts.write(account, name, next).catch(() => {});
  };

  const isNewer = told?.units === course.units;
  // What was passed stays so; anything else holds until the course is read anew.
  const isTold = isNewer || told?.standing === 'passed';
  const standing = told && isTold ? told.standing : standingIn(course, testId);

  /** What the portal says of these answers, if it has them. */
  const find = async (sent: Answers): Promise<Reply | undefined> => {
    const reply = await ask(() => askTestResult(account, test), { mayRepeat: true });
    const stored = readTestResult(reply);
    if (stored.isEmpty || sheetOf(stored.answers) !== sheetOf(sent)) return undefined;
    const percentage = percentageIn(course, testId, reply.marksObtained);
    return { percentage, status: hasPassed(percentage) ? 'success' : 'fail' };
  };

  const send = async (sent: Answers): Promise<Reply> => {
    // Where the portal won't tell, the same answers go out again: they have the same score.
    const known = now().lost && (await find(sent).catch(unlessRefused));
    if (known) return known;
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
      if (!now().sending && !now().lost) write({ ...now().answers, [questionId]: given });
    },

    /** Gives whether the portal has it now. */
    async handIn(): Promise<boolean> {
      if (now().sending) return false;
      change({ sending: true });
      try {
        const reply = await send(now().answers ?? {});
        const passed = isPassed(reply);
        write({});
        change({
          lost: false,
          result: reply,
          told: { standing: passed ? 'passed' : 'failed', units: course.units },
        });
        const noted = passed ? noteCompleted(account, { ...test, itemId: testId }) : Promise.resolve();
        void noted.catch(() => {}).then(() => reload(studiedCourse));
        return true;
      } catch (problem) {
        sayProblem(problem, words);
        return false;
      } finally {
        change({ sending: false });
      }
    },

    closeResult: () => change({ result: undefined }),

    clear() {
      if (answers && Object.keys(answers).length > 0) write({});
      if (lost) change({ lost: false });
    },

    /** The portal has opened it for another attempt. */
    reopen: () => change({ result: undefined, told: { standing: 'open', units: course.units } }),
  };
}
