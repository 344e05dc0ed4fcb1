/*
 * Draws the semesters as tabs and reports the one chosen; the choice itself is kept by the caller.
 */
import { StyleSheet, View } from 'react-native';
import { sameId } from '@/basics';
import { colors, TabBar, touchSize } from '@/components';
import type { LearnerSemester } from '@/institute';

interface Props {
  semesters: LearnerSemester[];
  semester?: LearnerSemester;
  selectSemister: (semester: LearnerSemester) => void;
  loading: boolean;
}

/** The strip of semesters above a learner's subjects and lectures. Its room is kept while they load. */
export function SemesterTab({ semesters, semester, selectSemister, loading }: Props) {
  // Loading is tested first: an empty list would otherwise remove the strip while its semesters
  // are still on their way.
  if (loading) return <View style={styles.room} />;
  if (semesters.length === 0) return null;
  return (
    <TabBar
      tabs={semesters.map(({ groupid, groupname }) => ({ name: String(groupid), label: groupname }))}
      value={semester && String(semester.groupid)}
      onChange={(id) => {
        // The tab bar knows just texts, so the id is matched back to its semester; an id that fits
        // none is ignored.
        const chosen = semesters.find(({ groupid }) => sameId(groupid, id));
        if (chosen) selectSemister(chosen);
      }}
    />
  );
}

const styles = StyleSheet.create({
  room: { height: touchSize + 1, backgroundColor: colors.card },
});
