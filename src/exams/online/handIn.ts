import { useSyncExternalStore } from 'react';
import { ask, getCurrentServerTime, Problem, reload } from '@/api';
import { sharedValue, show, toast } from '@/basics';
import { crashReports } from '@/platform/crashReports';
import { type Account, type Id, kept, store } from '@/storage';
import { isCompleted, type OnlineExamItem } from './exams';
import { type Paper, readRemaining, writeRemaining } from './paper';
import { type ExamPlace, examListAction, findExam, type Submission, submitExam } from './requests';
import { evaluate } from './scoring';
import type { Progress } from './sitting';

/** An exam that the device holds until the portal has it. */
export interface KeptExam extends Submission {
  name?: string;
  handedIn?: boolean;
  /** It has been sent before, perhaps with success. */
  sent?: boolean;
  /** When the time that was left will have passed, in milliseconds. */
  endsAt?: number;
}

/** The start of the application looks for names that begin so. */
export const keptExams = 'exam.';
export const nameOf = (examId: Id) => `${keptExams}${examId}`;

export const keepExam = (account: Account, exam: KeptExam) =>
  kept.write(account, nameOf(exam.examId), exam).catch(crashReports.error);

export const keptExam = (account: Account, examId: Id) => kept.read<KeptExam>(account, nameOf(examId));

export const isHandedIn = ({ handedIn, remainingTime }: KeptExam) => handedIn || remainingTime === '0:0';

/** An exam as far as it has come, ready to be saved or handed in. */
export const examSoFar = (
  place: ExamPlace,
  { examId, examName: name, negativeMarking, examMarks }: OnlineExamItem,
  { questions, counted }: Paper,
  { answers, left }: Progress,
): KeptExam => ({
  place,
  examId,
  name,
  ...evaluate(questions, answers, { negative: negativeMarking, outOf: Number(examMarks), counted }),
  remainingTime: writeRemaining(left),
  endsAt: getCurrentServerTime().getTime() + left * 1000,
});

/** Of what the portal has saved and what the device holds, the one with less time left is the later one. */
export function isLater({ remainingTime }: KeptExam, { saved }: Paper) {
  const left = readRemaining(remainingTime) ?? Number.POSITIVE_INFINITY;
  return saved.left === undefined || left <= saved.left;
}

/** How it stands with an exam that is sat, was handed in or was left behind. */
export interface Delivery {
  state: 'sitting' | 'saved' | 'sending' | 'waiting' | 'refused' | 'done';
  /** Why the portal has refused it, or what was done without the learner. */
  message?: string;
}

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

const hasArrived = async ({ place, examId }: KeptExam) => {
  const exam = await findExam(place, examId);
  return exam !== undefined && isCompleted(exam);
};

/** Answers what the portal said; after a lost answer the list tells whether the exam had arrived. */
async function submitOnce(account: Account, exam: KeptExam): Promise<string> {
  if (exam.sent && (await hasArrived(exam))) return '';
  await keepExam(account, { ...exam, sent: true });
  try {
    const { message = '' } = await ask(() => submitExam(exam, 'submit'));
    return message;
  } catch (problem) {
    const refused = problem instanceof Problem && problem.kind === 'refused';
    if (refused && (await hasArrived(exam))) return '';
    throw problem;
  }
}

/** What is handed in, as it was then: a device that is full may hold an older copy, or none. */
const latest = new Map<string, KeptExam>();

const pause = 10_000;
const hurry = new Map<string, () => void>();

/**
 * Sends a handed-in exam until the portal has it or refuses it. Called again, it doesn't wait for its next try. `why`
 * tells a learner about it who hasn't handed it in.
 */
export async function deliver(account: Account, found: KeptExam, why?: string): Promise<void> {
  const session = store.session();
  const key = keyOf(found.examId);
  const exam = latest.get(key) ?? found;
  const state = deliveryOf(key)?.state;
  if (state === 'sending' || state === 'done') return;
  tell(key, { state: 'sending' });
  if (state === 'waiting') return hurry.get(key)?.();

  latest.set(key, { ...exam, sent: true });
  for (let sent = exam.sent; store.session() === session; sent = true) {
    try {
      const message = await submitOnce(account, { ...exam, handedIn: true, sent });
      await kept.remove(account, nameOf(exam.examId));
      latest.delete(key);
      tell(key, { state: 'done', message: why });
      const said = why ? [exam.name, why].filter(Boolean).join(': ') : message;
      show(toast(said || 'Your exam has been submitted.', 'long'));
      return void reload(examListAction);
    } catch (problem) {
      const { kind, reply } = problem instanceof Problem ? problem : new Problem('unanswered');
      if (kind === 'ended') break;
      if (kind === 'refused') return tell(key, { state: 'refused', message: reply.message });
    }
    tell(key, { state: 'waiting' });
    await new Promise<void>((resolve) => {
      hurry.set(key, resolve);
      setTimeout(resolve, pause);
    });
  }
  latest.delete(key);
  tell(key);
}

export async function handIn(account: Account, exam: KeptExam) {
  await keepExam(account, { ...exam, handedIn: true });
  await deliver(account, exam);
}

/** "Submit" for an exam whose screen has gone. */
export async function deliverKeptExam(account: Account, examId: Id) {
  const exam = latest.get(keyOf(examId)) ?? (await keptExam(account, examId));
  if (exam) await deliver(account, exam);
}
