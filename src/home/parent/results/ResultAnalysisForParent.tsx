import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { snackbarWords, useAction, useLoad } from '@/api';
import { show, snackbar } from '@/basics';
import { Card, colors, EmptyState, Icon, Loaded, Screen, Spinner, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getSemesters, getSubjects, readSubjects, type Semester, type Subject } from './requests';
import { SubjectSheet } from './SubjectSheet';

const keyOf = ({ streamid, groupid }: Semester) => `${streamid}/${groupid}`;

/** The child's semesters of the year; each leads by its subjects to their exams. */
export default function ResultAnalysisForParent() {
  const account = useAccount();
  const [opened, setOpened] = useState<{ semester: Semester; subjects: Subject[] }>();
  const [choosing, setChoosing] = useState(false);
  const semesters = useLoad(getSemesters(account));
  const [opening, setOpening] = useState('');
  const viewSubjectList = useAction({
    ask: (semester: Semester) => getSubjects(account, semester),
    mayRepeat: true,
    done: (reply, semester) => {
      const found = readSubjects(reply, semester);
      if (found.length === 0) return show(snackbar("Subject's not assigned to the semester/group", 'long'));
      setOpened({ semester, subjects: found });
      setChoosing(true);
    },
    words: snackbarWords,
  });

  return (
    <Screen refreshing={semesters.refreshing} onRefresh={semesters.refresh}>
      <Text tone="quiet">Click on below semester list to check respective assigned subjects.</Text>
      {semesters.value?.length === 0 && <EmptyState text="No records found" />}
      <Loaded load={semesters} height={92}>
        {(list) =>
          list.map((semester) => (
            <Card
              key={keyOf(semester)}
              onPress={() => {
                if (viewSubjectList.running) return;
                setOpening(keyOf(semester));
                void viewSubjectList.run(semester);
              }}
            >
              <View style={styles.row}>
                <View style={styles.words}>
                  <Text kind="heading">
                    {semester.groupname}
                    {semester.default_group === 'default' && (
                      <Text tone="green"> (Current Default Group)</Text>
                    )}
                  </Text>
                  <Text tone="quiet">({semester.streamname})</Text>
                </View>
                {viewSubjectList.running && opening === keyOf(semester) ? (
                  <Spinner />
                ) : (
                  <Icon name="chevron-right" size={14} color={colors.quiet} />
                )}
              </View>
            </Card>
          ))
        }
      </Loaded>
      <SubjectSheet
        open={choosing}
        title={opened?.semester.groupname}
        subjects={opened?.subjects ?? []}
        onClose={() => setChoosing(false)}
        onChoose={(subject) => {
          setChoosing(false);
          void go('OfflineExamListForParent', { subject });
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
});
