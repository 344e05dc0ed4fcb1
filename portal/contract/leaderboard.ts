import type { Catalogue } from '../contract';

/** Credit points and rankings. */
export const leaderboard: Catalogue = {
  'api-app/leaderboard/leaderboard.php': {
    getStudentLeaderboardModuleWisePoints: { learner: 'iid, studentId, academicYear?' },
    getUserMonthlyRankingForLeaderboard: {
      learner: 'instituteId, userId, userRole, academicYearId, streamId, groupId',
      faculty: 'instituteId, userId, userRole, academicYearId, streamId=, groupId=',
    },
    getAllUsersMonthlyRankingForLeaderboard: {
      learner: `
        instituteId, userId, userRole, academicYearId, streamId, groupId, type=classwise|institutewise`,
    },
    getLeaderboardModuleWisePoints: { faculty: 'iid, facultyId, academicYear' },
    getLeaderboardMonthlyCreditPoint: { faculty: 'iid, facultyId, startDate, endDate' },
    getNationalLevelRanking: { faculty: 'currentDate' },
    recalculateStudentLeaderBoardCreditPoint: { learner: 'iid, student_id, academicYear, moduleId' },
    recalculateLeaderBoardCreditPoint: { faculty: 'iid, emp_id, academicYear, moduleId' },
    getStudentLeaderboardCreditHistory: {
      learner: 'iid, studentId, pageIndex: number, limitPerPage=10',
    },
    getLeaderboardCreditHistory: { faculty: 'iid, facultyId, pageIndex: number, limitPerPage=10' },
  },
};
