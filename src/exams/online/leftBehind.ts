import { getCurrentServerTime, Problem } from '@/api';
import { atInstitute } from '@/basics';
import { type Account, kept } from '@/storage';
import { barredText, examClock, isCompleted, isOver, type OnlineExamItem } from './exams';
import {
  deliver,
  deliveryOf,
  examSoFar,
  isHandedIn,
  isLater,
  type KeptExam,
  keepExam,
  keptExams,
  keyOf,
  nameOf,
  tell,
} from './handIn';
import { askPaper, findExam, submitExam } from './requests';

const texts = {
  saved: 'Your answers are saved.',
  timeUp: 'The time was up, so your answers were submitted.',
};

/** What was answered last: on this device, or on another one that has saved it since. */
async function latestOf(held: KeptExam, exam: OnlineExamItem): Promise<KeptExam> {
  try {
    const paper = await askPaper(held.place, exam);
    if (isLater(held, paper)) return held;
    const { answers, left = 0 } = paper.saved;
    return examSoFar(held.place, exam, paper, { answers, left });
  } catch (problem) {
    // The portal doesn't show an exam that is closed: the device's answers are all there is.
    if (problem instanceof Problem && problem.kind === 'refused') return held;
    throw problem;
  }
}

/** An exam that was left in the middle, such as by a crash, and can't be opened again. */
async function save(account: Account, held: KeptExam, exam: OnlineExamItem) {
  const latest = await latestOf(held, exam);
  const now = getCurrentServerTime();
  if (isOver(exam, atInstitute(now)) && now.getTime() >= (latest.endsAt ?? 0)) {
    return deliver(account, latest, texts.timeUp);
  }
  if (latest === held) {
    const { success } = await submitExam(held, 'Auto-save');
    if (!success) return;
  } else await keepExam(account, latest);
  tell(keyOf(exam.examId), { state: 'saved', message: texts.saved });
}

/** Brings together what the device holds of an exam and what the portal says about it. */
async function takeUp(account: Account, held: KeptExam | undefined, exam: OnlineExamItem) {
  const key = keyOf(exam.examId);
  const state = deliveryOf(key)?.state;
  if (state === 'sitting') return;
  if (isCompleted(exam)) return kept.remove(account, nameOf(exam.examId));
  if (held && isHandedIn(held)) return deliver(account, held);
  if (held && barredText(exam, examClock()) !== undefined) return save(account, held, exam);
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
      if (isHandedIn(held)) return deliver(account, held);
      const exam = await findExam(held.place, held.examId);
      if (exam) await takeUp(account, held, exam);
    }),
  );
}
