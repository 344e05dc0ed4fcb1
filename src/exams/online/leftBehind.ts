import { instituteNow } from '@/api';
import { type Account, kept } from '@/storage';
import { isNew, withSent } from './copies';
import { barredText, isCompleted, isOver, type OnlineExamItem } from './exams';
import { deliver, deliveryOf, keyOf, tell } from './handIn';
import { type KeptExam, keepExam, keptExam, keptExams, nameOf, rightNow, upToDate } from './keptExam';
import { findExam, submitExam } from './requests';

const texts = {
  saved: 'Your answers are saved.',
  timeUp: 'The time was up, so your answers were submitted.',
};

/** An exam that was left in the middle, such as by a crash, and can't be opened again. */
async function save(account: Account, exam: OnlineExamItem) {
  const held = await keptExam(account, exam.examId);
  if (!held) return;
  const latest = await upToDate(held);
  if (isOver(exam, instituteNow()) && rightNow() >= latest.endsAt)
    return deliver(account, latest, false, texts.timeUp);
  if (isNew(latest.standing) && !(await submitExam(latest, 'Auto-save')).success) return;
  await keepExam(account, { ...latest, standing: { ...withSent(latest.standing), arrived: true } });
  tell(keyOf(exam.examId), { state: 'saved', message: texts.saved });
}

const isHandedIn = ({ handedIn, remainingTime }: KeptExam) => handedIn || remainingTime === '0:0';

/** The start and the list of exams may both come upon the same one. */
const taken = new Set<string>();

/** Brings together what the device holds of an exam and what the portal says about it. */
async function takeUp(account: Account, held: KeptExam | undefined, exam: OnlineExamItem) {
  const key = keyOf(exam.examId);
  const state = deliveryOf(key)?.state;
  if (state === 'sitting') return;
  if (isCompleted(exam)) return kept.remove(account, nameOf(exam.examId));
  if (held && isHandedIn(held)) return deliver(account, held);
  if (held && barredText(exam, instituteNow()) !== undefined) {
    if (taken.has(key)) return;
    taken.add(key);
    return save(account, exam).finally(() => taken.delete(key));
  }
  // It is open again.
  if (state === 'saved' || state === 'done') tell(key);
}

/** Takes up the exams of a list that the device holds. */
export async function takeUpKept(account: Account, listed: OnlineExamItem[]) {
  const held = await kept.all<KeptExam>(account, keptExams);
  for (const exam of listed) void takeUp(account, held[nameOf(exam.examId)], exam).catch(() => {});
}

/** Goes on with the exams that were handed in, or left in the middle, before the application was closed. */
export async function deliverKept(account: Account) {
  const all = Object.values(await kept.all<KeptExam>(account, keptExams));
  await Promise.all(
    all.map(async (held) => {
      if (deliveryOf(keyOf(held.examId))?.state === 'sitting') return;
      if (isHandedIn(held)) return deliver(account, held);
      const exam = await findExam(held.place, held.examId);
      if (exam) await takeUp(account, held, exam);
    }),
  );
}
