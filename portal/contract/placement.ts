import type { Catalogue } from '../contract';

/** Training and placement. */
export const placement: Catalogue = {
  'api-app/tnp/trainingAndPlacement.php': {
    tnp_getLearnerDashboardCounts: { learner: 'student_id, institute_id' },
    tnp_getStudentCountForDashboard: { faculty: 'institute_id, aca_yr' },
    tnp_getCandidateProfile: { faculty: 'student_id, institute_id, aca_yr' },
    tnp_getStudentAssignedProfileList: { learner: 'student_id, institute_id' },
    tnp_getUpcomingInterviewList: { learner: 'student_id, iid, fromDate, to_date' },
    tnpLearnerGetOpeningList: {
      learner: `
        institute_id, offset: number, limit=10, filterSearch, filterType=|job|internship, startDate=,
        endDate=, organizationId=, addedByRole=|learner|institute, student_id, ctc_min, ctc_max, driveId=,
        filterStatus=|applied|not appiled`,
    },
    tnpLeanerAddOpeningDetails: {
      learner: `
        institute_id, acad_yr, added_by, companyId, position, vacancies=, jobLocation, eligibility,
        type=Job|Internship, drive_id=, interview_address, offered_CTC, experience=, responsibilities,
        application_deadline=, from_date, to_date, file_name_object_array: list, *: file`,
    },
    tnp_addOrganizationDetails: {
      learner: `
        name, country, contact_no, institute_id, website, state, email, about_company, city,
        incorporation_date=, address=, acad_yr, added_by, pincode=, userRole=, logo=, extension=`,
    },
    tnp_GetTrainingsForLearner: {
      learner: `
        student_id, institute_id, pageIndex, limitPerPage=10, filterTitle, fromDate, ToDate, category_id,
        filterStatus=|applied|not applied, filterRole=|learner|institute`,
    },
    tnpLearnerGetIndividualTraining: { learner: 'institute_id, studentId, training_id' },
    tnp_ApplyForTraining: { learner: 'institute_id, training_id, student_id' },
    tnp_deleteLearnerAddedTraining: {
      learner: 'institute_id, training_ids: list, user_id, userRole=learner',
    },
    tnp_getTrainingCategory: { learner: 'institute_id' },
    tnpLearnerAddTraining: {
      learner: `
        institute_id, aca_yr, stream_id_array: list, title, resource_person, organization_name,
        category_id, overview, added_by, groupId, slots: list, file_name_object_array: list, *: file`,
    },
    tnp_GetIndividualStudentData: { learner: 'student_id, placement_profile_id, institute_id' },
    tnp_UpdateLearnerPlacementProfile: {
      learner: `
        student_id, placement_profile_id, institute_id, custom_form_response_json: list, *: file`,
    },
    tnpLearnerGetIndividualOpeningDetails: { learner: 'institute_id, student_id, opening_id' },
    tnp_ApplyForOpening: {
      learner: [
        `
          institute_id, opening_id, student_id, source=learner, custom_registration_form_json: list,
          attachmentComponentIdArray: list, *: file`,
        `
          institute_id, opening_id, student_id, source=learner, custom_registration_form_json: {},
          attachmentComponentIdArray=`,
      ],
    },
    tnp_deleteLearnerAddedOpening: {
      learner: 'institute_id, opening_ids: list, user_id, userRole=learner',
    },
    tnp_addAttachmentForOpeningApplicants: {
      learner: `
        iid, openingId, user_id, file_name_object_array: list, remove_file_name_object: [], userRole,
        *: file`,
    },
    tnp_addAttachmentForTrainingParticipants: {
      learner: `
        iid, training_id, user_id, file_name_object_array: list, remove_file_name_object: [], userRole,
        *: file`,
    },
    tnpLearnerUpdateOpeningDetails: {
      learner: `
        companyId, position, vacancies=, jobLocation, eligibility, type=Job|Internship, drive_id=,
        interview_address, offered_CTC, experience=, responsibilities, application_deadline=, from_date,
        to_date, institute_id, opening_id, updated_by, file_name_object_array: list,
        remove_file_name_object, *: file`,
    },
    tnpLearnerUpdateTraining: {
      learner: `
        institute_id, aca_yr, stream_id_array: list, title, resource_person, organization_name,
        category_id?, overview, training_id, updated_by, groupId, slots: list,
        file_name_object_array: list, remove_file_name_object: record, *: file`,
    },
    tnp_getOrganizationList: { learner: 'institute_id, acad_yr, offset, limit=10, search' },
  },
};
