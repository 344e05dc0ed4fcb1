import { getCurrentServerTime, isRefused } from '@/api';
import { crashReports } from '@/platform/crashReports';
import { type Account, type Id, kept } from '@/storage';
import { differ, type Standing, withCopy } from './copies';
import type { OnlineExamItem } from './exams';
import { type Paper, writeRemaining } from './paper';
import { askPaper, type ExamPlace, type Submission } from './requests';
import { evaluate } from './scoring';

/** An exam that the device holds until the portal has it. */
export interface KeptExam extends Submission {
  exam: OnlineExamItem;
  standing: Standing;
  /** When the time that is left will have passed, here or on a device that has gone on with it; 0 once it is up. */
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

export const rightNow = () => getCurrentServerTime().getTime();

/** What doesn't change while an exam is sat. */
export type SatExam = Pick<KeptExam, 'exam' | 'place'> & { paper: Paper };

/** An exam as far as it has come, ready to be saved or handed in. */
export function examSoFar({ exam, place, paper }: SatExam, standing: Standing): KeptExam {
  const { answers, left } = standing;
  const marking = { negative: exam.negativeMarking, outOf: Number(exam.examMarks), counted: paper.counted };
  const submission = { place, examId: exam.examId, remainingTime: writeRemaining(left) };
  const endsAt = left > 0 ? rightNow() + left * 1000 : 0;
  return { ...submission, ...evaluate(paper.questions, answers, marking), exam, standing, endsAt };
}

/** The paper with what is saved by now; none where the portal doesn't show it any more, such as a closed exam's. */
export const paperNow = (place: ExamPlace, exam: OnlineExamItem, signal?: AbortSignal) =>
  askPaper(place, exam, 'once', signal).catch((problem) => {
    if (!isRefused(problem)) throw problem;
  });

/** A kept exam together with what other devices have saved since. */
export async function upToDate(held: KeptExam): Promise<KeptExam> {
  const { place, exam, standing, performance, handedIn } = held;
  const paper = await paperNow(place, exam);
  const asked = new Set(paper?.questions.map(({ id }) => id));
  // Half a paper would take answers away.
  if (!paper || !performance.every(({ q }) => asked.has(q))) return held;
  const merged = withCopy(standing, paper.saved, handedIn);
  const { copyLeft = 0 } = merged;
  const goesOn = copyLeft < (standing.copyLeft ?? 0) || differ(merged.answers, standing.answers);
  const endsAt = goesOn ? rightNow() + copyLeft * 1000 : held.endsAt;
  return { ...held, ...examSoFar({ exam, place, paper }, merged), endsAt };
}
