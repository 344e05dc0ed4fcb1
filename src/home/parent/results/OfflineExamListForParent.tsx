import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { Card, EmptyState, Loaded, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { getExams } from './requests';

/** The child's marks in the paper exams of one subject. */
export default function OfflineExamListForParent() {
  const { subject } = useParams<'OfflineExamListForParent'>();
  const account = useAccount();
  const exams = useLoad(getExams(account, subject));
  const count = exams.value?.length ?? 0;

  return (
    <Screen refreshing={exams.refreshing} onRefresh={exams.refresh}>
      <Text kind="heading" role="heading">
        {subject.subject_name}
        {count > 0 && `(${count})`}
      </Text>
      {exams.value?.length === 0 && <EmptyState icon="file-alt" text="Not having any exams" />}
      <Loaded load={exams} height={92}>
        {(list) =>
          list.map((exam, at) => (
            <Card key={at}>
              <View style={styles.row}>
                <View style={styles.title}>
                  <Text tone="quiet">Title</Text>
                  <Text>{exam.examname}</Text>
                </View>
                <View style={styles.marks}>
                  <Text tone="quiet">Marks</Text>
                  <Text kind="strong" style={styles.number}>
                    {`${exam.assignedMarks}/${exam.totalmarks}`}
                  </Text>
                </View>
              </View>
            </Card>
          ))
        }
      </Loaded>
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.page },
  title: { flex: 1, gap: space.tiny },
  marks: { alignItems: 'flex-end', gap: space.tiny },
  number: { fontVariant: ['tabular-nums'] },
});
