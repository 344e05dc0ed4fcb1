import { getCurrentServerTime, inTime, Problem } from '@/api';
import { crashReports } from '@/platform/crashReports';
import { type Account, type Id, kept } from '@/storage';
import { beside, type Progress, type Standing } from './copies';
import { isCompleted, type OnlineExamItem } from './exams';
import { type Paper, writeRemaining } from './paper';
import { askPaper, type ExamPlace, findExam, type Submission } from './requests';
import { evaluate } from './scoring';

/** An exam that the device holds until the portal has it. */
export interface KeptExam extends Submission {
  exam: OnlineExamItem;
  standing: Standing;
  /** When the time that was left will have passed, in milliseconds. */
  endsAt: number;
  /** The learner has handed it in. */
  handedIn?: boolean;
  /** It was handed in before, perhaps with success. */
  tried?: boolean;
}

/** The start of the application looks for names that begin so. */
export const keptExams = 'exam.';
export const nameOf = (examId: Id) => `${keptExams}${examId}`;

export const keepExam = (account: Account, exam: KeptExam) =>
  kept.write(account, nameOf(exam.examId), exam).catch(crashReports.error);

export const keptExam = (account: Account, examId: Id) => kept.read<KeptExam>(account, nameOf(examId));

export const isHandedIn = ({ handedIn, remainingTime }: KeptExam) => handedIn || remainingTime === '0:0';

export const rightNow = () => getCurrentServerTime().getTime();

/** An exam as far as it has come, ready to be saved or handed in. */
export const examSoFar = (
  place: ExamPlace,
  exam: OnlineExamItem,
  { questions, counted }: Paper,
  standing: Standing,
): KeptExam => ({
  place,
  exam,
  examId: exam.examId,
  standing,
  ...evaluate(questions, standing.answers, {
    negative: exam.negativeMarking,
    outOf: Number(exam.examMarks),
    counted,
  }),
  remainingTime: writeRemaining(standing.left),
  endsAt: rightNow() + standing.left * 1000,
});

const isRefused = (problem: unknown) => problem instanceof Problem && problem.kind === 'refused';

/** What the portal holds of an exam that is sat; nothing where it doesn't show it. */
export async function readCopy(
  place: ExamPlace,
  exam: OnlineExamItem,
  signal: AbortSignal,
): Promise<Partial<Progress> | 'completed'> {
  // Both are asked for at once, and a copy without the list counts too: the next one asks again.
  const copy = askPaper(place, exam, 'once', signal);
  copy.catch(() => {});
  const listed = await inTime(findExam(place, exam.examId, 'once')).catch(() => undefined);
  if (listed && isCompleted(listed)) return 'completed';
  try {
    return (await copy).saved;
  } catch (problem) {
    if (isRefused(problem)) return {};
    throw problem;
  }
}

/** A kept exam together with what other devices have saved since. */
export async function upToDate(held: KeptExam, signal?: AbortSignal): Promise<KeptExam> {
  const { place, exam, standing, performance } = held;
  try {
    const paper = await askPaper(place, exam, 'once', signal);
    const asked = new Set(paper.questions.map(({ id }) => id));
    // Half a paper would take answers away.
    if (!performance.every(({ q }) => asked.has(q))) return held;
    return {
      ...held,
      ...examSoFar(place, exam, paper, beside(standing, paper.saved, rightNow())),
      endsAt: held.endsAt,
    };
  } catch (problem) {
    // The portal doesn't show an exam that is closed: the device's answers are all there is.
    if (isRefused(problem)) return held;
    throw problem;
  }
}

/** When nobody can go on with it any more, here or on the device whose copy the portal holds. */
export const endOf = ({ standing, endsAt }: KeptExam) => standing.other?.endsAt ?? endsAt;
