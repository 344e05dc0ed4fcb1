/*
 * Answers the dashboard's question of how many courses the asking account studies. The courses are
 * a part of the world, each with a set of learner ids, and the handler counts those whose set
 * holds the account's id.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { part } from '#portal/world';

interface Course {
  id: string;
  title: string;
  /** Ids of those who study it. */
  studiedBy: Set<string>;
}

export const allCourses = part<Course[]>(() => [
  { id: '2101', title: 'Python for Data Work', studiedBy: new Set(['4117', '4118', '4121']) },
  { id: '2102', title: 'Clear Technical Writing', studiedBy: new Set(['4117', '311']) },
  { id: '2103', title: 'First Aid', studiedBy: new Set(['4117', '4302']) },
]);

export const courses: Handlers = {
  'api-app/lms/lms.php': {
    lms_getInstructorCourseCountsForDashboard: own('faculty_id', ({ account, world }) =>
      ok({
        myLearningCoursesCount: allCourses(world).filter(({ studiedBy }) => studiedBy.has(account.id)).length,
      }),
    ),
  },
};
