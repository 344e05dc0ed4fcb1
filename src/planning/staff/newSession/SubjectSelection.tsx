import { useLoad } from '@/api';
import { ProgressDialog, Screen } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseList } from '../courses/CourseList';
import { getPlanningFacultyAssignedCourses } from '../requests';
import { useNewSession } from './useNewSession';

/** The course of a new session, tutorial or revision. */
export default function SubjectSelection() {
  const { sessionType } = useParams<'SubjectSelection'>().items;
  const courses = useLoad({ ...getPlanningFacultyAssignedCourses(useAccount()), onReturn: false });
  const { createSession, loadingRule } = useNewSession('courseSelection');
  return (
    <Screen ownScroll>
      <CourseList load={courses} onOpen={(course) => createSession({ course, sessionType })} />
      <ProgressDialog open={loadingRule} text="Please wait..." />
    </Screen>
  );
}
