import { useSyncExternalStore } from 'react';
import { ask, Problem, reload } from '@/api';
import { sharedValue, show, toast } from '@/basics';
import { crashReports } from '@/platform/crashReports';
import { type Account, type Id, kept, store } from '@/storage';
import { barredText, hasRunOut, isCompleted, isStrict, type OnlineExamItem } from './exams';
import { examListAction, getOnlineExams, type Submission, submitExam } from './requests';

/** An exam that the device holds until the portal has it. */
export interface KeptExam extends Submission {
  handedIn?: boolean;
  /** It has been sent before, perhaps with success. */
  sent?: boolean;
}

/** The start of the application looks for names that begin so. */
const keptExams = 'exam.';
const nameOf = (examId: Id) => `${keptExams}${examId}`;

export const keepExam = (account: Account, exam: KeptExam) =>
  kept.write(account, nameOf(exam.examId), exam).catch(crashReports.error);

export const keptExam = (account: Account, examId: Id) => kept.read<KeptExam>(account, nameOf(examId));

const isHandedIn = ({ handedIn, remainingTime }: KeptExam) => handedIn || remainingTime === '0:0';

/** How it stands with an exam that was handed in. */
export interface Delivery {
  state: 'sending' | 'waiting' | 'refused' | 'done';
  /** Why the portal has refused it. */
  message?: string;
}

const deliveries = sharedValue<Record<string, Delivery>>({});

/** The next sign-in starts anew, even of the same learner. */
const keyOf = (examId: Id) => `${store.session()}/${examId}`;

/** How it stands with the exams that were handed in, by their ids. */
export function useDeliveries() {
  const all = useSyncExternalStore(deliveries.watch, deliveries.now);
  return (examId: Id): Delivery | undefined => all[keyOf(examId)];
}

const forget = (key: string) => {
  const { [key]: _, ...others } = deliveries.now();
  deliveries.set(others);
};

const hasArrived = async ({ place, examId }: KeptExam) => {
  const { ask: request, read } = getOnlineExams(place);
  const exams = read(await ask(request, { accept: () => true, mayRepeat: true }));
  return exams.some((exam) => String(exam.examId) === String(examId) && isCompleted(exam));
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

/** Sends a handed-in exam until the portal has it or refuses it. Called again, it doesn't wait for its next try. */
export async function deliver(account: Account, found: KeptExam): Promise<void> {
  const session = store.session();
  const key = keyOf(found.examId);
  const exam = latest.get(key) ?? found;
  const tell = (delivery: Delivery) => deliveries.set({ ...deliveries.now(), [key]: delivery });
  const { state } = deliveries.now()[key] ?? {};
  if (state === 'sending') return;
  tell({ state: 'sending' });
  if (state === 'waiting') return hurry.get(key)?.();

  latest.set(key, { ...exam, sent: true });
  for (let sent = exam.sent; store.session() === session; sent = true) {
    try {
      const message = await submitOnce(account, { ...exam, handedIn: true, sent });
      await kept.remove(account, nameOf(exam.examId));
      latest.delete(key);
      tell({ state: 'done' });
      show(toast(message || 'Your exam has been submitted.', 'long'));
      return void reload(examListAction);
    } catch (problem) {
      const { kind, reply } = problem instanceof Problem ? problem : new Problem('unanswered');
      if (kind === 'ended') break;
      if (kind === 'refused') return tell({ state: 'refused', message: reply.message });
    }
    tell({ state: 'waiting' });
    await new Promise<void>((resolve) => {
      hurry.set(key, resolve);
      setTimeout(resolve, pause);
    });
  }
  latest.delete(key);
  forget(key);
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

/** Goes on with what was handed in before the application was closed. */
export async function deliverKept(account: Account) {
  const exams = Object.values(await kept.all<KeptExam>(account, keptExams));
  await Promise.all(exams.filter(isHandedIn).map((exam) => deliver(account, exam)));
}

/** Saves the answers of an exam that can't be opened again. A strict one is still to be submitted in the end. */
async function saveLeftBehind(account: Account, exam: KeptExam, item: OnlineExamItem) {
  const { success } = await submitExam(exam, 'Auto-save');
  if (success && !isStrict(item)) await kept.remove(account, nameOf(exam.examId));
}

/** Brings together what the device holds and what the portal lists. */
export async function takeUpKept(account: Account, listed: OnlineExamItem[]) {
  const held = await kept.all<KeptExam>(account, keptExams);
  const now = new Date();
  for (const item of listed) {
    const key = keyOf(item.examId);
    // The list knows it now.
    if (deliveries.now()[key]?.state === 'done') forget(key);
    const exam = held[nameOf(item.examId)];
    if (!exam) continue;
    if (isCompleted(item)) void kept.remove(account, nameOf(item.examId));
    else if (isHandedIn(exam) || hasRunOut(item, now)) void deliver(account, exam);
    else if (barredText(item, now) !== undefined) void saveLeftBehind(account, exam, item);
  }
}
