import { useEffect, useState, useSyncExternalStore } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  Button,
  colors,
  Dialog,
  Icon,
  isAnswered,
  type Question,
  QuestionPanel,
  QuestionView,
  Screen,
  Spinner,
  Steps,
  space,
  Text,
  touchSize,
} from '@/components';
import { go, type RouteParams, useLeaveQuestion, useStaysInView } from '@/navigation';
import { useRatingPrompt } from '@/rating';
import { useAccount } from '@/storage';
import { deliverKeptExam, handIn, keepExam, useDeliveries } from './handIn';
import { type Paper, writeRemaining } from './paper';
import { placeOf, reportStart, submitExam } from './requests';
import { evaluate } from './scoring';
import { newSitting, type Progress, type Sitting } from './sitting';

export interface ExamPageProps {
  exam: RouteParams['StartOnlineExamScreen'];
  paper: Paper;
  begin: Progress;
}

function useSitting({ exam, paper, begin }: ExamPageProps) {
  const account = useAccount();
  const [sitting] = useState(() => {
    const marking = {
      negative: exam.negativeMarkingPercentage,
      outOf: Number(exam.examMarks),
      counted: paper.counted,
    };
    const submission = ({ answers, left }: Progress) => ({
      place: placeOf(account, exam.itemValue),
      examId: exam.examId,
      ...evaluate(paper.questions, answers, marking),
      remainingTime: writeRemaining(left),
    });
    return newSitting(begin, {
      keep: (progress) => void keepExam(account, submission(progress)),
      save: (progress, signal) => submitExam(submission(progress), 'Auto-save', signal),
      handIn: (progress) => void handIn(account, submission(progress)),
    });
  });
  useEffect(() => {
    sitting.start();
    void reportStart(account.learnerId, exam.examId);
    return sitting.leave;
  }, []);
  return sitting;
}

/** One question after the other, under a clock, until the exam is handed in. */
export function ExamPage(props: ExamPageProps) {
  const { exam, paper } = props;
  const { questions } = paper;
  const sitting = useSitting(props);
  // Not the time: the page isn't drawn again each second.
  const answers = useSyncExternalStore(sitting.watch, () => sitting.now().answers);
  const over = useSyncExternalStore(sitting.watch, () => sitting.now().over);
  const [at, setAt] = useState(0);
  const [flagged, setFlagged] = useState<string[]>([]);
  const [panelOpen, setPanelOpen] = useState(false);
  useStaysInView();
  useLeaveQuestion(!over, { title: 'Alert', message: 'Please complete the exam before leaving.', no: '' });

  const question = questions[at] as Question;
  const { id } = question;
  const others = flagged.filter((one) => one !== id);
  const isFlagged = others.length < flagged.length;
  const answer = (given: string[]) => {
    sitting.answer(id, given);
    setFlagged(others);
  };

  return (
    <>
      <View style={styles.head}>
        <Text kind="heading" center role="heading">
          {exam.examTitle}
        </Text>
        {over ? <HandedIn exam={exam} /> : <Clock sitting={sitting} />}
      </View>
      <Screen
        // Each question starts at its top.
        key={id}
        footer={
          <Steps
            at={at}
            count={questions.length}
            onMove={setAt}
            all="all questions"
            onAll={() => setPanelOpen(true)}
            nextKind={over ? 'tint' : 'filled'}
          />
        }
      >
        <QuestionView
          question={question}
          note={
            <View style={styles.note}>
              <Text kind="note" tone="quiet">
                {question.kindLabel}
              </Text>
              {!over && (
                <Pressable
                  role="switch"
                  aria-label="Flag this question"
                  aria-checked={isFlagged}
                  onPress={() => setFlagged(isFlagged ? others : [...others, id])}
                  style={styles.flag}
                >
                  <Icon name="flag" size={18} color={isFlagged ? colors.amber : colors.quiet} />
                </Pressable>
              )}
            </View>
          }
          answer={answers[id] ?? []}
          onAnswer={over ? undefined : answer}
          clearable
          field={{ placeholder: 'Please enter Answer here....', maxLength: 30 }}
        />
      </Screen>
      <QuestionPanel
        open={panelOpen}
        onClose={() => setPanelOpen(false)}
        questions={questions.map((one) => ({
          answered: isAnswered(one, answers),
          flagged: flagged.includes(one.id),
        }))}
        current={at}
        onChoose={setAt}
      />
    </>
  );
}

/** The time left, and the way to hand in before it is over. */
function Clock({ sitting }: { sitting: Sitting }) {
  const { left } = useSyncExternalStore(sitting.watch, sitting.now);
  const [asking, setAsking] = useState(false);
  const close = () => setAsking(false);
  const seconds = String(left % 60).padStart(2, '0');
  return (
    <View style={styles.clock}>
      <Icon name="clock" size={18} color={left < 60 ? colors.red : colors.quiet} />
      <Text kind="strong" tone={left < 60 ? 'red' : 'plain'} style={styles.time}>
        {`Timer:${Math.floor(left / 60)}:${seconds} Min`}
      </Text>
      <Button kind="tint" label="Submit" onPress={() => setAsking(true)} />
      <Dialog
        open={asking}
        onClose={close}
        closeOnPressMask
        message="Are you sure,you want to submit?"
        action={{ label: 'YES', onPress: sitting.handIn }}
        cancel={{ label: 'CANCEL', onPress: close }}
      />
    </View>
  );
}

const ratingDelay = 1000;

const texts = {
  refused: 'Your answers were refused. They stay on this device.',
  waiting:
    'Your answers are safe on this device and are submitted as soon as the connection is back. You may leave this page.',
};

/** Whether the portal has the exam; until it has, the learner may stay or go. */
function HandedIn({ exam }: Pick<ExamPageProps, 'exam'>) {
  const account = useAccount();
  const { state = 'sending', message } = useDeliveries()(exam.examId) ?? {};
  const leave = () => void go('StudentPerformance');
  const { askForRating, ratingPrompt } = useRatingPrompt({ onNoPrompt: leave, onClose: leave });
  useEffect(() => {
    if (state !== 'done') return;
    const timer = setTimeout(() => void askForRating(), ratingDelay);
    return () => clearTimeout(timer);
  }, [state]);

  if (state === 'done') {
    return (
      <>
        <Text kind="strong" tone="green" center>
          Submitted
        </Text>
        {ratingPrompt}
      </>
    );
  }
  if (state === 'sending') {
    return (
      <View style={styles.sending}>
        <Spinner />
        <Text>Submitting your answers...</Text>
      </View>
    );
  }
  const refused = state === 'refused';
  return (
    <>
      <Text kind="strong" tone={refused ? 'red' : 'amber'} center>
        Not submitted yet
      </Text>
      <Text center>{refused ? message || texts.refused : texts.waiting}</Text>
      <Button full label="Submit" onPress={() => void deliverKeptExam(account, exam.examId)} />
    </>
  );
}

const styles = StyleSheet.create({
  head: {
    gap: space.small,
    paddingHorizontal: space.page,
    paddingVertical: space.small,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  sending: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.small },
  clock: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  time: { flex: 1, fontVariant: ['tabular-nums'] },
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  flag: { width: touchSize, height: touchSize, alignItems: 'flex-end', justifyContent: 'center' },
});
