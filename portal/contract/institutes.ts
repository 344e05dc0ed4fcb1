import { type Catalogue, fields, withoutIdentity } from '../contract';

/** Institutes with their years, streams, semesters, departments and people. */
export const institutes: Catalogue = {
  'api-app/admission/groupDetails.php': {
    studentDetailsGetStudentsAssignedToGroup: {
      faculty: `
        institute_id, sid, aca_yr?, group_id, faculty_id, page_index: number, limit=10,
        filter_first_name=, filter_last_name=, filter_gender=, filter_roll_no=, filter_serial_no=,
        filter_seat_no=, filter_batch=`,
    },
    GetGroupList: {
      faculty: `
        iid, sidArray: list, academicIdArray: list, deleteStatus=active, InputUserId, InputUserRole,
        deviceId?, apiName=GetGroupList, moduleName=academicPlanning`,
    },
    group_getActiveGroupWithEvenOddDisplayType: {
      learner: 'acayr, sid',
      faculty: 'sid, acayr, displayType=',
    },
    GetStreamWiseGroupDetails: { faculty: 'iid, yearId, sidArray: list' },
  },
  'api-app/admission/publicLink.php': {
    GetAcademicYearListObject: { faculty: withoutIdentity('yearIdArray: []') },
  },
  'api-app/admission/streamManagement.php': {
    GetAcademicYearListObject: {
      everyone: 'iid',
      faculty: `
        iid, InputUserId, InputUserRole, deviceId?, apiName=GetAcademicYearListObject,
        moduleName=academicPlanning`,
      'learner, faculty': 'institute_id',
    },
    GetInstituteStreamsObject: {
      faculty: [
        `
          iid, facultyId, departmentForFilter, delete_status=active, sidArray: list, InputUserId,
          InputUserRole, deviceId?, apiName=GetInstituteStreamsObject, moduleName=academicPlanning`,
        'iid, sidArray: list',
      ],
      learner: 'iid',
      'learner, faculty': 'iid, sidArray: []',
    },
    reevaluateCredits: { learner: 'iid, faculty_id, academicYearId, userRole=student' },
  },
  'api-app/employee/employee.php': {
    getEmployeeDetails: {
      faculty: [
        'institute_id, search, department=, offset=0, limit=10',
        'institute_id',
        'institute_id, department, search, offset, limit=25',
        'institute_id, department=, search=',
      ],
    },
  },
  'api-app/employeeManagement/employeemanagement.php': {
    getFacultyAssignedStreamList: { faculty: 'faculty_id' },
  },
  'api-app/generic_api.php': {
    getInstituteDataByIid: {
      learner: `
        iid, InputUserId, InputUserRole=learner, deviceId, apiName=getInstituteDataByIid, moduleName=fees`,
    },
    getStreamGroupList: { 'learner, faculty': fields('sid, acayr') },
    getInstituteStreamList: { 'learner, faculty': fields('iid') },
    GetInstituteTeachingNonTeachingList: { 'learner, faculty': fields('iid') },
  },
  'api-app/instructor/facultyRegistration.php': {
    getFacultyList: {
      learner: `
        iid, type=all, status=, role=, selectedStream=, selectedDepartment=, search, page_index=1,
        limit=10`,
      'learner, faculty': `
        iid, type=all, page_index: number, limit=20, status=, role=, search, selectedStream=0,
        selectedDepartment=0`,
      faculty: [
        `
          iid, type=all, page_index: number, limit=50, status=, role=teaching|nonteaching, search,
          selectedStream, selectedDepartment=0`,
        'iid, type=all, page_index, limit, search',
        `
          iid, page_index=1, limit=10, type=all, status=, role=, search, selectedStream,
          selectedDepartment=0`,
      ],
    },
    getMultipleInstituteRegisteredFacultyList: {
      faculty: 'iidArray: list, status=, role=, type=all, page_index=1, limit=10, search',
    },
  },
  'api-app/learner/StudentStreamAndGroupSetting.php': {
    UpdateStreamAndGroupAsDefaultForStudent: {
      'learner, parent': fields('stramId, groupId, acaYr, studentId'),
    },
    getLearnerYearStreamGroupList: {
      learner: 'studentId, yearId, iid',
      parent: 'studentId, yearId?, iid',
    },
  },
  'api-app/settings/instituteDepartments.php': {
    GetInstituteDepartment: {
      faculty: `
        iid, delete_status=active, InputUserId, InputUserRole, deviceId?, apiName=GetInstituteDepartment,
        moduleName=academicPlanning`,
    },
  },
  'app/faculty/InstituteSemesterBatchList.php': {
    '': { faculty: fields('faculty_id, stream_id, aca_year') },
  },
  'app/getInstituteStatement.php': {
    '': { faculty: fields('iid') },
  },
  'app/student1/StudentAssignedStreamGroupList.php': {
    '': { learner: fields('username, acayr') },
  },
};
