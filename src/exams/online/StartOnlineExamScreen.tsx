import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { instituteNow, Problem } from '@/api';
import { ErrorState, hasPicture, preloadHtml, Screen, Spinner } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { withCopy } from './copies';
import { ExamPage, type ExamPageProps } from './ExamPage';
import { barredText, examTime } from './exams';
import { keptExam } from './keptExam';
import type { Paper } from './paper';
import { askPaper, findExam, placeOf } from './requests';

const texts = {
  offline: 'Please check your internet connectivity and try again.',
  refused: 'Exam details are not available.Please try again later.',
  empty: 'Questions not available for this exam. Please contact respective subject in charge.',
};

/** From here on the exam may go on without a connection. */
async function fetchAhead({ questions }: Paper) {
  const pictures = questions.flatMap(({ picture, options }) => [
    picture,
    ...options.map((one) => one.picture),
  ]);
  // A picture that fails now is asked for again when it is shown.
  void Promise.allSettled(pictures.filter(hasPicture).map((picture) => Image.prefetch(picture)));
  await preloadHtml();
}

/** Loads an exam once and lets the learner sit it, if it may still be started by then. */
export default function StartOnlineExamScreen() {
  const { itemValue, examId } = useParams<'StartOnlineExamScreen'>();
  const account = useAccount();
  const [sat, setSat] = useState<ExamPageProps>();
  const [problem, setProblem] = useState<string>();

  const load = async (): Promise<void> => {
    const place = placeOf(account, itemValue);
    const exam = await findExam(place, examId);
    if (!exam) return setProblem(texts.refused);
    const barred = barredText(exam, instituteNow());
    if (barred !== undefined) return setProblem(barred || texts.refused);
    const paper = await askPaper(place, exam);
    if (paper.questions.length === 0) return setProblem(texts.empty);
    await fetchAhead(paper);
    // On a slow network the time may have run out by now.
    if (barredText(exam, instituteNow()) !== undefined) return load();
    const held = await keptExam(account, examId);
    const left = Math.trunc(examTime(exam, instituteNow())) * 60;
    const standing = withCopy(held?.standing ?? { answers: {}, left }, paper.saved);
    const begin = { ...standing, left: Math.min(standing.left, left) };
    // Without a time it would never end.
    if (Number.isNaN(begin.left)) return setProblem(texts.refused);
    setSat({ sat: { exam, place, paper }, begin });
  };
  const open = () => {
    setProblem(undefined);
    load().catch((error) =>
      setProblem(error instanceof Problem && error.kind === 'refused' ? texts.refused : texts.offline),
    );
  };
  useEffect(open, []);

  if (sat) return <ExamPage {...sat} />;
  return (
    <Screen>
      {problem === undefined ? <Spinner large /> : <ErrorState text={problem} onRetry={open} />}
    </Screen>
  );
}
