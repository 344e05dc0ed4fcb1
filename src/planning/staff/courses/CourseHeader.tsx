/*
 * Shows the head of a course page: where the course belongs, its subject, and its choice, type and
 * batch. Both lines of detail are joined by the same helper, so a missing part leaves no stray
 * separator.
 */
import { StyleSheet, View } from 'react-native';
import { commonFunction } from '@/basics';
import { colors, Icon, space, Text } from '@/components';
import type { AssignedCourse } from '../model/courses';

/**
 * Undefined and empty parts drop out: "CS301", undefined and "Semester 5" give "CS301 | Semester
 * 5".
 */
const line = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' | ');

/** Which course a page is about. */
export function CourseHeader({ course }: { course: AssignedCourse }) {
  const { courseCode, streamName, semesterName, subjectName, subjectChoice, subjectType, batchName } = course;
  // Without a code, stream and semester this is an empty string, and the row above the subject is
  // left out altogether.
  const place = line(courseCode, streamName, semesterName);
  return (
    <View style={styles.header}>
      {!!place && (
        <Text kind="note" tone="quiet">
          {place}
        </Text>
      )}
      <Text kind="heading" role="heading">
        {subjectName}
      </Text>
      <View style={styles.line}>
        <Icon name="book-open" size={14} color={colors.quiet} />
        <Text tone="quiet" style={{ flex: 1 }}>
          {line(...[subjectChoice, subjectType, batchName].map(commonFunction.toCamelCase))}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    gap: space.tiny,
    paddingHorizontal: space.page,
    paddingTop: space.medium,
    paddingBottom: space.tiny,
    backgroundColor: colors.card,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
