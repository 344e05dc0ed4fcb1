import { useSyncExternalStore } from 'react';
import { ask, inTime, Problem, reload } from '@/api';
import { sharedValue, show, toast } from '@/basics';
import { type Account, type Id, kept, store } from '@/storage';
import { type KeptExam, keepExam, keptExam, nameOf, rightNow, upToDate } from './keptExam';
import { examListAction, isListedCompleted, submitExam } from './requests';

/** How it stands with an exam that is sat, was handed in or was left behind. */
export interface Delivery {
  state: 'sitting' | 'saved' | 'sending' | 'waiting' | 'refused' | 'done';
  /** Why the portal has refused it, what it waits for, or what was done without the learner. */
  message?: string;
  /** As it is handed in: a device that is full may hold an older copy, or none. */
  exam?: KeptExam;
  /** Ends the wait. */
  hurry?: (again: KeptExam) => void;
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

const pause = 10_000;
/** After so many readings in vain an exam goes as it is here: another device may have gone on with it. */
const patience = 10;

/**
 * Sends a handed-in exam, with what other devices have saved of it, until the portal has it or refuses it. Called
 * again, it doesn't wait for its next try. `isHere`: the learner was here to the end, and waits, so one reading has to do.
 * `why` tells a learner about it who hasn't handed it in.
 */
export async function deliver(account: Account, found: KeptExam, isHere = false, why?: string) {
  const session = store.session();
  const key = keyOf(found.examId);
  const { state, hurry, exam: latest = found } = deliveryOf(key) ?? {};
  if (state === 'sending' || state === 'done') return;
  if (hurry) return hurry(found);

  let exam = { ...latest, handedIn: found.handedIn || latest.handedIn };
  let refusal: string | undefined;
  const keep = (changes: Partial<KeptExam> = {}) => {
    exam = { ...exam, ...changes };
    return keepExam(account, exam);
  };
  const finish = async (said: string, message?: string) => {
    await kept.remove(account, nameOf(exam.examId));
    tell(key, { state: 'done', message });
    show(toast(message ? [exam.exam.examName, message].filter(Boolean).join(': ') : said, 'long'));
    void reload(examListAction);
  };
  const wait = async (time: number, message?: string) => {
    const again = await new Promise<KeptExam | undefined>((resolve) => {
      tell(key, { state: 'waiting', message, exam, hurry: resolve });
      setTimeout(resolve, time);
    });
    if (again?.handedIn) await keep({ handedIn: true });
  };

  tell(key, { state: 'sending' });
  await keep();
  for (let unread = isHere ? patience - 1 : 0; store.session() === session; tell(key, { state: 'sending' })) {
    try {
      if (unread < patience) {
        // A learner needn't wait long to find what another device has saved, but has to know whether a lost try arrived.
        const reading = Promise.all([isListedCompleted(exam), upToDate(exam)]);
        const [isCompleted, newest] = await (isHere && !exam.tried ? inTime(reading) : reading);
        if (isCompleted) return await finish(texts.submitted, exam.tried ? why : texts.elsewhere);
        if (refusal !== undefined) return tell(key, { state: 'refused', message: refusal, exam });
        await keep(newest);
      }
      unread = 0;
      const timeElsewhere = exam.handedIn ? 0 : exam.endsAt - rightNow();
      if (timeElsewhere > 0) await wait(timeElsewhere, texts.goesOn);
      else {
        await keep({ tried: true });
        const { message } = await ask(() => submitExam(exam, 'submit'));
        return await finish(message || texts.submitted, why);
      }
    } catch (error) {
      const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
      if (kind === 'ended') break;
      if (kind === 'unanswered') unread++;
      // The portal also refuses an exam that it has.
      if (kind === 'refused') refusal = reply.message ?? '';
      else if (unread < patience) await wait(pause);
    }
  }
  tell(key);
}

/** "Submit" for an exam whose clock has stopped: it waits for no other device. */
export async function deliverKeptExam(account: Account, examId: Id) {
  const exam = deliveryOf(keyOf(examId))?.exam ?? (await keptExam(account, examId));
  if (exam) await deliver(account, { ...exam, handedIn: true });
}
