/*
 * Puts together a page for one course from its header, three buttons and its list of sessions. The
 * buttons are given to the list as its header instead of being placed above it, so they belong to
 * its content.
 */
import { View } from 'react-native';
import { Button, space } from '@/components';
import { go, useParams } from '@/navigation';
import { CourseHeader } from './CourseHeader';
import { SubjectDetails } from './SubjectDetails';

/** The sessions of a course on a page of their own, with the ways to its syllabus and outcomes. */
export default function CourseSessionList() {
  // The parameter "items" holds a single course. The screens opened below expect the same course
  // under "item".
  const { items: course, sessionId } = useParams<'CourseSessionList'>();
  const ways = [
    { label: 'View Syllabus', open: () => go('ViewSyllabusScreen', { item: course }) },
    { label: 'View Course Outcome', open: () => go('ViewCourseOutcome', { item: course }) },
    { label: 'View Unit Outcome', open: () => go('ViewUnitOutcomeScreen', { item: course }) },
  ];
  return (
    <View style={{ flex: 1 }}>
      <CourseHeader course={course} />
      <SubjectDetails
        course={course}
        sessionId={sessionId}
        place="courseSessionList"
        header={
          <View style={{ gap: space.small }}>
            {ways.map(({ label, open }) => (
              <Button key={label} full kind="tint" label={label} onPress={() => void open()} />
            ))}
          </View>
        }
      />
    </View>
  );
}
