/*
 * Lists the subjects of the chosen semester and leads from each to its lecture history. The
 * semester from useSemester drives the request for subjects, while a second request tells whether
 * attendance may be displayed. Subjects are held back until that second request has settled, then
 * feed the summary, the cards and the resync. What the viewer's kind allows, such as the history
 * route and the resync button, comes from the viewers table.
 */
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { Button, EmptyState, List, ProgressDialog, Screen, space, Text, touchSize } from '@/components';
import { go } from '@/navigation';
import { useLearner } from '../learner';
import { getModuleAccess, getSubjectsWithAttendance } from '../requests';
import { viewers } from '../viewers';
import { AttendanceSummary } from './AttendanceSummary';
import { SemesterTab } from './SemesterTab';
import { SubjectCard } from './SubjectCard';
import type { LearnerSubject } from './subjects';
import { useResync } from './useResync';
import { useSemester } from './useSemester';

/** A semester's subjects with the learner's attendance in each. */
export default function Courses() {
  const account = useLearner();
  const viewer = viewers[account.kind];
  const { semester, ...strip } = useSemester();
  // Displaying has three states: the answer if there is one, true after a failure, and undefined
  // while neither is known, in which case no attendance is drawn.
  const access = useLoad(getModuleAccess(account));
  // An institute that can't be asked hides nothing.
  const displayed = access.value ?? (access.failed || undefined);
  const load = useLoad(getSubjectsWithAttendance(account, semester));
  // The attendance comes with the subjects, so that they stay where they appear.
  const subjects = (!access.loading && load.value) || [];
  // Both requests are started together, as the figures and the permission to show them come from
  // different answers. The resync also runs this once its request has been accepted.
  const refresh = () => void Promise.all([load.refresh(), access.refresh()]);
  const resync = useResync(subjects, ({ batchId }) => batchId, refresh);

  // The index is found by object identity, so the semester has to be one of the strip's own
  // objects; an equal copy would give -1.
  const open = (subject: LearnerSubject) =>
    void go(viewer.historyRoute, {
      itemValue: subject,
      selectedSemister: semester ? { item: semester, index: strip.semesters.indexOf(semester) } : {},
    });

  // False without subjects, which becomes null below, so that the empty state stands without a
  // heading or a count.
  const header = subjects.length > 0 && (
    <View style={{ gap: space.page }}>
      {displayed && <AttendanceSummary name={semester?.groupname ?? ''} subjects={subjects} />}
      <View style={styles.heading}>
        <View style={{ flex: 1, minWidth: 96 }}>
          <Text kind="heading" role="heading">
            Course List
          </Text>
          <Text tone="quiet">{`${subjects.length} Courses`}</Text>
        </View>
        {viewer.takesPart && resync.offered && (
          <Button kind="plain" icon="redo" label="Resync Attendance" onPress={resync.resyncAttendance} />
        )}
      </View>
    </View>
  );

  // Without a semester the strip is what failed or must be asked again, so failure and retry
  // switch to it. Keying the list by semester mounts a new one on each change, so no scroll
  // position carries over.
  return (
    <Screen ownScroll>
      <SemesterTab {...strip} semester={semester} />
      <List
        key={semester?.groupid}
        rows={subjects}
        keyOf={({ subjectid }) => String(subjectid)}
        renderRow={(subject) => (
          <SubjectCard subject={subject} displayed={displayed} onPress={() => open(subject)} />
        )}
        header={header || null}
        empty={<EmptyState icon="calendar-alt" {...viewer.noSubjects} />}
        loading={strip.loading || load.loading || access.loading}
        failed={semester ? load.failed : strip.failed}
        retry={() => void (semester ? load : strip).refresh()}
        refreshing={load.refreshing}
        refresh={refresh}
      />
      <ProgressDialog open={resync.syncing} text="Sync in progress..." />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // The button's words end where the cards do; without it the list stays where it is.
  heading: {
    minHeight: touchSize,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    marginRight: -space.page,
  },
});
