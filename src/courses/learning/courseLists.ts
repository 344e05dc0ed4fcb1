/*
 * Describes the requests behind the learner's course lists and how their replies are read. The
 * account picks the caller and the institute, and the course replies all pass through
 * readSummaries, so that the lists share one shape and one key. Paged lists count from 0 while the
 * portal counts from 1: page 0 is asked for as page_index 1. getInstructors borrows its request
 * from getStaff and replaces only the words.
 */
import { type Accept, makeApiCall, noConnection, orderedRecords, type Reply, toList, toLoad } from '@/api';
import { toast } from '@/basics';
import { getStaff } from '@/institute';
import type { Account } from '@/storage';
import { texts } from '../records';
import type { CourseFilter } from '../syllabus/CourseFilters';
import { script, studyWords } from './requests';

/**
 * A count that is missing or no number becomes NaN and then 0, so the lists can calculate with it.
 */
const readSummary = (record: Reply) => ({
  ...texts(record, 'course_id', 'course_name', 'thumbnail'),
  /** Of five; 0 when there is none. */
  course_ratings: Number(record.course_ratings) || 0,
  total_Learners: Number(record.total_Learners) || 0,
});

/** A course as the lists show it. */
export type CourseSummary = ReturnType<typeof readSummary>;

/**
 * The courses come under courseList, but orderedRecords is given a reply with its records under
 * data, hence the copy.
 */
const readSummaries = (reply: Reply): CourseSummary[] =>
  orderedRecords<Reply>({ ...reply, data: reply.courseList }).map(readSummary);

/** These answers say it as a text or as a truth value. */
const accept: Accept = ({ success }) => !!success && success !== 'false';
const keyOf = ({ course_id }: CourseSummary) => course_id;

const listWords = {
  offline: noConnection.retryToast,
  failed: toast('Something went wrong while getting the list, please try again later'),
};

export const getTopCourses = ({ kind, instituteId }: Account) =>
  toLoad(makeApiCall[kind], script, 'getTopRankedCourseDetails', { instituteId }, readSummaries, {
    accept,
    words: listWords,
  });

export interface CoursesWanted extends CourseFilter {
  courseName: string;
  selectedCategory: string;
  /**
   * Used both as the limit in the request and as the page size, so that the two can't drift apart.
   */
  limit: 25 | 10;
}

/** Every course that the learner may take. */
export const getAllCourses = ({ kind, instituteId }: Account, wanted: CoursesWanted) =>
  toList(
    makeApiCall[kind],
    script,
    'getAllCourseDetails',
    (page) => ({
      limit: wanted.limit,
      instituteId,
      page_index: page + 1,
      syllabusIds: wanted.syllabusIds,
      selectedCourseId: wanted.courseId,
      selectedLevel: wanted.level,
      courseName: wanted.courseName,
      selectedCategory: wanted.selectedCategory,
      instructorIds: wanted.instructorIds,
    }),
    {
      accept,
      rows: readSummaries,
      keyOf,
      // Number(null) would be 0 and look like an empty catalogue; a missing total has to stay NaN,
      // which means unknown.
      total: ({ totalRecords }) => Number(totalRecords ?? Number.NaN),
      pageSize: wanted.limit,
      words: listWords,
    },
  );

/**
 * These texts go to the portal unchanged as selectedStatus, so renaming one changes the request.
 */
export type StudyStatus = '' | 'completed' | 'in-progress';

/** The courses in which the learner is enrolled. */
export const getMyCourses = (
  { kind, instituteId, userId }: Account,
  selectedStatus: StudyStatus,
  courseName: string,
) =>
  toList(
    makeApiCall[kind],
    script,
    'getMyCoursesDetails',
    (page) => ({
      limit: 10,
      userId,
      instituteId,
      page_index: page + 1,
      selectedStatus,
      courseName,
      userRole: 'learner',
    }),
    { accept, rows: readSummaries, keyOf, pageSize: 10, words: studyWords },
  );

/** The first ten whose names match. */
export const getInstructors = (account: Account, search: string) => ({
  ...getStaff(
    account,
    { search, limit: 10, firstOnly: true },
    { status: '', role: '', selectedStream: '', selectedDepartment: '' },
  ),
  words: studyWords,
});
