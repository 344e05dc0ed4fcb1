/*
 * Shows one course to a learner, with a fixed footer button that leads on to it. The course id
 * comes from the route, and getMyCourse loads the record that decides both the footer and the
 * body. Nothing but an existing course reaches the parts below: Next picks its button by
 * isEnrolled, and Details lays out the sections, leaving out those without content. Details also
 * runs a second load, for popular courses, whose state does not hold up the rest of the page.
 */
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { personName, plainText } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  colors,
  EmptyState,
  Icon,
  Loaded,
  Picture,
  Screen,
  Section,
  Status,
  space,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { CourseRow } from '../learning/CourseCards';
import { getTopCourses } from '../learning/courseLists';
import { getMyCourse, type MyCourse } from '../learning/requests';
import { ShareCourseLink } from '../learning/ShareCourseLink';
import { Curriculum } from './Curriculum';

/** A course that a learner has found: what it is about, by whom, and the way in. */
export default function CourseDetails() {
  const { courseId } = useParams<'CourseDetails'>();
  const load = useLoad(getMyCourse(useAccount(), courseId));
  // Undefined until the load has a value, so the footer stays away while loading as well as for a
  // course that does not exist.
  const course = load.value;
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      footer={course?.exists && <Next course={course} courseId={courseId} />}
    >
      <Loaded load={load}>
        {(found) =>
          found.exists ? (
            <Details course={found} courseId={courseId} />
          ) : (
            <EmptyState text="This course is no longer available." />
          )
        }
      </Loaded>
    </Screen>
  );
}

/**
 * Next and Details are both rendered only after exists was checked, so neither tests it again.
 */
interface Props {
  course: MyCourse;
  courseId: string;
}

/**
 * An enrolled learner goes to the course itself, and the label depends on whether learnerProgress
 * has entries: none gives "Start learning", one or more "Continue learning". Others go to
 * enrolment, and the institute's name travels with the id because LearningCourseEnroll compares it
 * with the user's organization.
 */
const Next = ({ course, courseId }: Props) =>
  course.isEnrolled ? (
    <View style={styles.enrolled}>
      <View>
        <Status word="Enrolled" tone="green" icon="check" />
      </View>
      <View style={styles.fill}>
        <Button
          full
          label={course.learnerProgress.length > 0 ? 'Continue learning' : 'Start learning'}
          onPress={() => void go('MyCourseDetails', { courseId })}
        />
      </View>
    </View>
  ) : (
    <Button
      full
      label="Enroll Now"
      onPress={() =>
        void go('LearningCourseEnrollLearnerScreen', { courseId, courseInstituteName: course.instituteName })
      }
    />
  );

function Details({ course, courseId }: Props) {
  const { courseTitle, courseDescription, courseThumbnail, units } = course;
  // Not wrapped in Loaded: while this load is pending or has failed without a value, the list
  // below is empty and its section is simply missing.
  const popular = useLoad(getTopCourses(useAccount()));
  // Leaves out the course on show. With a, b and c popular and b open, a and c remain; if b were
  // the only popular one, the section would disappear.
  const others = popular.value?.filter(({ course_id }) => course_id !== courseId) ?? [];
  return (
    <>
      <Card style={styles.head}>
        <Picture source={courseThumbnail} size={64} radius={32} />
        <Text kind="title" role="heading" style={styles.fill}>
          {courseTitle}
        </Text>
        <ShareCourseLink course={course} />
      </Card>
      {!!courseDescription && (
        <Section title="Description">
          <Text>{courseDescription}</Text>
        </Section>
      )}
      {units.length > 0 && (
        <Section title="Curriculum">
          <Curriculum units={units} />
        </Section>
      )}
      <Section title="Instructor">
        <Instructor of={course} />
      </Section>
      {others.length > 0 && (
        <Section title="Students also liked">
          {others.map((other) => (
            <CourseRow key={other.course_id} course={other} />
          ))}
        </Section>
      )}
    </>
  );
}

/**
 * The const assertion keeps the icon names as literals instead of widening them to string. They
 * also serve as React keys for the rows, so a new figure needs an icon that the others don't use.
 */
function Instructor({ of: { instructorDetails: instructor } }: { of: CourseContents }) {
  const name = personName(instructor.instructorFirstName, instructor.instructorLastName);
  const figures = [
    { icon: 'star', text: `${instructor.instructorsAverageRating} Instructor rating` },
    { icon: 'users', text: `${instructor.instructorsEnrolledStudents} Students` },
    { icon: 'book', text: `${instructor.instructorsTotalCourses} Courses` },
  ] as const;
  return (
    <Card>
      <View style={styles.head}>
        <Avatar name={name} source={instructor.instructorProfile} size={56} />
        <View style={styles.fill}>
          <Text kind="strong">{name}</Text>
          <Text tone="quiet">{plainText(instructor.instructorInstituteName)}</Text>
        </View>
      </View>
      {figures.map(({ icon, text }) => (
        <View key={icon} style={styles.figure}>
          <View style={styles.icon}>
            <Icon name={icon} size={14} color={colors.quiet} />
          </View>
          <Text>{text}</Text>
        </View>
      ))}
    </Card>
  );
}

/**
 * fill takes the width that fixed neighbours leave in a row, so long titles wrap instead of
 * pushing out the picture or button.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  figure: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  icon: { width: 20, alignItems: 'center' },
  enrolled: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
