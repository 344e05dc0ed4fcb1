import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noConnection, useLoad, useReturn } from '@/api';
import { sameId } from '@/basics';
import { Card, Choice, colors, EmptyState, ErrorState, Icon, List, Screen, space, Text } from '@/components';
import {
  FacultyAcademicYearSelection,
  getSemestersWithStudents,
  type SemesterWithStudents,
} from '@/institute';
import { go } from '@/navigation';
import { type Id, useAccount, useStored } from '@/storage';
import { streamOptions } from '../../settings/streams';

/** The semesters of one of the member's streams. */
export default function FacultySemesterDetailsScreen() {
  const stored = useStored();
  const account = useAccount();
  const streams = stored.facultyData?.streamList ?? [];
  // A stream picked here counts until the list loads again; the settings keep theirs.
  const [picked, setPicked] = useState<Id>();
  const wanted = String(picked ?? stored.facultyStreamDetails?.streamId);
  const stream = streams.find(({ Id }) => sameId(Id, wanted));

  const semesters = useLoad({
    ...getSemestersWithStudents(account, stream?.Id),
    onReturn: picked === undefined,
    words: { offline: noConnection.retryToast },
  });
  const forgetPicked = () => setPicked(undefined);
  useReturn(forgetPicked);

  const rows = semesters.value ?? [];
  const none = !stream ? (
    <EmptyState text="Please select a Stream to see the Student details." />
  ) : semesters.failed ? (
    <ErrorState text="Semesters Not Found." onRetry={semesters.refresh} />
  ) : (
    <EmptyState text="No Semester details available. Please connect with Team ORVASTINE." />
  );

  return (
    <Screen ownScroll>
      <List
        rows={rows}
        keyOf={({ value }) => value}
        renderRow={(semester) => <SemesterCard semester={semester} streamId={stream?.Id} />}
        header={
          <View style={styles.pickers}>
            <FacultyAcademicYearSelection hideLabel onAcademicYearCgange={forgetPicked} />
            <Choice
              label="Stream"
              hideLabel
              placeholder="Select Stream"
              options={streamOptions(streams)}
              value={stream && String(stream.Id)}
              onChange={setPicked}
            />
          </View>
        }
        loading={semesters.loading}
        empty={none}
        refreshing={semesters.refreshing}
        refresh={() => (picked === undefined ? void semesters.refresh() : forgetPicked())}
      />
    </Screen>
  );
}

function SemesterCard({ semester, streamId }: { semester: SemesterWithStudents; streamId?: Id }) {
  const { value, label, students } = semester;
  return (
    <Card
      onPress={() =>
        go('FacultyStudentDetailsScreen', {
          groupId: value,
          selectedStreamId: streamId,
          semesterName: label,
        })
      }
      style={styles.card}
    >
      <Icon name="users" color={colors.blue} />
      <View style={styles.words}>
        <Text kind="heading">{label}</Text>
        {students !== undefined && <Text tone="quiet">{`Students: ${students}`}</Text>}
      </View>
      <Icon name="chevron-right" size={14} color={colors.quiet} />
    </Card>
  );
}

const styles = StyleSheet.create({
  pickers: { gap: space.medium },
  card: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1 },
});
