/*
 * Shows a list of courses with a search field above it and reports the one that is pressed. The
 * courses come in as a load owned by the caller; only the search text is kept here. Searching
 * filters the courses already loaded, so typing sends no request.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { commonFunction } from '@/basics';
import { Card, colors, EmptyState, Icon, List, SearchField, Status, space, Text } from '@/components';
import { type AssignedCourse, coursesFound, isPractical } from '../model/courses';

interface Props {
  /**
   * Its loading, failed and refreshing states go on to the list. Failure is passed on only while
   * there are no courses, so a refresh that fails does not hide courses that are still there.
   */
  load: Load<AssignedCourse[]>;
  onOpen: (course: AssignedCourse) => void;
}

/** The courses that a teacher has, with a search. */
export function CourseList({ load, onOpen }: Props) {
  // An empty search shows the courses as they came, without going through coursesFound.
  const [search, setSearch] = useState('');
  // This unfiltered list also picks the words for an empty page: if it has courses, the search
  // found none of them; if not, none are assigned. A row needs semester, subject and batch
  // together as its key, because one subject may be taught to several batches.
  const courses = load.value ?? [];
  return (
    <List
      rows={search ? coursesFound(courses, search) : courses}
      keyOf={({ semesterId, subjectId, batchId }) => [semesterId, subjectId, batchId].join('-')}
      renderRow={(course) => <CourseCard course={course} onPress={() => onOpen(course)} />}
      header={
        <SearchField
          pause={0}
          placeholder="Search by Course Code or Course Name"
          value={search}
          onChange={setSearch}
        />
      }
      loading={load.loading}
      failed={load.failed && courses.length === 0}
      refreshing={load.refreshing}
      refresh={() => void load.refresh()}
      empty={
        courses.length > 0 ? (
          <EmptyState icon="graduation-cap" text="Searched course not found" />
        ) : (
          <EmptyState
            icon="graduation-cap"
            title="Courses are not assigned yet"
            text="You can reach to your administrator to get courses assigned to you."
          />
        )
      }
    />
  );
}

function CourseCard({ course, onPress }: { course: AssignedCourse; onPress: () => void }) {
  const { courseCode, subjectName, subjectType, subjectChoice, batchName, streamName, semesterName } = course;
  // Practicals get a flask in amber, other courses a book in blue; the status below follows the
  // same choice.
  const practical = isPractical(course);
  // Only the choice is recased, and blank parts are dropped before joining. Without a subject
  // type, the choice and the batch stand next to each other with a single separator.
  const kind = [commonFunction.toCamelCase(subjectChoice), subjectType, batchName]
    .filter(Boolean)
    .join(' | ');
  return (
    <Card onPress={onPress} style={styles.card}>
      <View style={[styles.badge, practical && { backgroundColor: colors.amberTint }]}>
        <Icon
          name={practical ? 'flask' : 'book-open'}
          size={18}
          color={practical ? colors.amber : colors.blue}
        />
      </View>
      <View style={styles.words}>
        {!!courseCode && <Text kind="strong">{courseCode}</Text>}
        <Text kind="heading">{subjectName}</Text>
        <Text tone="quiet">{`${streamName} | ${semesterName}`}</Text>
        <View style={{ flexDirection: 'row' }}>
          <Status word={kind} tone={practical ? 'amber' : 'blue'} />
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: space.medium },
  badge: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blueTint,
  },
  words: { flex: 1, minWidth: 0, gap: space.tiny },
});
