import { useEffect, useState, useSyncExternalStore } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useFront } from '@/api';
import { Button, colors, Dialog, Icon, QuestionPages, Spinner, space, Text, touchSize } from '@/components';
import { go, useLeaveQuestion, useNeedsNoSession, useStaysInView } from '@/navigation';
import { useRatingPrompt } from '@/rating';
import { useAccount } from '@/storage';
import type { Standing } from './copies';
import { deliverKeptExam, useDeliveries } from './handIn';
import type { SatExam } from './keptExam';
import { newSitting, type Sitting } from './sitting';

export interface ExamPageProps {
  sat: SatExam;
  begin: Standing;
}

function useSitting({ sat, begin }: ExamPageProps) {
  const account = useAccount();
  const [sitting] = useState(() => newSitting(account, sat, begin));
  useEffect(() => {
    sitting.start();
    return sitting.leave;
  }, []);
  useFront(sitting.touch, sitting.goAway);
  return sitting;
}

/** One question after the other, under a clock, until the exam is handed in. */
export function ExamPage(props: ExamPageProps) {
  const { exam, paper } = props.sat;
  const sitting = useSitting(props);
  // Not the time: the page isn't drawn again each second.
  const answers = useSyncExternalStore(sitting.watch, () => sitting.now().answers);
  const over = useSyncExternalStore(sitting.watch, () => sitting.now().over);
  const [flagged, setFlagged] = useState<string[]>([]);
  useStaysInView();
  useNeedsNoSession();
  useLeaveQuestion(!over, { title: 'Alert', message: 'Please complete the exam before leaving.', no: '' });

  const setFlag = (id: string, on: boolean) =>
    setFlagged((ids) => [...ids.filter((one) => one !== id), ...(on ? [id] : [])]);
  const answer = (id: string, given: string[]) => {
    sitting.answer(id, given);
    setFlag(id, false);
  };

  const touched = () => {
    sitting.touch();
    return false;
  };

  return (
    <View style={styles.page} onStartShouldSetResponderCapture={touched}>
      <View style={styles.head}>
        <Text kind="heading" center role="heading" numberOfLines={2}>
          {exam.examName}
        </Text>
        {over ? <HandedIn exam={exam} /> : <Clock sitting={sitting} />}
      </View>
      <QuestionPages
        questions={paper.questions}
        answers={answers}
        onAnswer={over ? undefined : answer}
        flagged={flagged}
        look={({ id, kindLabel }) => ({
          note: (
            <View style={styles.note}>
              <Text kind="note" tone="quiet">
                {kindLabel}
              </Text>
              {!over && <Flag on={flagged.includes(id)} onChange={(on) => setFlag(id, on)} />}
            </View>
          ),
          clearable: true,
          field: { placeholder: 'Please enter Answer here....', maxLength: 30 },
        })}
      />
    </View>
  );
}

const Flag = ({ on, onChange }: { on: boolean; onChange: (on: boolean) => void }) => (
  <Pressable
    role="switch"
    aria-label="Flag this question"
    aria-checked={on}
    onPress={() => onChange(!on)}
    style={styles.flag}
  >
    <Icon name="flag" size={18} color={on ? colors.amber : colors.quiet} />
  </Pressable>
);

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
function HandedIn({ exam }: Pick<SatExam, 'exam'>) {
  const account = useAccount();
  const { state, message } = useDeliveries()(exam.examId) ?? {};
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
  if (state !== 'waiting' && state !== 'refused') {
    return (
      <View style={styles.sending}>
        <Spinner />
        <Text>Submitting your answers...</Text>
      </View>
    );
  }
  return (
    <>
      <Text kind="strong" tone={state === 'refused' ? 'red' : 'amber'} center>
        Not submitted yet
      </Text>
      <Text center>{message || texts[state]}</Text>
      <Button full label="Submit" onPress={() => void deliverKeptExam(account, exam.examId)} />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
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
