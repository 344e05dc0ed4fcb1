import { StyleSheet, View } from 'react-native';
import { shortened } from '@/basics';
import { Card, Picture, Stars, Status, space, Text } from '@/components';
import type { CourseSummary } from './courseLists';

interface Props {
  course: CourseSummary;
  /** A course that can't be opened is named in full. */
  onPress?: () => void;
}

/** A course in a list. */
export const CourseRow = ({ course, onPress }: Props) => (
  <Card onPress={onPress} style={styles.row}>
    <View style={styles.words}>
      <Text kind="strong">{onPress ? shortened(course.course_name, 40, '...') : course.course_name}</Text>
      <Stars value={course.course_ratings} />
    </View>
    <Picture source={course.thumbnail} size={48} radius={24} />
  </Card>
);

/** One of the most popular courses, side by side with the others. */
export const PopularCourse = ({ course, onPress }: Props) => (
  <Card onPress={onPress} style={styles.popular}>
    <Picture source={course.thumbnail} size={48} radius={24} />
    <Text kind="strong" style={styles.name}>
      {shortened(course.course_name, 30, '...')}
    </Text>
    <Stars value={course.course_ratings} />
    <Status tone="amber" word={`Learner's - ${course.total_Learners}`} />
  </Card>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.small },
  popular: { width: 168, gap: space.small },
  // The stars of all cards stand on one line.
  name: { flexGrow: 1 },
});
