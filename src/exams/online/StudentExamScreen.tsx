import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { listIn } from '@/basics';
import { Button, Card, colors, EmptyState, Icon, Loaded, Screen, Status, space, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { ExamDetails } from './ExamDetails';
import { isCompleted, type OnlineExamItem } from './exams';
import { type Delivery, deliverKeptExam, useDeliveries } from './handIn';
import { takeUpKept } from './leftBehind';
import { getOnlineExams, placeOf } from './requests';

/** The online exams of a subject: to start, to hand in what was left behind, and to look back on. */
export default function StudentExamScreen() {
  const { itemValue: subject } = useParams<'PerformanceTabNavigator'>();
  const account = useAccount();
  const [details, setDetails] = useState<OnlineExamItem>();
  const exams = useLoad({
    ...getOnlineExams(placeOf(account, subject)),
    done: (listed) => takeUpKept(account, listed),
  });

  const start = (exam: OnlineExamItem) => {
    setDetails(undefined);
    void go('StartOnlineExamScreen', { itemValue: subject, examId: exam.examId });
  };

  return (
    <Screen refreshing={exams.refreshing} onRefresh={exams.refresh}>
      <Text kind="heading" center role="heading">
        {subject.subject_name}
      </Text>
      {exams.value?.length === 0 && <EmptyState icon="file-alt" text="No exam details available." />}
      <Loaded load={exams}>
        {(list) => list.map((exam) => <ExamCard key={exam.examId} exam={exam} onDetails={setDetails} />)}
      </Loaded>
      <ExamDetails exam={details} onClose={() => setDetails(undefined)} onStart={start} />
    </Screen>
  );
}

interface CardProps {
  exam: OnlineExamItem;
  onDetails: (exam: OnlineExamItem) => void;
}

function ExamCard({ exam, onDetails }: CardProps) {
  const delivery = useDeliveries()(exam.examId);
  return (
    <Card>
      <Text kind="heading">{exam.examName}</Text>
      {!!exam.examSyllabus && <Text tone="quiet">{exam.examSyllabus}</Text>}
      {listIn<{ FacultyName: string }>(exam.subjectFaculties).map(({ FacultyName }) => (
        <View key={FacultyName} style={styles.teacher}>
          <Icon name="user" size={12} color={colors.quiet} />
          <Text tone="quiet">{FacultyName}</Text>
        </View>
      ))}
      {delivery?.state !== 'refused' && !!delivery?.message && <Text>{delivery.message}</Text>}
      <NextStep exam={exam} delivery={delivery} onDetails={onDetails} />
    </Card>
  );
}

/** What can be done with an exam, or how it ended. */
function NextStep({ exam, delivery, onDetails }: CardProps & { delivery?: Delivery }) {
  const account = useAccount();
  if (isCompleted(exam)) {
    if (exam.viewStudentMarksAllowed === 'on') return <Text kind="strong">Score: {exam.obtainedScore}</Text>;
    if (exam.viewStudentPerformanceAllowed !== 'on') return <Status word="Completed" tone="green" />;
    const open = () =>
      void go('ExamPerformanceScreen', {
        examId: exam.examId,
        examname: exam.examName,
        examscore: exam.examMarks,
        negativemarking: exam.negativeMarking,
      });
    return <Button kind="tint" label="View performance" onPress={open} />;
  }
  if (!delivery || delivery.state === 'saved')
    return <Button kind="tint" label="View Details" onPress={() => onDetails(exam)} />;
  if (delivery.state === 'done') return <Status word="Submitted" tone="green" />;
  return (
    <>
      <Status word="Not submitted yet" tone={delivery.state === 'refused' ? 'red' : 'amber'} />
      {delivery.state === 'refused' && <Text>{delivery.message}</Text>}
      <Button
        kind="tint"
        label="Submit"
        loading={delivery.state === 'sending'}
        onPress={() => void deliverKeptExam(account, exam.examId)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  teacher: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
