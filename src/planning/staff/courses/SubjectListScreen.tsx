/*
 * Loads the courses assigned to the teacher and leaves showing and searching them to CourseList. A
 * pressed course is passed on whole, so the next page needs no request to name it.
 */
import { useLoad } from '@/api';
import { Screen } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getPlanningFacultyAssignedCourses } from '../requests';
import { CourseList } from './CourseList';

/** The teacher's courses of the year; each opens its dashboard. */
export default function SubjectListScreen() {
  const courses = useLoad(getPlanningFacultyAssignedCourses(useAccount()));
  return (
    <Screen ownScroll>
      <CourseList load={courses} onOpen={(course) => void go('LectureList', { items: course })} />
    </Screen>
  );
}
