import { useSyncExternalStore } from 'react';
import { ask, inTime, Problem, reload } from '@/api';
import { sharedValue, show, toast } from '@/basics';
import { type Account, type Id, kept, store } from '@/storage';
import { isCompleted } from './exams';
import { endOf, type KeptExam, keepExam, keptExam, nameOf, rightNow, upToDate } from './keptExam';
import { examListAction, findExam, submitExam } from './requests';

/** How it stands with an exam that is sat, was handed in or was left behind. */
export interface Delivery {
  state: 'sitting' | 'saved' | 'sending' | 'waiting' | 'refused' | 'done';
  /** Why the portal has refused it, what it waits for, or what was done without the learner. */
  message?: string;
}

const texts = {
  submitted: 'Your exam has been submitted.',
  elsewhere: 'This exam has been submitted on another device.',
  goesOn:
    'This exam was continued on another device. All your answers are submitted when its time is up there, too.',
};

const deliveries = sharedValue<Record<string, Delivery>>({});

/** The next sign-in starts anew, even of the same learner. */
export const keyOf = (examId: Id) => `${store.session()}/${examId}`;

/** How it stands with the exams that were handed in, by their ids. */
export function useDeliveries() {
  const all = useSyncExternalStore(deliveries.watch, deliveries.now);
  return (examId: Id): Delivery | undefined => all[keyOf(examId)];
}

export const deliveryOf = (key: string): Delivery | undefined => deliveries.now()[key];

/** Without a delivery there is nothing to tell any more. */
export const tell = (key: string, delivery?: Delivery) => {
  const { [key]: _, ...others } = deliveries.now();
  deliveries.set(delivery ? { ...others, [key]: delivery } : others);
};

/** What is handed in, as it was then: a device that is full may hold an older copy, or none. */
const latest = new Map<string, KeptExam>();

const pause = 10_000;
/** After so many readings in vain an exam goes as it is here: there may be little time to hand it in. */
const patienceFor = {
  /** No other device can have gone on with it. */
  alone: 1,
  usual: 3,
  /** Not even the list of exams comes: another device may go on for the ten minutes that this takes. */
  deadLine: 24,
};
/** Where no other device can have gone on, the learner doesn't wait longer than this for the portal's copy. */
const shortWait = 8000;
const hurry = new Map<string, () => void>();

const isListedCompleted = async ({ place, examId }: KeptExam) => {
  const listed = await findExam(place, examId, 'once');
  return listed !== undefined && isCompleted(listed);
};

/** Answers what the portal said. */
async function submit(exam: KeptExam): Promise<string> {
  try {
    return (await ask(() => submitExam(exam, 'submit'))).message || texts.submitted;
  } catch (problem) {
    const refused = problem instanceof Problem && problem.kind === 'refused';
    if (refused && (await isListedCompleted(exam))) return texts.submitted;
    throw problem;
  }
}

/** How long another device may still go on with what the portal holds; a learner who hands in doesn't wait for it. */
function timeElsewhere(exam: KeptExam) {
  const { left = 0 } = exam.standing.other ?? {};
  // The clock may have been set since the copy was seen.
  return exam.handedIn ? 0 : Math.min(left * 1000, Math.max(0, endOf(exam) - rightNow()));
}

interface How {
  /** Tells a learner about it who hasn't handed it in. */
  why?: string;
  /** No other device can have gone on with it. */
  isAlone?: boolean;
}

/**
 * Sends a handed-in exam, with what other devices have saved of it, until the portal has it or refuses it. Called
 * again, it doesn't wait for its next try.
 */
export async function deliver(account: Account, found: KeptExam, { why, isAlone }: How = {}): Promise<void> {
  const session = store.session();
  const key = keyOf(found.examId);
  const state = deliveryOf(key)?.state;
  if (state === 'sending' || state === 'done') return;
  tell(key, { state: 'sending' });
  if (state === 'waiting') return hurry.get(key)?.();

  const keep = async (exam: KeptExam) => {
    latest.set(key, exam);
    await keepExam(account, exam);
    return exam;
  };
  const finish = async ({ examId, exam }: KeptExam, said: string, message?: string) => {
    await kept.remove(account, nameOf(examId));
    latest.delete(key);
    tell(key, { state: 'done', message });
    show(toast(message ? [exam.examName, message].filter(Boolean).join(': ') : said, 'long'));
    void reload(examListAction);
  };
  const wait = (time: number, message?: string) => {
    tell(key, { state: 'waiting', message });
    return new Promise<void>((resolve) => {
      hurry.set(key, resolve);
      setTimeout(resolve, time);
    });
  };

  /** The line carries something: at the last try the list of exams came. */
  let isListed = false;
  for (let unread = 0; store.session() === session; ) {
    let exam = latest.get(key) ?? found;
    const hurries = isAlone && !exam.tried;
    const isUsual = isListed || (exam.handedIn && !exam.tried);
    const patience = patienceFor[hurries ? 'alone' : isUsual ? 'usual' : 'deadLine'];
    const limit = hurries ? shortWait : undefined;
    const reading = new AbortController();
    try {
      if (unread < patience) {
        isListed = false;
        // Both are asked for at once: there may be little time.
        const newest = upToDate(exam, reading.signal);
        newest.catch(() => {});
        if (await inTime(isListedCompleted(exam), limit)) {
          return await finish(exam, texts.submitted, exam.tried ? why : texts.elsewhere);
        }
        isListed = true;
        exam = await keep(await inTime(newest, limit));
      }
      unread = 0;
      const goesOn = timeElsewhere(exam);
      if (goesOn > 0) await wait(goesOn, texts.goesOn);
      else return await finish(exam, await submit(await keep({ ...exam, tried: true })), why);
    } catch (error) {
      // A long paper still under way would take the line from the answers.
      reading.abort();
      const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
      if (kind === 'ended') break;
      if (kind === 'refused') return tell(key, { state: 'refused', message: reply.message });
      if (kind === 'unanswered') unread++;
      if (unread < patience) await wait(pause);
    }
  }
  latest.delete(key);
  tell(key);
}

/** The answers are noted before anything else happens to them. */
export async function handIn(account: Account, exam: KeptExam, isAlone?: boolean) {
  latest.set(keyOf(exam.examId), exam);
  await keepExam(account, exam);
  await deliver(account, exam, { isAlone });
}

/** "Submit" for an exam whose clock has stopped: it waits for no other device. */
export async function deliverKeptExam(account: Account, examId: Id) {
  const exam = latest.get(keyOf(examId)) ?? (await keptExam(account, examId));
  if (exam) await handIn(account, { ...exam, handedIn: true });
}
