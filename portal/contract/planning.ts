import {
  type Catalogue,
  fields,
  fieldsWithIdentity,
  json,
  jsonWithIdentity,
  withoutIdentity,
} from '../contract';

/** Subjects, syllabuses, lectures, attendance, polls and the leave of learners. */
export const planning: Catalogue = {
  'api-app/academicPlanning/V1/LeaveType/leaveType.php': {
    getLeaveTypes: {
      learner: `
        iid, status=active, allowedToRequestLeave=allowed, InputUserId, InputUserRole=learner, deviceId,
        apiName=getLeaveTypes, moduleName=academicPlanning`,
    },
  },
  'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php': {
    getStudentLeaves: {
      faculty: `
        iid, fromDate, toDate, statusFilter=active, acaYr, programId: list, studentSearch, groupId,
        limit=10|1, page, reqId, sortBy=addedByDesc, getApprovalLevelRequest: flag, InputUserId,
        InputUserRole, deviceId?, apiName=getStudentLeaves, moduleName=academicPlanning`,
    },
    academicPlanning_appRejStudentLeave: {
      faculty: `
        iid, facultyId, leaveUniqueId, approverLevel, status, remark, InputUserId, InputUserRole,
        deviceId?, apiName=academicPlanning_appRejStudentLeave, moduleName=academicPlanning`,
    },
    getStudentsOnLeaveForSession: { faculty: 'iid, acaYr, sessionId, studentIdArray: list' },
  },
  'api-app/academicPlanning/V1/academicPlanningEvents.php': {
    academicPlanningGetEvents: {
      faculty: `
        iid, acayr, departmentId, startDate, endDate, InputUserId, InputUserRole, deviceId?,
        apiName=academicPlanningGetEvents, moduleName=academicPlanning`,
    },
  },
  'api-app/academicPlanning/V1/biometricAttendance.php': {
    getStudentsBiometricAttendanceStatusOnSession: {
      faculty: 'iid, acaYr, sessionId, studentIdArray: list',
    },
  },
  'api-app/academicPlanning/V1/course/courseDashboard.php': {
    getPlanningFacultyAssignedCourses: { faculty: 'iid, acayr, instructor_id' },
  },
  'api-app/academicPlanning/V1/course/manageElectiveCourse.php': {
    getElectiveSubjectStudentList: { faculty: 'iid, acayr, sid, groupid, batchid, subid' },
  },
  'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php': {
    getSubjectSessionList: {
      faculty: `
        gid, acayr, sid, subid, iid, batchid, subChoice?, activeStatus=active, InputUserId, InputUserRole,
        deviceId, apiName=getSubjectSessionList, moduleName=academicPlanning`,
    },
    getStudentListBatchWise: { faculty: 'iid, acayr, sid, groupId, batchId' },
    getStudentAttendanceMarkedFromQr: {
      faculty: [
        'iid: text, sessionId, studentIdArray: list, aca_yr',
        `
          iid, sessionId, studentIdArray: list, aca_yr, InputUserId, InputUserRole, deviceId?,
          apiName=getStudentAttendanceMarkedFromQr, moduleName=academicPlanning`,
      ],
    },
    insertQrCode: {
      faculty: `
        iid, sessionId, addedBy, InputUserId, InputUserRole, deviceId?, apiName=insertQrCode,
        moduleName=academicPlanning`,
    },
    updateSubjectSessionAttendanceMakeAPI: {
      faculty: `
        iid, batchId, absentStudent: text, sessionType, attendanceRemark=null, sessionId, groupId,
        subjectId, attendanceUpdatedFrom=qrCode, InputUserId, InputUserRole, deviceId?,
        apiName=updateSubjectSessionAttendanceMakeAPI, moduleName=academicPlanning`,
    },
    addSesionWiseAttendanceStatusMakeAPI: {
      faculty: `
        iid, sessionId, sessionDate, studentAttendanceObject: record, facultyId, sid,
        attMarkObject: record, InputUserId, InputUserRole, deviceId?,
        apiName=addSesionWiseAttendanceStatusMakeAPI, moduleName=academicPlanning`,
    },
    markAttendanceUsingQrCode: { learner: 'iid, studentId, qrCodeId: text' },
  },
  'api-app/academicPlanning/V1/coursedashboard/syllabus/syllabus.php': {
    getSubjectSyllabus: { faculty: 'subjectid, acayr, sid, gid, batch_id, filterStatus=active' },
  },
  'api-app/academicPlanning/V1/managesessions/managesessions.php': {
    addFacultyCreatedAcademicSessionMakeAPI: {
      faculty: `
        iid, acayr, sid, facultyId, subjectId, groupId, batchId, date, start_time, end_time,
        syllabus: list, type=session|tutorial|revision, addedBy=faculty, selectedStudent: list,
        syllabusTypeId=, allowSessionOverlap=allow|disallow, createSessionOnCalender=allow|disallow,
        createSessionOnEvent=allow|disallow, classRoomId=, notifyStudents: flag, InputUserId,
        InputUserRole, deviceId?, apiName=addFacultyCreatedAcademicSessionMakeAPI,
        moduleName=academicPlanning`,
    },
  },
  'api-app/academicPlanning/V1/mycalendar/mycalendar.php': {
    getTimeTable: {
      faculty: 'acayr, iid, sid=, gid=, subIdStr=, day=, location=, facId, type=faculty, from, till',
    },
  },
  'api-app/academicPlanning/V1/transfersession/transfersession.php': {
    getSessionTransferRequestList: {
      faculty: [
        'getListAction=sent, iid, facultyId, pageIndex: number, limitPerPage=100, status=',
        'getListAction=received, iid, facultyId, pageIndex: number, limitPerPage=10, status=',
      ],
    },
    updateTransactionRequest: {
      faculty: [
        'RequestIdArray: list, action=sent, iid, status=cancelled, subjectId=0, note=',
        'RequestIdArray: list, action=received, iid, status=accepted|rejected, subjectId, note',
      ],
    },
    transferSession: { faculty: 'iid, sessionIdArray: list, transferTo: text, requestedBy: text' },
  },
  'api-app/academicPlanning/courseManagement/template/templateConfiguration.php': {
    getCourseSelectionTemplateList: { learner: 'iid, academicYear' },
    GetNewCourseTemplateComponentList: { learner: 'iid, instituteId, academicYear, templateId' },
  },
  'api-app/academicPlanning/session.php': {
    getLearnerAssignedDateWiseSessionDetails: {
      'learner, parent': 'institute_id, studentid, fromDate, toDate',
    },
    planningGetSubjectSessionList: {
      faculty: withoutIdentity('institute_id, aca_yr, sid, group_id, subject_id, batch_id'),
    },
    getlearnerattendance: {
      faculty: 'studentid, institute_id, selectedGid, selectedStreamId, selectedAcaYear',
    },
  },
  'api-app/academicPlanning/subject.php': {
    getSubjectDetailsList: {
      learner: `
        iid, sid, academic_Year, groupIdArray: list, groupNameRequired=true, facultyNameRequired=true,
        facultyId=, AssignedFacultyIdRequired=true`,
    },
  },
  'api-app/courseFileTemplate/courseFileTemplate.php': {
    getSubjectListForCourseFile: {
      faculty: `
        institute_id, faculty_id, sid, academic_year, group_id, subject_type=practical,
        module_source=inventory`,
    },
  },
  'api-app/instructor/academicPlaning.php': {
    getPlanningConfigurationRules: {
      parent: jsonWithIdentity('iid, acayr?, sid, facultyId'),
      'learner, faculty': json('iid, acayr, sid, facultyId'),
    },
    cancelAcademicPlanningSession: {
      faculty: json('sessionid_array: list, status=cancel, iid, facultyId, acayr, groupid'),
    },
    deleteAcademicPlanningSession: {
      faculty: json('sessionid_array: list, mark_session_inactive=true'),
    },
    LinkSessionToZoom: {
      faculty: withoutIdentity('faculty_id: number, iid, sid, acyid, sessionIdArray: list'),
    },
    getInstituteTeachingMethods: { faculty: fields('iid') },
    updateSubjectSessionDetails: {
      faculty: [
        json(`
          facultyId, groupId, subjectId, sessionId, absentStudent: text, attendanceRemark: text, comment,
          contentBeyondSyllabus, markAsCompleted=completed|, proposedDate, proposedEndTime,
          proposedStartTime, sessionType, taughtSyllabus: text, teachingMethods?,
          customvclinkjson: record, recordinglinkjson: record, selectedStudent: text, CompletionDate,
          completionStartTime, completionEndTime, proposedSyllabus, batchId, studyMaterialArr,
          displayToStudent: flag, storedAttachment`),
        jsonWithIdentity(`
          groupId, subjectId, sessionId, absentStudent: text, attendanceRemark: json, comment,
          contentBeyondSyllabus, markAsCompleted=completed|, proposedDate, proposedEndTime,
          proposedStartTime, sessionType, taughtSyllabus: json, teachingMethods: text,
          customvclinkjson: record, recordinglinkjson: record, selectedStudent, CompletionDate,
          completionStartTime, completionEndTime, studyMaterialArr?, displayToStudent: flag,
          storedAttachment?: list, proposedSyllabus, file[]: file`),
      ],
    },
    addSesionWiseAttendanceStatus: {
      faculty: [
        json('iid, sessionId, sessionDate, studentAttendanceObject: record, facultyId, batchId'),
        jsonWithIdentity('iid, sessionId, sessionDate, studentAttendanceObject: record, facultyId'),
      ],
    },
  },
  'api-app/instructor/outcome.php': {
    getCourseOutcome: { faculty: fields('groupid, acayr, subid, sid') },
    getUnitAndPracticalOutcome: { faculty: fields('groupid, acayr, subid, sid') },
  },
  'api-app/instructor/subject.php': {
    getFacultyAssignedSubjectwithGroup: { faculty: fields('sid, acayr, fid, gid, subtype=all') },
    getInstructorAssignedCoursesOfAllStreams: { faculty: json('iid, acayr, instructor_id') },
    getStudentListOfSubject: {
      faculty: [
        fields('sid, gid, acayr, subjectid, subType, subChoice, batchId, iid'),
        fields('acayr, sid, gid, iid, subjectid, subType=|Theory|Practical, subChoice, batchid=0'),
      ],
    },
    getSubjectSyllabus: {
      learner: fields('sid, acayr, gid, subjectid, batch_id'),
      'learner, faculty': fields('sid, gid, acayr, subjectid'),
    },
    getSubjectList: {
      faculty: fieldsWithIdentity('sid, gidArray: text, acayr'),
      'learner, faculty': fields('sid, gidArray: json, acayr'),
    },
  },
  'api-app/learner/academicPlanning/studentLeave.php': {
    academicPlanning_getStudentLeaveRequest: {
      learner: `
        iid, studentId, fromDate, toDate, leaveRequestDate, leaveTypeIdArray: list, statusFilter=active,
        pageIndex, limit=10|1, reqId, InputUserId, InputUserRole=learner, deviceId,
        apiName=academicPlanning_getStudentLeaveRequest, moduleName=academicPlanning`,
    },
    academicPlanning_addStudentLeaveRequest: {
      learner: `
        iid, studentId, fromDate, toDate, dayType=specific duration|full day, dayPart=, leaveTypeId,
        startTime, endTime, reason, InputUserId, InputUserRole=learner, deviceId,
        apiName=academicPlanning_addStudentLeaveRequest, moduleName=academicPlanning, file[]: file`,
    },
    academicPlanning_updateStudentLeaveRequest: {
      learner: `
        iid, studentId, fromDate, toDate, dayType=specific duration|full day, dayPart=, leaveTypeId,
        startTime, endTime, leaveRequestId, reason, InputUserId, InputUserRole=learner, deviceId,
        apiName=academicPlanning_updateStudentLeaveRequest, moduleName=academicPlanning, file[]: file`,
    },
    academicPlanning_updateStudentLeaveRequestStatus: {
      learner: `
        iid, leaveRequestIdArray: list, status=inactive, InputUserId, InputUserRole=learner, deviceId,
        apiName=academicPlanning_updateStudentLeaveRequestStatus, moduleName=academicPlanning`,
    },
    academicPlanning_addStudentLeaveRequestAttachment: {
      learner: `
        iid, leaveUid, InputUserId, InputUserRole=learner, deviceId,
        apiName=academicPlanning_addStudentLeaveRequestAttachment, moduleName=academicPlanning,
        file[]: file`,
    },
    academicPlanning_deleteStudentLeaveRequestAttachment: {
      learner: `
        iid, leaveUid, attachmentName, InputUserId, InputUserRole=learner, deviceId,
        apiName=academicPlanning_deleteStudentLeaveRequestAttachment, moduleName=academicPlanning`,
    },
  },
  'api-app/learner/academicPlanning/studentPoll.php': {
    academicPlanning_getStudentPollDetails: {
      learner: `
        iid, acaYear, sid, groupId, subjectId, batchId, sessionId, studentId, InputUserId,
        InputUserRole=learner, deviceId, apiName=academicPlanning_getStudentPollDetails,
        moduleName=academicPlanning`,
    },
    academicPlanning_submitSessionPoll: {
      learner: `
        iid, acaYear, pollId, sid, groupId, subjectId, batchId, sessionId, studentId,
        questionAnswerObj: record`,
    },
  },
  'api-app/learner/academicplanning.php': {
    MarkStudentAttendance: {
      parent: fieldsWithIdentity('sessionId, institute_id, studentId, url: base64, facultyid'),
      learner: fields('sessionId, institute_id, studentId, url: base64, facultyid'),
    },
  },
  'api-app/learner/resyncStudentAttendance.php': {
    AcademicPlanning_resyncStudentAttendance: {
      learner: `
        iid, acaYear, sid, groupId, studentId, subjectWiseBatchIdObject: record, removeExtAtt=false`,
    },
  },
  'api-app/learner/subject_api.php': {
    getLearnerAssignedSubjectListWithAttendance: {
      'learner, parent': fields('iid, learnerid, acayr, sidArray: json, groupIdArray: json'),
    },
    getLearnerAssignedSubjectSessionList: {
      'learner, parent': fields('iid, studentId, acayr, sid, groupid, subjectid, batchid'),
    },
    getLearnerAssignedSubjectList: {
      'learner, parent': fields('learnerid, acayr, sidArray: json, groupIdArray: json'),
      learner: fields('learnerid, acayr, sidArray: text, groupIdArray: text'),
    },
    getSubjectSyllabus: { 'learner, parent': fields('acayr, sid, gid, subjectid') },
    planning_GetStudentSubjectwiseAttendance: {
      parent: 'iid, fromDate=, toDate=, filterType=, acayr, studentId, groupid, sid, subjectData: json',
    },
  },
  'app/faculty/CreateAndUpdateSession.php': {
    '': {
      faculty: [
        fields(`
          Process=UPDATE, sessionid, startTime, endTime, sessionDate, proposedtopic, proposedcontent`),
        fields('Process=UPDATE, sessionid, ...'),
      ],
    },
  },
  'app/faculty/ManageSubject/AddNewSubjectToStream.php': {
    '': { faculty: fields('sid, acayr, courseName, type=Practical') },
  },
  'app/faculty/ManageSubject/AddPreviousYearSubjectToCurrent.php': {
    '': { faculty: fields('sid, acayr, type=Practical, courseNameArray') },
  },
  'app/faculty/ManageSubject/AssignFacultyToPracticalSubjectAndBatch.php': {
    '': { faculty: fields('facultyidArray, SubjectAndbatchIdArray') },
  },
  'app/faculty/ManageSubject/AssigneSubjectToGroup.php': {
    '': { faculty: fields('sid, acayr, groupid, Subjectid') },
  },
  'app/faculty/ManageSubject/DeleteSubjectFromStream.php': {
    '': { faculty: fields('type=Practical, Subjectid') },
  },
  'app/faculty/ManageSubject/EditSubjectInStream.php': {
    '': { faculty: fields('sid, acayr, courseName, subjectid') },
  },
  'app/faculty/ManageSubject/GetGroupPracticalCourseList.php': {
    '': { faculty: fields('sid, acayr, groupid') },
  },
  'app/faculty/ManageSubject/GetStreamCourseList.php': {
    '': { faculty: fields('sid, acayr, type=Practical') },
  },
  'app/faculty/ManageSubject/GetStreamwisInstructorList.php': {
    '': { faculty: fields('sid') },
  },
  'app/faculty/ManageSubject/RemoveFacultyFromPracticalSubject.php': {
    '': { faculty: fields('UniqueBatchId, SubjectId, facultyId, sid, acayr, groupid') },
  },
  'app/faculty/ManageSubject/RemoveSubjectFromGroup.php': {
    '': { faculty: fields('sid, acayr, groupid, Subjectid') },
  },
};
