/*
 * Answers searches, lists and counts over the courses without changing them. For searches, found
 * first narrows the courses to those the account may see; then small tests, one for each
 * criterion, let a course pass when their criterion is empty. What is left is cut to a page and
 * turned into cards or summaries. Lists of somebody's own courses start from allCourses instead,
 * so that unapproved or otherwise hidden courses still show up for the people who write or study
 * them.
 */
import { type Asked, type Handler, type Handlers, ok, own, type Payload } from '#portal/handlers';
import type { Account } from '#portal/institute/people';
import { listed, pageOf, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import {
  allCourses,
  type Course,
  enrolmentOf,
  isAuthor,
  itemsOf,
  learningStatus,
  published,
  type Status,
  statusOf,
} from './courseData';
import { cardRecord, mapOf, ratingOf, statusTexts } from './courseRecords';

/** What somebody may find: courses open to everybody, and those of the own institute. */
const found = (world: World, { instituteId }: Account) =>
  allCourses(world).filter(
    (course) =>
      published(course).length > 0 && (course.level === 'global' || course.instituteId === instituteId),
  );

/**
 * One shared topic is enough, whether the unit or one of its items teaches it. Stored ids are
 * texts and includes compares strictly, so the wanted ids are turned into texts first: 7 finds
 * '7'.
 */
const teaches = (course: Course, topicIds: unknown[]) =>
  topicIds.length === 0 ||
  [...course.units, ...itemsOf(course.units)].some((one) =>
    one.topicIds.some((id) => topicIds.map(String).includes(id)),
  );

/**
 * Any one of the wanted tags will do. They are trimmed and put in lower case first, so 'Python,
 * art' finds a course tagged 'python'.
 */
const hasTag = ({ tags }: Course, wanted: string) =>
  !wanted || wanted.split(',').some((tag) => tags.includes(tag.trim().toLowerCase()));

/**
 * A level other than 'global' means the own institute, whatever level the course has. A global
 * course of that institute therefore passes for 'local' as well.
 */
const isOfLevel = (course: Course, level: string, { instituteId }: Account) =>
  !level ||
  (level.toLowerCase() === 'global' ? course.level === 'global' : course.instituteId === instituteId);

/**
 * Takes the id or the text id, but whole: both '2101' and 'COURSE-2101' name the same course.
 */
const isNamed = ({ id, textId }: Course, wanted: unknown) => !wanted || [id, textId].includes(String(wanted));

/**
 * Undefined for somebody who is not enrolled, so filtering by a status leaves out courses that the
 * person does not study.
 */
const statusIn = (course: Course, userId: string) => {
  const enrolment = enrolmentOf(course, userId);
  return enrolment && learningStatus(course, enrolment);
};

const learningTexts = {
  completed: 'Completed',
  'in-progress': 'In progress',
  'not-yet-started': 'Not yet started',
};

const forStudy = own('user_id', ({ payload, account, world }) => {
  // These flags arrive as text; a boolean true would not switch them on.
  const ofInstitute = payload.request_from_dashboard_for_institute_level === 'true';
  const ownOnly = payload.request_from_dashboard_for_my_learning_total === 'true';
  // The conditions are joined by "and", and each one falls away when its field is empty. The
  // syllabus_ids must be a list even when nothing is wanted, since teaches reads its length.
  const courses = found(world, account).filter(
    (course) =>
      (!ofInstitute || course.instituteId === account.instituteId) &&
      (!ownOnly || enrolmentOf(course, account.id)) &&
      (!payload.status || statusIn(course, account.id) === payload.status) &&
      (!payload.instructor_ids ||
        payload.instructor_ids.some((id: unknown) => sameId(id, course.createdBy))) &&
      isOfLevel(course, payload.level, account) &&
      isNamed(course, payload.courseTextId) &&
      hasTag(course, payload.coursetags) &&
      teaches(course, payload.syllabus_ids),
  );
  // The offset and limit must be numbers, because + would join two texts: '10' and '10' would end
  // the slice at '1010'. The trending tags come from the first five matches, whichever page is
  // asked for.
  return ok({
    data: mapOf(courses.slice(payload.offset, payload.offset + payload.limit), (course) => {
      const status = statusIn(course, account.id);
      return {
        ...cardRecord(world, course),
        learnerProgressStatus: status ? learningTexts[status] : 'Not enrolled',
      };
    }),
    trendingTags: courses.slice(0, 5).map(({ tags }) => ({ tags: tags.join(',') })),
  });
});

const summaries = (world: World, courses: Course[]) => {
  // An empty thumbnail stays empty instead of being made into an address. Learners are counted by
  // enrolment, self-enrolled and assigned alike.
  const { data, sortedIdArray } = listed(
    courses.map((course) => ({
      course_id: course.id,
      course_name: course.title,
      thumbnail: course.thumbnail && world.url(course.thumbnail),
      course_ratings: ratingOf(course),
      total_Learners: course.enrolments.length,
    })),
    'course_id',
  );
  return { courseList: data, sortedIdArray };
};

/**
 * Finds part of a title without regard to case, so 'writ' finds 'Clear Technical Writing'. An
 * empty name matches every title.
 */
const isCalled = ({ title }: Course, name: string) => title.toLowerCase().includes(name.trim().toLowerCase());

/**
 * The total is that of the matches before paging, which a client needs to work out the number of
 * pages.
 */
const pageOfSummaries = ({ payload, world }: Asked, courses: Course[]) =>
  ok({
    ...summaries(world, pageOf(courses, payload.page_index, payload.limit)),
    totalRecords: courses.length,
  });

/**
 * The learners' search: the same tests as forStudy under other field names, but with no condition
 * on enrolment or progress. Both instructorIds and syllabusIds must be lists; an empty one sets no
 * condition.
 */
const filtered: Handler = (asked) => {
  const { payload, account, world }: { payload: Payload; account: Account; world: World } = asked;
  const courses = found(world, account).filter(
    (course) =>
      isCalled(course, payload.courseName) &&
      isNamed(course, payload.selectedCourseId) &&
      isOfLevel(course, payload.selectedLevel, account) &&
      hasTag(course, payload.selectedCategory) &&
      (payload.instructorIds.length === 0 ||
        payload.instructorIds.some((id: unknown) => sameId(id, course.createdBy))) &&
      teaches(course, payload.syllabusIds),
  );
  return pageOfSummaries(asked, courses);
};

const count = (courses: Course[], is: (course: Course) => boolean) => courses.filter(is).length;

/** Courses as their authors, staff and learners look for them. */
export const catalogue: Handlers = {
  'api-app/lms/lms.php': {
    lms_getInstructorCourseCountsForDashboard: own('faculty_id', ({ account, world }) => {
      const courses = allCourses(world);
      // Courses the person created; those shared through a collaboration are not counted.
      const mine = courses.filter(({ createdBy }) => createdBy === account.id);
      const learnt = courses.filter((course) => enrolmentOf(course, account.id));
      const ofStatus = (status: Status) => count(mine, (course) => statusOf(course) === status);
      // Counts within the courses the person studies, while ofStatus counts within those the
      // person wrote.
      const learning = (status: string) => count(learnt, (course) => statusIn(course, account.id) === status);
      // The first two counts overlap, because a global course of the own institute belongs to
      // both. For institute '21' the starting courses give 3 global and 2 of the institute, and
      // those 2 are among the 3.
      return ok({
        globalCoursesCount: count(found(world, account), ({ level }) => level === 'global'),
        totalInstituteLevelCourses: count(
          found(world, account),
          ({ instituteId }) => instituteId === account.instituteId,
        ),
        myCoursesCount: mine.length,
        inProgressCoursesCount: ofStatus('in-progress'),
        requestedForApprovalCoursesCount: ofStatus('requested-for-approval'),
        requestedForChangeCoursesCount: ofStatus('requested-for-change'),
        approvedCoursesCount: ofStatus('approved'),
        myLearningCoursesCount: learnt.length,
        myCompletedCourses: learning('completed'),
        myInProgressCourses: learning('in-progress'),
        myNotYetStartedCourses: learning('not-yet-started'),
      });
    }),
    lms_getMyCoursesList: own('faculty_id', ({ payload, account, world }) => {
      // Splitting an empty text gives one empty entry; filtering it out leaves an empty list,
      // which means every status.
      const statuses = payload.status.split(',').filter(Boolean);
      const courses = allCourses(world).filter((course) => {
        const isMine = course.createdBy === account.id;
        // A course type other than these two gives undefined. The test below is against false, so
        // then both created and shared courses pass.
        const wanted = { 'my courses': isMine, 'collaborative courses': !isMine }[
          payload.course_type as string
        ];
        return (
          isAuthor(course, account.id) &&
          wanted !== false &&
          (!payload.level || course.level === payload.level) &&
          (statuses.length === 0 || statuses.includes(statusOf(course))) &&
          hasTag(course, payload.course_tag) &&
          teaches(course, payload.syllabusIds)
        );
      });
      return ok({
        data: mapOf(pageOf(courses, payload.page_index, payload.limitPerPage), (course) => ({
          ...cardRecord(world, course),
          totalUnits: course.units.length,
          totalSubunits: course.units.flatMap(({ items }) => items).length,
          courseCollaborated: course.collaborations.length > 0 ? 'yes' : 'no',
          status: statusTexts[statusOf(course)],
          role: course.createdBy === account.id ? 'creator' : 'collaborator',
        })),
      });
    }),
    lms_getCourseListByFilterForLearner: forStudy,
  },
  'api-app/lms/lmsStudentAccount.php': {
    // Best rating first. Sorting is stable, so courses with equal ratings keep the order of the
    // course list.
    getTopRankedCourseDetails: ({ account, world }) =>
      ok(
        summaries(
          world,
          [...found(world, account)]
            .sort((one, other) => Number(ratingOf(other)) - Number(ratingOf(one)))
            .slice(0, 10),
        ),
      ),
    getAllCourseDetails: filtered,
    getMyCoursesDetails: own('userId', (asked) => {
      const { payload, account, world } = asked;
      // Starts from allCourses, so an enrolled learner still sees a course that found would no
      // longer offer.
      const courses = allCourses(world).filter(
        (course) =>
          enrolmentOf(course, account.id) &&
          isCalled(course, payload.courseName) &&
          (!payload.selectedStatus || statusIn(course, account.id) === payload.selectedStatus),
      );
      return pageOfSummaries(asked, courses);
    }),
  },
};
