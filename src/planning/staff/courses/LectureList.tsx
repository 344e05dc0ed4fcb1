/*
 * Shows one course under its header, with a tab each for lectures, syllabus, course outcomes and
 * unit outcomes. The course comes from the route and is handed to every tab, and each view loads
 * its own data.
 */
import { View } from 'react-native';
import { Tabs } from '@/components';
import { useParams } from '@/navigation';
import { CourseHeader } from './CourseHeader';
import { Outcomes } from './Outcomes';
import { SubjectDetails } from './SubjectDetails';
import { CourseSyllabusView } from './Syllabus';

/** One course of the teacher: its lectures, its syllabus and what learners get out of it. */
export default function LectureList() {
  const { items: course, sessionId } = useParams<'LectureList'>();
  return (
    <View style={{ flex: 1 }}>
      <CourseHeader course={course} />
      <Tabs
        swipes
        tabs={[
          {
            name: 'SubjectDetails',
            label: 'Lectures',
            // No place is given, so the sessions fall back to "courseLectures", with lecture
            // wording and the item for updating attendance.
            render: () => <SubjectDetails course={course} sessionId={sessionId} />,
          },
          { name: 'Syllabus', label: 'Syllabus', render: () => <CourseSyllabusView course={course} /> },
          {
            name: 'CourseOutcome',
            label: 'Course Outcome',
            // The value of "of" is a screen name that serves as the key of a kind of outcome; no
            // navigation happens here.
            render: () => <Outcomes course={course} of="ViewCourseOutcome" />,
          },
          {
            name: 'UnitOutcome',
            label: 'Unit Outcome',
            render: () => <Outcomes course={course} of="ViewUnitOutcomeScreen" />,
          },
        ]}
      />
    </View>
  );
}
