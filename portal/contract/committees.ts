import { type Catalogue, fieldsWithIdentity } from '../contract';

/** Committees and their meetings. */
export const committees: Catalogue = {
  'api-app/CommitteAndMeeting/CommitteeAndMeeting.php': {
    getCountsForDashboard: { faculty: 'institute_id, faculty_id' },
    getAssignedCommitteeList: {
      faculty: [
        'institute_id, faculty_id, page_index=1, limit=10|0, search_text=, acayr_id=',
        'institute_id, faculty_id, page_index, limit=20, search_text, acayr_id',
      ],
    },
    getMeetingList: {
      faculty: [
        `
          institute_id, faculty_id, page_index, limit=10, status=|completed|upcoming, from_date, to_date,
          committee_id=, acayr_id=, meetingTitle`,
        `
          institute_id, faculty_id, page_index=1, limit=3, status=|completed|upcoming, from_date,
          committee_id, to_date, acayr_id=, meetingTitle=`,
      ],
    },
    getCommitteeList: {
      faculty: 'institute_id, faculty_id, page_index, limit=20, search_text, acayr_id',
    },
    addCommittee: {
      faculty: `
        institute_id, acayrArray: list, acayr=academic, name, description, stream_id,
        minimum_members: number, maximum_members: number, formation_date,
        grievance_consider_status=yes|no, committee_level=department|institute,
        display_committee_info_on_website=yes|no, added_by, file[]: file`,
    },
    updateCommittee: {
      faculty: `
        institute_id, acayrArray: list, name, stream_id, minimum_members: number, maximum_members: number,
        description, objective?, formation_date, grievance_consider_status=yes|no,
        committee_level=department|institute, display_committee_info_on_website=yes|no, unique_id,
        updated_by, removeAttachmentArray: list, file[]: file`,
    },
    deleteCommittee: { faculty: 'institute_id, committee_ids: list' },
    getCommitteeMembersList: {
      faculty: [
        `
          institute_id, faculty_id, page_index=1, limit=0, committee_id, meetingStartDate?,
          member_access=, meetingId: false`,
        `
          institute_id, page_index, limit=10, committee_id,
          member_access=|manage_meeting|manage_member|manage_meeting,manage_member, search_text,
          faculty_id`,
      ],
    },
    createMeeting: {
      faculty: `
        institute_id, committee_id, title, agenda, start_date, start_time, end_time, location,
        repeat=yes|no, meeting_type=offline|online|offline,online,
        meeting_mode=|zoom|google|custom|microsoft, link_to_join, password, added_by,
        display_meeting_info_on_website=yes|no, repeat_data, organizedBy, file[]: file`,
    },
    updateMeetingDetails: {
      faculty: `
        institute_id, meeting_id, committee_id, title, agenda, start_date, start_time, end_time, location,
        repeat=yes|no, meeting_type=offline|online|offline,online,
        meeting_mode=|zoom|google|custom|microsoft, link_to_join, password, updated_by,
        display_meeting_info_on_website=yes|no, update_details_in_linked_meeting=no,
        removeAttachmentArray: list, repeat_data, organizedBy, file[]: file`,
    },
    removeMemberFromCommittee: { faculty: 'institute_id: list, committee_id, member_ids: list' },
    assignCommitteeToMember: {
      faculty: `
        institute_id, committee_id, member_data: json, student_data: list, external_data: list,
        assigned_by, committee_role, responsibility, from_date, to_date,
        member_granted_access=|["manage_meeting","manage_member"]|["manage_meeting"]|["manage_member"]`,
    },
    getMeetingAttendanceList: { faculty: 'institute_id, meeting_id, faculty_id, page_index, limit=10' },
    submitMeetingAttendance: { faculty: 'institute_id, meeting_id, updated_by, attendance_data: json' },
    rescheduleMeeting: {
      faculty: `
        institute_id, meeting_id, updated_by, start_date, start_time, end_time,
        update_time_in_linked_meeting=yes|no`,
    },
    GetMeetingHistory: { faculty: 'iid, meetingId, page_index=1, limit=10' },
    getIndividualMeetingDetails: { faculty: 'institute_id, meeting_id' },
    updateMeetingMOM: { faculty: 'institute_id, meeting_id, description: base64, updated_by' },
    updateMeetingAttachment: { faculty: 'institute_id, meeting_id, extension, file, updated_by' },
    uploadMeetingPhotos: { faculty: 'institute_id, meeting_id, photos_data: json' },
    removeMeetingAttachment: { faculty: 'institute_id, meeting_id, attachment_id, updated_by' },
    removeMeetingPhoto: { faculty: 'institute_id, meeting_id, attachment_name' },
    GetMailTemplateList: { faculty: 'iid' },
    UpdateMailTemplate: { faculty: 'facultyId, subject, content: base64, template_name, templateId' },
    DeleteMailTemplate: { faculty: 'templateId' },
    sendMeetingReminderMail: {
      faculty: `
        iid: text, sendToType=all|notResponded|custom, memberIdArray: list, facultyId, meetingId,
        subject: base64, content: base64, isSavedAsTemplate=true|, templateName, committeeId`,
    },
    GetMeetingMailHistory: { faculty: 'iid, meetingId, page_index=1, limit=0' },
    getExternalMembers: { faculty: 'institute_id, limit=25, offset, filter_search=' },
    deleteExternalMembers: { faculty: 'institute_id, unique_id' },
    addExternalMember: {
      faculty: `
        institute_id, fname, lname, contact, email, designation, about, added_by,
        gender=|male|female|other, dob, file[]: file, photo: beside`,
    },
    updateExternalMember: {
      faculty: `
        institute_id, unique_id, fname, lname, contact, email, designation, about, updated_by, gender,
        dob, removeAttachmentArray: list, file[]: file, photo: beside`,
    },
    updateCommitteeMemberDetails: {
      faculty: `
        institute_id, committee_role, from_date, to_date, committee_id, member_ids: list,
        member_granted_access=|["manage_meeting","manage_member"]|["manage_meeting"]|["manage_member"],
        responsibility, updated_by`,
    },
  },
  'api-app/committeeManagement/committee.php': {
    getGrievanceConsiderCommittee: { faculty: 'institute_id' },
  },
  'faculty/mentoring/AjaxOperation.php': {
    FetchStudentList: {
      faculty: fieldsWithIdentity(`
        selectedDisplayType=, SelectedStream, AcademicYearForGroup, groupId, institute_id`),
    },
  },
};
