import type { Catalogue } from '../contract';

/** Mentors, mentees and their meetings. */
export const mentoring: Catalogue = {
  'api-app/mentoring/mentoring.php': {
    GetAssignedMentorDetails: { learner: 'institute_id, mentee_id' },
    GetStudentDetailsForMenteesView: { learner: 'institute_id, mentee_id' },
    GetMeetingsCountForDashboard: {
      faculty: `
        institute_id, mentor_id, InputUserId, InputUserRole, deviceId,
        apiMethod=GetMeetingsCountForDashboard`,
    },
    mentoring_get_meetings: {
      faculty: `
        institute_id, filterdate, mentor_id, offset, limit=10, status, agenda, InputUserId, InputUserRole,
        deviceId, apiMethod=mentoring_get_meetings`,
    },
    get_mentee_list: {
      faculty: [
        `
          institute_id, iidArray: list, aca_yr=, searchname=, mentor_id, offset=0, limit=1,
          filterstatus=Active, InputUserId, InputUserRole, deviceId, apiMethod=get_mentee_list`,
        `
          institute_id, iidArray: list, aca_yr, mentor_id, offset, limit=10, filterstatus, searchname,
          InputUserId, InputUserRole, deviceId, apiMethod=get_mentee_list`,
        `
          institute_id, aca_yr=, iidArray: list, mentor_id, offset, limit=20, filterstatus=Active,
          searchname, filterDate?, InputUserId, InputUserRole, deviceId, apiMethod=get_mentee_list`,
      ],
    },
    mentoring_add_meeting: {
      faculty: `
        institute_id, iidArray: list, mentor_id, agenda, date, time, remark, mom=, mentee_id_input: text,
        joining_link: record, academicYear, duration, InputUserId, InputUserRole, deviceId,
        apiMethod=mentoring_add_meeting`,
    },
    mentoring_update_meeting: {
      faculty: `
        institute_id, iidArray: list, mentor_id, agenda, date, time, remark, mom=, mentee_id_input: text,
        joining_link: record, academicYear, duration, unique_id, updated_by, InputUserId, InputUserRole,
        deviceId, apiMethod=mentoring_update_meeting`,
    },
    GetAssignedMentees: {
      faculty: `
        institute_id, iidArray: list, unique_id, searchmentee, mentor_id, InputUserId, InputUserRole,
        deviceId, apiMethod=GetAssignedMentees`,
    },
    getMenteeMeetingResponse: {
      faculty: `
        institute_id, meeting_id, mentee_id, offset=0, limit=1000|10, InputUserId, InputUserRole,
        deviceId, apiMethod=getMenteeMeetingResponse`,
      learner: `
        institute_id, meeting_id, mentee_id, offset=0, limit=5, InputUserId, InputUserRole=learner,
        apiName=getMenteeMeetingResponse, moduleName=mentoring`,
    },
    updateMeetingAttendance: {
      faculty: `
        institute_id, meeting_id, updated_by, mentee_id_input: text, action=Present|Absent, InputUserId,
        InputUserRole, deviceId, apiMethod=updateMeetingAttendance`,
    },
    Mentoring_Remove_MenteeFromMeeting: {
      faculty: `
        institute_id, meeting_id, updated_by, mentee_id_array: list, InputUserId, InputUserRole, deviceId,
        apiMethod=Mentoring_Remove_MenteeFromMeeting`,
    },
    AddMentoringMentorMultipleResponses: {
      faculty: `
        institute_id, mentor_id, mentee_id_array: list, session_id, questionId, mentor_response,
        academicYear, InputUserId, InputUserRole, deviceId, apiMethod=AddMentoringMentorMultipleResponses`,
    },
    AddMentoringMentorResponse: {
      faculty: `
        institute_id, mentor_id, mentee_id, session_id, questionId, mentor_response, academicYear,
        InputUserId, InputUserRole, deviceId, apiMethod=AddMentoringMentorResponse`,
    },
    MenteeMeetingList: {
      learner: `
        institute_id, mentee_id, offset, limit=25, filterdate, status=|Today|Upcoming|Completed, title,
        toDate`,
      faculty: 'mentee_id, institute_id, offset=0, limit=225',
    },
    getindividualmeeting: { learner: 'institute_id, unique_id' },
    AddMentoringMenteeResponse: { learner: 'institute_id, mentor_id, mentee_id, data: list' },
    get_mentor_requests: {
      learner: 'institute_id, mentee_id, offset, limit=20, fromDate, filterStatus=, toDate, filterName',
    },
    checkMenteeRequestAccess: { learner: 'iid, learnerId' },
    GetMentoringMentorListWithMenteeCount: {
      learner: 'institute_id, filtername, filterstream?, offset, limit',
    },
    mentor_request: {
      learner: 'institute_id, mentor_id, mentee_id, aca_yr, stream_id, mentee_comment',
    },
  },
};
