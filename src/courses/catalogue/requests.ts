import { makeApiCall, type Reply, toList } from '@/api';
import { listIn } from '@/basics';
import type { Account } from '@/storage';
import { readCard } from '../lists/card';
import { records, texts } from '../records';
import { lmsCall, updateWords, userRole } from '../requests';
import { type CourseFilter, noFilter } from '../syllabus/CourseFilters';

export type LearningStatus = '' | 'completed' | 'in-progress' | 'not-yet-started';

/** What narrows the courses that somebody may take. */
export interface CatalogueFilter extends CourseFilter {
  status: LearningStatus;
  tags: string[];
}

export const noCatalogueFilter: CatalogueFilter = { ...noFilter, status: '', tags: [] };

/** Which of its courses the dashboard counts: those of the own institute, or all that the user takes. */
export interface CountedCourses {
  onlyInstitute?: boolean;
  totalAssignedCourse?: boolean;
}

/** With what the catalogue opens. */
export interface CatalogueStart extends CountedCourses {
  type?: LearningStatus;
  level?: 'global' | '';
}

const readCourseToTake = (entry: [string, Reply]) => ({
  ...readCard(entry),
  ...texts(entry[1], 'learnerProgressStatus'),
});

/** A course as the catalogue shows it. */
export type CourseToTake = ReturnType<typeof readCourseToTake>;

const pageSize = 25;

export const catalogueAction = 'lms_getCourseListByFilterForLearner';

export const getCatalogue = (account: Account, filter: CatalogueFilter, counted: CountedCourses) =>
  toList<CourseToTake, string[]>(
    lmsCall(account),
    '',
    catalogueAction,
    (page) => ({
      user_id: account.userId,
      user_role: userRole(account),
      instructor_ids: filter.instructorIds.length > 0 ? filter.instructorIds : '',
      level: filter.level,
      syllabus_ids: filter.syllabusIds,
      status: filter.status,
      offset: page * pageSize,
      limit: pageSize,
      courseTextId: filter.courseId,
      coursetags: filter.tags.join(','),
      // Every course is.
      fee_type: 'free',
      institute_id: account.instituteId,
      request_from_dashboard_for_institute_level: String(!!counted.onlyInstitute),
      request_from_dashboard_for_my_learning_total: String(!!counted.totalAssignedCourse),
    }),
    {
      rows: ({ data }) => records(data).map(readCourseToTake),
      keyOf: ({ courseId }) => courseId,
      /** The tags that many look for. */
      beside: ({ trendingTags }) =>
        listIn<Reply>(trendingTags)
          .flatMap((record) => texts(record, 'tags').tags.split(','))
          .filter((tag) => tag.trim()),
      pageSize,
      words: updateWords,
    },
  );

/** Enrols whoever asks; `answers` is the answered registration form. */
export const enrol = (account: Account, courseId: string, answers: string) =>
  makeApiCall[account.kind]('api-app/lms/lms.php', 'lms_assignCourse', {
    institute_id: account.instituteId,
    course_id: courseId,
    email_id: '',
    assigned_by: 0,
    enroll_type: 'self-enrolled',
    user_ids: [account.userId],
    user_role: userRole(account),
    stream_id: 0,
    group_id: 0,
    aca_yr: 6,
    custom_registration_form_json: answers,
  });
