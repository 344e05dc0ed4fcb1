import { CommonServerLearnerAPI, makeApiCall, noConnection, orderedRecords, toLoad } from '@/api';
import { snackbar, toast } from '@/basics';
import { feeSummary } from '@/fees';
import { isApproved } from '@/notices';
import { getLatestNotifications } from '@/notifications';
import { type Account, filled, type Id, type Stored, store } from '@/storage';
import { neighbours } from '../rankers';

export interface Event {
  uniqueId: Id;
  facultyName: string;
  bannerImage: string;
  eventTitle: string;
  startDateReadable: string;
}

export interface Notice {
  noticeId: Id;
  title: string;
  formattedNoticeDate: string;
  status?: string;
}

export interface Mentor {
  mentorName: string;
  displayPic: string;
}

// What the portal is asked for the home. The texts without a connection differ by request.
const checkConnection = { offline: toast('Please Check Your Internet Connection') };

const placementCounts = ['requestForChangeOpeningCount', 'requestForChangeTrainingCount'] as const;

/** The placement counts are kept for the placement screens; the home only needs to know that they came. */
export const getDashboardData = ({ userId, instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/tnp/trainingAndPlacement.php',
    'tnp_getLearnerDashboardCounts',
    { student_id: userId, institute_id: instituteId },
    (reply): Stored => {
      const counted = placementCounts.filter((name) => Number(reply[name]));
      return Object.fromEntries(counted.map((name) => [name, String(reply[name])]));
    },
    // The learner may have signed out while the portal answered.
    { done: (counts) => store.now().studentData?.studentId === userId && store.setAll(counts) },
  );

const count = (value: unknown) => Number(value) || 0;

export const getAssignmentCountOfStudent = ({ userId, yearId }: Account) =>
  toLoad(
    CommonServerLearnerAPI.postApiCall,
    'api-app/learner/assignments.php',
    'getAssignmentCountOfStudent',
    { acayr: yearId, stuId: userId },
    ({ data }) => ({
      total: count(data?.totalAssignmentsCount),
      pending: count(data?.pendingAssignmentsCount),
    }),
  );

export const getCourseCountOfStudent = ({ userId, instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/lms/lms.php',
    'lms_getInstructorCourseCountsForDashboard',
    { institute_id: instituteId, faculty_id: userId },
    (reply) => count(reply.myLearningCoursesCount),
    { words: { offline: noConnection.retryToast } },
  );

/** Whether the institution shows fees to its learners. */
export const getFeesConfiguration = ({ instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/fees/feesLearner.php',
    'GetFeesConfiguration',
    { iid: instituteId },
    (reply) => String(reply.display_fees_module).toLowerCase() === 'on',
    { words: { offline: toast('Please Check Your Internet Connection.') } },
  );

export const getLearnerFeesDashboardCountDetails = ({ userId, instituteId, yearId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/fees/feesLearner.php',
    'getLearnerFeesDashboardCountDetails',
    { institute_id: instituteId, aca_yr: yearId, student_id: userId },
    (reply) => feeSummary(reply.data),
    { words: checkConnection },
  );

export const getLearnerNotifications = (account: Account) => ({
  ...getLatestNotifications(account),
  words: checkConnection,
});

/** Null when no mentor is assigned. */
export const getMentorDetails = ({ userId, instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/mentoring/mentoring.php',
    'GetAssignedMentorDetails',
    { institute_id: instituteId, mentee_id: userId },
    ({ data }): Mentor | null => (filled(data?.mentorName) ? data : null),
    { words: checkConnection },
  );

export const getEventDetails = ({ instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/event/postEvent.php',
    'getEventDashboardList',
    {
      iid: instituteId,
      pageIndex: 1,
      limitPerPage: 2,
      today: false,
      upcoming: false,
      searchTitle: '',
      eventCategory: '',
      eventType: '',
      fromDate: '',
      toDate: '',
      postedBy: '',
    },
    (reply) => orderedRecords<Event>(reply),
    { words: checkConnection },
  );

export const getNoticeDetails = ({ userId, instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/notice/notice.php',
    'getNoticeList',
    {
      institute_id: instituteId,
      user_id: userId,
      page_index: 1,
      limit: 2,
      user_role: 'student',
      filter_unread: false,
      filter_bookmark: false,
      filter_title: '',
      filter_category: '',
      filter_from_date: '',
      filter_to_date: '',
      filter_day_type: '',
      filter_added_by: '',
    },
    (reply) => orderedRecords<Notice>(reply, 'sequenceIdArray').filter(isApproved),
    { words: checkConnection },
  );

export const getStudentsTotalCredits = ({ userId, instituteId }: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/leaderboard/leaderboard.php',
    'getStudentLeaderboardModuleWisePoints',
    { iid: instituteId, studentId: userId },
    (reply) => count(reply.totalPoints),
    {
      words: {
        offline: snackbar('No internet connection', 'long'),
        failed: snackbar('Something went wrong, please try again later.', 'long'),
      },
    },
  );

export const getUserMonthlyRankingForLeaderboard = (account: Account) =>
  toLoad(
    makeApiCall.learner,
    'api-app/leaderboard/leaderboard.php',
    'getUserMonthlyRankingForLeaderboard',
    {
      instituteId: account.instituteId,
      userId: account.userId,
      userRole: store.now().studentData?.userRole,
      academicYearId: account.yearId,
      streamId: account.streamId ?? '',
      groupId: account.groupId ?? '',
    },
    neighbours,
    { words: { offline: noConnection.retryToast } },
  );
