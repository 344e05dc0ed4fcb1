import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { useAction } from '@/api';
import { ErrorState, hasPicture, preloadHtml, Screen, Spinner } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { ExamPage, type ExamPageProps } from './ExamPage';
import { keptExam } from './handIn';
import { answersOf, type Paper, readPaper, readRemaining } from './paper';
import { askQuestions, succeeded } from './requests';
import type { Progress } from './sitting';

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

/** Loads an exam once and lets the learner sit it. */
export default function StartOnlineExamScreen() {
  const exam = useParams<'StartOnlineExamScreen'>();
  const account = useAccount();
  const [sat, setSat] = useState<Pick<ExamPageProps, 'paper' | 'begin'>>();
  const [problem, setProblem] = useState('');

  /** Of what the portal has saved and what the device holds, the one with less time left is the later one. */
  const latest = async ({ saved }: Paper): Promise<Progress> => {
    const held = await keptExam(account, exam.examId);
    const left = readRemaining(held?.remainingTime);
    if (held && left !== undefined && left <= (saved.left ?? left))
      return { answers: answersOf(held.performance), left };
    return { answers: saved.answers, left: saved.left ?? Math.trunc(exam.examTime) * 60 };
  };

  const load = useAction({
    ask: () => askQuestions(account.learnerId, exam.examId),
    mayRepeat: true,
    accept: succeeded,
    done: async (reply) => {
      const paper = readPaper(reply, exam.displayQuestionNumber);
      if (paper.questions.length === 0) return setProblem(texts.empty);
      try {
        await fetchAhead(paper);
        const begin = await latest(paper);
        // Without a time it would never end.
        if (Number.isNaN(begin.left)) return setProblem(texts.refused);
        setSat({ paper, begin });
      } catch {
        setProblem(texts.offline);
      }
    },
    failed: (_reply, _input, kind) => setProblem(kind === 'refused' ? texts.refused : texts.offline),
  });
  const open = () => {
    setProblem('');
    void load.run();
  };
  useEffect(open, []);

  if (sat) return <ExamPage {...sat} exam={exam} />;
  return <Screen>{problem ? <ErrorState text={problem} onRetry={open} /> : <Spinner large />}</Screen>;
}
