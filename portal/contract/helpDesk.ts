import { type Catalogue, fieldsWithIdentity } from '../contract';

/** The help desk, its queries and referrals. */
export const helpDesk: Catalogue = {
  'api-app/helpDesk/employee/Onboarding.php': {
    getHelpDeskDashboardCount: { faculty: 'institute_id, employee_id' },
    GetClientDemoList: {
      faculty: [
        'iid, page_index, limit=25|10, demoDate=, ov_team_attendees=, module_id_array: list',
        'iid, page_index=1, limit=1, demoDate=, ov_team_attendees=, demoId',
      ],
    },
    GetTimeSlotList: { faculty: 'emp_id, start_date, end_date, isAvailable=' },
    AddClientDemoFromHelpDesk: {
      faculty: `
        meeting_name, iid, meeting_type=demo, module_id_array: list, client_attendees: list,
        ov_team_attendees: [], demo_date: text, start_time, end_time, online_offline_meeting=, facultyId,
        timeslotUID=`,
    },
  },
  'api-app/helpDesk/employee/Queries.php': {
    GetHelpDeskInstituteModuleList: { faculty: '' },
    GetUserQueries: {
      faculty: `
        iid, pageIndex, limitPerPage=25, InstructorId, filter_module_array: list,
        filter_query_error: list`,
    },
    GetIndividualQueryDetailsWithCorrespondance: { faculty: 'iid, queryId, pageIndex, limitPerPage=3' },
    PostCommentToClientCorrespondenceFromHelpDesk: {
      faculty: 'role=Instructor, useruid, iid, comment, queryId, Correspondence_attachments[]: file',
    },
    getHelpDeskSubModulesList: { faculty: 'module_id' },
    PostQueryFromHelpDesk: {
      faculty: `
        userRole=Instructor, useruid, iid, querySubject, queryDescription, moduleName, moduleId,
        Query_occurred_in_array: list, acyar, queryType=General Request|Error|New Change Request,
        accountType=Faculty|Student|Parent, file[]: file`,
    },
  },
  'api-app/helpDesk/employee/moduleInformation.php': {
    GetHelpDeskModuleList: {
      learner: fieldsWithIdentity(''),
      parent: '',
    },
  },
  'api-app/helpDesk/helpDeskEarnRewards.php': {
    HelpdeskGetReferral: { faculty: 'iid, faculty_id' },
    HelpdeskGetReferralEmail: { faculty: 'iid, email' },
    HelpdeskGetReferralMobile: { faculty: 'iid, contact' },
    HelpdeskAddReferral: {
      faculty: `
        institute_name, instituteWebsite, instituteEmail, instituteContact, fullName, contact, email,
        referred_by, referred_by_iid`,
    },
    HelpdeskUpdateReferral: {
      faculty: `
        uid, institute_name, instituteWebsite, instituteEmail, instituteContact, fullName, contact, email,
        referred_by_iid`,
    },
    HelpDeskReferenceStatusHistory: { faculty: 'referenceUid' },
  },
};
