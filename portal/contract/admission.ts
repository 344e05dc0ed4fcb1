import type { Catalogue } from '../contract';

/** Admission forms and their answers. */
export const admission: Catalogue = {
  'api-app/admission/admissionSettings.php': {
    GetStudentAdmissionType: { learner: 'iid' },
    getAdmissionCategory: { learner: 'iid' },
    getPaymentCategory: { learner: 'iid' },
    getReligion: { learner: 'iid' },
  },
  'api-app/admission/applications.php': {
    admissionAddUpdateApplicationFormResponse: {
      learner: `
        institute_id, student_id, FormId: text, courseSelectionComponentUid,
        courseSelectionObject: record, courseTemplateId?, responseStatus=Save|Submit, data: base64,
        fileName: base64, userRole=student, file[]: file`,
    },
  },
  'api-app/admission/customRegistrationFields.php': {
    admissionGetStudentList: {
      learner: 'institute_id, ParentNameRequired: flag, studentIdArray: list',
      faculty: [
        'institute_id, pageIndex=1, limitPerPage=20, filterStudentSearch',
        'ParentNameRequired: true, studentIdArray: list, institute_id',
      ],
    },
    admissionGetRegistrationFormComponents: { faculty: 'faculty_id, institute_id' },
  },
  'api-app/admission/learner.php': {
    GetAssignedFormsListForLearner: { learner: 'institute_id, aca_yr, student_id, offset, limit=10' },
    admissionGetStudentApplicationResponse: {
      learner: 'institute_id, student_id, form_id, learner_form_assign_id',
    },
  },
};
