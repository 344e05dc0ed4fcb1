import type { Account } from '@/storage';
import { texts } from '../records';
import { askLms, lmsLoad, updateWords } from '../requests';
import type { CoursePicture } from './thumbnail/ThumbnailField';

const countsAction = 'lms_getInstructorCourseCountsForDashboard';

/** How many courses there are to teach and to learn. */
export const getCourseCounts = (account: Account) =>
  lmsLoad(
    account,
    countsAction,
    { institute_id: account.instituteId, faculty_id: account.userId },
    (reply) =>
      texts(
        reply,
        'globalCoursesCount',
        'totalInstituteLevelCourses',
        'myCoursesCount',
        'inProgressCoursesCount',
        'requestedForApprovalCoursesCount',
        'requestedForChangeCoursesCount',
        'approvedCoursesCount',
        'myLearningCoursesCount',
        'myCompletedCourses',
        'myInProgressCourses',
        'myNotYetStartedCourses',
      ),
    { words: updateWords },
  );

export type CourseCounts = ReturnType<ReturnType<typeof getCourseCounts>['read']>;

export interface NewCourse {
  title: string;
  description: string;
  picture?: CoursePicture;
}

/** What shows that there is a new course. */
export const newCourseChanges = [countsAction, 'lms_getMyCoursesList'];

export const addCourse = (account: Account, { title, description, picture }: NewCourse) =>
  askLms(account, 'lms_addCourse', {
    institute_id: account.instituteId,
    ...(account.streamId && { sid: account.streamId }),
    faculty_id: account.userId,
    title,
    description,
    extension: picture?.extension,
    file: picture?.base64,
  });
