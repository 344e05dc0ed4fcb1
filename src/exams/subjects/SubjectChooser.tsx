import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad, type Words } from '@/api';
import { type Notice, show } from '@/basics';
import { Card, colors, EmptyState, Icon, Loaded, Screen, Spinner, space, Text } from '@/components';
import type { LearnerSemester } from '@/institute';
import { useAccount } from '@/storage';
import { findSubjects, getSemesters, readSubjects, type Subject } from './requests';
import { SubjectSheet } from './SubjectSheet';

export interface SubjectChooserProps {
  /** Above the semesters. */
  hint?: string;
  noSemesters: string;
  noSubjects?: Notice;
  /** Above the subjects. */
  subjectHint?: string;
  words?: Words;
  onChoose: (subject: Subject) => void;
}

const keyOf = ({ streamid, groupid }: LearnerSemester) => `${streamid}/${groupid}`;

/** The semesters of the year, of the learner or the parent's child; each leads to its subjects. */
export function SubjectChooser(props: SubjectChooserProps) {
  const account = useAccount();
  const [opened, setOpened] = useState<{ semester: LearnerSemester; subjects: Subject[] }>();
  const [choosing, setChoosing] = useState(false);
  const semesters = useLoad(getSemesters(account));
  const [opening, setOpening] = useState('');
  const viewSubjectList = useAction({
    ask: (semester: LearnerSemester) => findSubjects(account, semester),
    mayRepeat: true,
    done: (reply, semester) => {
      const found = readSubjects(reply, semester);
      if (found.length === 0) return props.noSubjects && show(props.noSubjects);
      setOpened({ semester, subjects: found });
      setChoosing(true);
    },
    words: props.words,
  });

  return (
    <Screen refreshing={semesters.refreshing} onRefresh={semesters.refresh}>
      {semesters.value?.length === 0 ? (
        <EmptyState text={props.noSemesters} />
      ) : (
        props.hint && <Text tone="quiet">{props.hint}</Text>
      )}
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
        hint={props.subjectHint}
        title={opened?.semester.groupname}
        subjects={opened?.subjects ?? []}
        onClose={() => setChoosing(false)}
        onChoose={(subject) => {
          setChoosing(false);
          props.onChoose(subject);
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
});
