import { type Catalogue, json, jsonWithIdentity } from '../contract';

/** Feedback forms and their answers. */
export const feedback: Catalogue = {
  'api-app/feedback/feedback.php': {
    getParentAssignedFeedbackList: {
      parent: 'iid, parent_id, aca_yr, filter_status=|pending|submit, page_index: number, limit=10',
    },
    getLearnerAssignedFeedback: { faculty: 'studentid, institute_id' },
    getStudentAssignedFeedbackList: {
      learner: `
        iid, student_id, aca_yr, filter_status=|submit|pending,
        filter_type=|course|instructor|activity|non-teaching, page_index, limit=10`,
    },
  },
  'api-app/learner/feedback.php': {
    getLearnerFeedbackQuestions: {
      parent: jsonWithIdentity('iid, aca_yr, feedback_id'),
      learner: json('iid, aca_yr, feedback_id'),
    },
    submitParentFeedback: {
      parent: jsonWithIdentity('feedback_id, parent_id, performance: list, acayr, iid'),
    },
    submitLearnerFeedback: { learner: json('feedback_id, learner_id, performance: list, acayr, iid') },
  },
};
