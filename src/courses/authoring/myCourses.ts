import { type Reply, toList } from '@/api';
import type { Option } from '@/components';
import type { Account } from '@/storage';
import { readCard } from '../lists/card';
import { records, texts } from '../records';
import { lmsCall, updateWords } from '../requests';
import { startPlace } from '../syllabus/requests';
import type { ChosenTopics } from '../syllabus/SyllabusFields';

export type CourseStatus = 'in-progress' | 'requested-for-approval' | 'requested-for-change' | 'approved';

export const statuses: Option<CourseStatus>[] = [
  { value: 'in-progress', label: 'In progress' },
  { value: 'requested-for-approval', label: 'Approval Pending' },
  { value: 'requested-for-change', label: 'Requested for Change' },
  { value: 'approved', label: 'Approved' },
];

export interface MyCoursesFilter extends ChosenTopics {
  level: '' | 'global' | 'local';
  statuses: CourseStatus[];
  courseType: '' | 'my courses' | 'collaborative courses';
  tags: string[];
}

/** What the list is opened with. */
export const startFilter = (
  account: Account,
  { type, level = '' }: { type?: CourseStatus; level?: MyCoursesFilter['level'] } = {},
): MyCoursesFilter => ({
  level,
  statuses: type ? [type] : [],
  courseType: '',
  tags: [],
  syllabusIds: [],
  place: startPlace(account),
});

/** What is left when it is cleared: the institute's courses that the user has written alone. */
export const clearedFilter = (...start: Parameters<typeof startFilter>): MyCoursesFilter => ({
  ...startFilter(...start),
  level: 'local',
  courseType: 'my courses',
});

export const countFilters = ({ level, statuses, courseType, tags, syllabusIds }: MyCoursesFilter) =>
  [level, statuses, courseType, tags, syllabusIds].filter(({ length }) => length > 0).length;

const readMyCourse = ([courseId, record]: [string, Reply]) => ({
  ...readCard([courseId, record]),
  ...texts(record, 'totalUnits', 'totalSubunits', 'status', 'role'),
  courseCollaborated: record.courseCollaborated === 'yes',
});

const pageSize = 25;

/** The courses that the user writes, alone or with others. */
export const getMyCourses = (account: Account, filter: MyCoursesFilter) =>
  toList(
    lmsCall(account),
    '',
    'lms_getMyCoursesList',
    (page) => ({
      institute_id: account.instituteId,
      faculty_id: account.userId,
      level: filter.level,
      status: statuses
        .filter(({ value }) => filter.statuses.includes(value))
        .map(({ value }) => value)
        .join(','),
      course_type: filter.courseType,
      course_tag: filter.tags.join(','),
      syllabusIds: filter.syllabusIds,
      page_index: page + 1,
      limitPerPage: pageSize,
    }),
    {
      rows: ({ data }) => records(data).map(readMyCourse),
      keyOf: ({ courseId }) => courseId,
      pageSize,
      words: updateWords,
    },
  );
