import type { Catalogue } from '../contract';

/** The figures that the management sees. */
export const management: Catalogue = {
  'api-app/dailyUpdates/dailyUpdate.php': {
    getAssistanceTypeUpdatesListForSummaryPage: {
      faculty: 'page_index, limit=25|10, module_name: list, assistance_type=Daily Updates, institute_id',
    },
  },
  'api-app/management/management.php': {
    GetManagementAccessDetails: { faculty: 'iid, facultyId' },
    GetInstructorAssignedInstituteList: {
      faculty: [
        `
          institute_id: text, facultyId, moduleName=hostel, InputUserId, InputUserRole, deviceId?,
          apiName=GetInstructorAssignedInstituteList`,
        'facultyId',
        'facultyId, InputUserId, InputUserRole, deviceId, apiMethod=GetInstructorAssignedInstituteList',
      ],
    },
    getManagementDashboardStudentAnalysisData: { faculty: 'iidArray: list, aca_yr' },
    getManagementDashboardFacultyAnalysisData: { faculty: 'iidArray: list, aca_yr' },
    getManagementDashboardLeaveAnalysisData: {
      faculty: 'iidArray: list, aca_yr, filterFromDate, filterToDate',
    },
    getManagementDashboardFeesAnalysisData: { faculty: 'iidArray: list, aca_yr' },
    getManagementDashboardInventoryData: { faculty: 'iidArray: list, aca_yr' },
    getKeyPersonLeaveDetail: { faculty: 'iidArr: list, StartDate, EndDate=' },
    getMonthlyDefaultersEmployeeList: { faculty: 'iidArray: list, StartDate, EndDate' },
    getInstituteWiseAttendanceCollectionCount: { faculty: 'facultyId, date, academicYear' },
    getInstituteWiseFeeCollection: { faculty: 'iidArray: list, academicYearId' },
    GetInstructorAssignedInstituteIdArray: { faculty: 'facultyId' },
  },
};
