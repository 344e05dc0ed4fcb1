import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { textIn } from '@/basics';
import { Card, EmptyState, Loaded, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { getExamMarks } from './requests';

/** The marks in the paper exams of one subject, of the learner or the parent's child. */
export default function OfflineExamList() {
  const { itemValue: subject } = useParams<'OfflineExamList'>();
  const account = useAccount();
  const forParent = account.kind === 'parent';
  const exams = useLoad(getExamMarks(account, subject));
  const count = exams.value?.length ?? 0;

  return (
    <Screen refreshing={exams.refreshing} onRefresh={exams.refresh}>
      <Text kind="heading" center role="heading">
        {subject.subject_name}
        {forParent && count > 0 && `(${count})`}
      </Text>
      {exams.value?.length === 0 && (
        <EmptyState
          icon="file-alt"
          text={forParent ? 'Not having any exams' : 'Exams are not allocated for selected subject.'}
        />
      )}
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
                    {[textIn(exam.assignedMarks) || '-', textIn(exam.totalmarks)].filter(Boolean).join('/')}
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
