import type { Catalogue } from '../contract';

/** Leave and attendance of the staff. */
export const staffLeave: Catalogue = {
  'api-app/leaveManagement/biometric-punchlog.php': {
    leaveManagementUpdateAutoAttendanceTimeOffice: {
      faculty: 'iid, employee, startDate: text, endDate: text, employeeId',
    },
  },
  'api-app/leaveManagement/biometricConfiguration.php': {
    getBiometricTimeOfficeConfiguration: { faculty: 'iid, facultyId' },
  },
  'api-app/leaveManagement/dashboard.php': {
    getEmployeeDashboardDetailsWithNewLeaveType: {
      faculty: 'institute_id, employee_id, leave_year_id=, institute_id_array: list',
    },
  },
  'api-app/leaveManagement/employeeAttendance.php': {
    getEmployeeAttendanceWithNewLeaveType: {
      faculty: 'institute_id, iidArray: list, employee_id, year: number, month: number',
    },
  },
  'api-app/leaveManagement/employeeLeave.php': {
    getRequestedLeaveDetailsWithNewLeaveType: {
      faculty: [
        `
          institute_id_array: list, facultyId, offset, limit=10,
          filterStatus=|Applied|Approval in Progress|Approved|Rejected|Provisional approve|Cancellation in-progress|Cancelled,
          filterAppliedOn=, filterFromDate: text, filterToDate: text, orderBy: true`,
        'institute_id_array: list, requestId, facultyId',
      ],
    },
    getMyTeamDataWithNewLeaveType: {
      faculty: [
        `
          institute_id_array: list, facultyId, offset, limit=10, filterStatus, filterAppliedOn: text,
          filterFromDate: text, filterToDate: text, searchName, selfApproval=`,
        'institute_id_array: list, facultyId, leaveId, limit=10, offset=0',
      ],
    },
    requestLeaveWithNewLeaveType: {
      faculty: `
        institute_id, faculty_id, from_date, to_date, leave_reason, leave_type_id,
        leave_day_type=fullday|halfday-1|halfday-2|shortleave, attachment=, extension=, leave_day_count,
        paidleavesCount, unpaidleavesCount, compensatory_date, short_leave_duration,
        short_leave_start_time, policyViolationReson=, versionNo, approverIdArray, file[]: file`,
    },
    updateRequestedLeaveWithNewLeaveType: {
      faculty: `
        institute_id, faculty_id, unique_id, from_date, to_date, leave_reason, leave_type_id,
        leave_day_type=fullday|halfday-1|halfday-2|shortleave, attachment, extension=, leave_day_count,
        paidleavesCount, unpaidleavesCount, short_leave_duration, short_leave_start_time,
        removeAttachment: list, versionNo, approverIdArray`,
    },
    requestApproveRejectWithNewLeaveType: {
      faculty: `
        institute_id, employeeDetails: record, requestStatus: record,
        action=Approved|Provisional approve|Rejected, approverComment, facultyId, academicYear,
        iidArray: list`,
    },
    leaveRequestProvisionalApproveWithNewLeaveType: {
      faculty: `
        institute_id: text, employeeDetails: record, requestStatus: record, action=Provisional approve,
        approverComment, academicYear, iidArray: list`,
    },
    leaveApplicationValidationAccordingToAttendancePolicy: {
      faculty: 'institute_id, faculty_id, from_date, to_date',
    },
  },
  'api-app/leaveManagement/leaveAlternateResponsible.php': {
    leaveAddAlternateResponsibleRequest: {
      faculty: 'institute_id, requested_by, requested_to, leave_unique_id',
    },
    leaveDeleteAlternateResponsibleRequest: {
      faculty: 'institute_id, requested_by, requested_to, leave_unique_id',
    },
    leaveGetAlternateResponsibleRequests: {
      faculty: 'institute_id, requested_to, institute_id_array: list, page_index=, limit=',
    },
    leaveUpdateAlternateResponsibleStatus: {
      faculty: `
        institute_id, institute_id_array: list, request_id, request_status=Accepted|Declined,
        leave_unique_id, comment, updated_by, facultyId`,
    },
  },
  'api-app/leaveManagement/leaveDetails.php': {
    leave_getInstituteYear: { faculty: 'iid, ForRole' },
    leave_getEmployeePaidUnpaidCount: {
      faculty: 'iid, employeeId, leaveDaysCount, fromDate, toDate, leaveTypeId',
    },
    leaveEmployeeGetExtraWorkingDays: {
      faculty: `
        institute_id, iidArray: list, employee_id, from_date, to_date, leave_type_id,
        leaveDayTypeSelected, assigned_policy_id, allowed_compensatory_days, patternStartDate?,
        extraWorkingWithinPeriodicityOnly?, isNewLeaveType`,
    },
    getRegularizationTypeDetails: { faculty: 'iid, offset=0, limit=100' },
    addUserRegularization: {
      faculty: `
        institute_id, facultyId, regularizationFromDate, regularizationToDate, inTime, outTime,
        regularizationType, regularizationReason, attachment, extension=, file[]: file`,
    },
    updateUserRegularization: {
      faculty: `
        instituteId, uniqueId, facultyId, regularizationDate, inTime, outTime, regularizationType,
        regularizationReason, attachment: list, extension=`,
    },
    updateUserRegularizationAttachment: {
      faculty: `
        institute_id, unique_id, faculty_id, regularizationDate, removeAttachment: list, file[]: file`,
    },
    deleteUserRegularization: { faculty: 'instituteId, uniqueIds: list' },
    getFacultySessions: {
      faculty: 'institute_id, faculty_id, leave_start_date, leave_end_date, halfDayFullDay',
    },
  },
  'api-app/leaveManagement/leaveType.php': {
    getApplicableLeaveTypesForEmployee: {
      faculty: `
        institute_id_array: list, employee_id, leave_start_date, leave_end_date, useCurrentDate=true`,
    },
    validateLeaveTypeRestrictions: {
      faculty: `
        institute_id_array: list, employeeId, leaveDaysCount, leave_start_date, leave_end_date,
        leave_type_id, isShortLeave, shortLeaveDuration, version_number, leaveFullDayHalfDay`,
    },
  },
  'api-app/leaveManagement/leaves.php': {
    getRequestedLeaveDetails: {
      faculty: [
        `
          institute_id, facultyId, offset, limit=10,
          filterStatus=|Applied|Approval in Progress|Approved|Rejected|Provisional approve|Cancellation in-progress|Cancelled,
          filterAppliedOn=, filterFromDate: text, filterToDate: text, orderBy: true`,
        'institute_id, requestId, facultyId',
      ],
    },
    getEmployeeAttendance: { faculty: 'institute_id, employee_id, year: number, month: number' },
    getRaisedRegularization: {
      faculty: `
        institute_id, faculty_id, offset, limit=10,
        filterStatus=|Applied|Approved|Rejected|Provisional approve, filterAppliedOn=,
        filterFromDate: text, filterToDate: text`,
    },
    leave_myTeamLeaveAndRegularizationCount: { faculty: 'iid, facultyId' },
    getMyTeamData: {
      faculty: [
        `
          institute_id, facultyId, offset, limit=10,
          filterStatus=|Applied|Approval in progress|Approved|Rejected|Provisional Approve|Cancellation in-progress|Cancelled|Cancel request|Pending From Me|Approved By Me,
          filterAppliedOn: text, filterFromDate: text, filterToDate: text, searchName, selfApproval=|true`,
        'institute_id, facultyId, leaveId, limit=10, offset=0',
      ],
    },
    getTeamRegularization: {
      faculty: `
        institute_id, faculty_id, offset, limit=10, filterStatus=|Added|Applied|Approved|Rejected,
        filterAppliedOn: text, filterFromDate: text, filterToDate: text, searchName, selfApproval=`,
    },
    getAssignedLeavePolicyToEmployee: {
      faculty: 'iid, employeeId, offset=0, limit=50|100, filterFromDate, filterToDate',
    },
    requestLeave: {
      faculty: `
        institute_id, faculty_id, from_date, to_date, leave_reason, leave_type_id,
        leave_day_type=fullday|halfday-1|halfday-2|shortleave, attachment=, extension=, leave_day_count,
        paidleavesCount, unpaidleavesCount, compensatory_date, short_leave_duration,
        short_leave_start_time, file[]: file`,
    },
    updateRequestedLeave: {
      faculty: `
        institute_id, faculty_id, unique_id, from_date, to_date, leave_reason, leave_type_id,
        leave_day_type=fullday|halfday-1|halfday-2|shortleave, attachment, extension=, leave_day_count,
        paidleavesCount, unpaidleavesCount, short_leave_duration, short_leave_start_time`,
    },
    updateRequestedLeaveAttachment: {
      faculty: 'institute_id, faculty_id, unique_id, removeAttachment: list, file[]: file',
    },
    cancelAppliedLeave: { faculty: 'institute_id, leaverequest_uids: list, faculty_id' },
    requestApproveReject: {
      faculty: `
        institute_id, employeeDetails: record, requestStatus: record,
        action=Approved|Provisional approve|Rejected, approverComment, facultyId`,
    },
    leave_myTeamEmployeeList: {
      faculty: 'institute_id, facultyId, requiredRegularizationApprovers=true',
    },
    regularizationApproveReject: {
      faculty: `
        institute_id, employeeDetails: record, requestStatus: record,
        action=Approved|Provisional approve|Rejected, approverComment, approverId`,
    },
  },
};
