import { type Catalogue, fields, json } from '../contract';

/** Exams, their forms and results. */
export const exams: Catalogue = {
  'api-app/assessment/assessment.php': {
    assessment_getTypes: { learner: 'institute_id' },
  },
  'api-app/assessment/customConfiguration.php': {
    assessment_getFeeReceiptDetails: {
      learner: 'institute_id, formId, groupId, studentId, type=fee_receipt, title=Fee Receipt',
    },
    assessment_getTemplateList: {
      learner: 'institute_id, formId, studentId, type=fee_receipt, title=Fee Receipt',
    },
  },
  'api-app/assessment/examForm.php': {
    AssessmentGetExamForm: {
      learner: `
        iid, studentId, academic_yr, group_id, sid, status=open, form_status=1, pageIndex,
        limitPerPage=10`,
    },
  },
  'api-app/assessment/forms.php': {
    GetAssessmentExamFormResponseDetails: {
      learner: `
        institute_id, student_id, form_id, groupId, selectedSemNumber, acaYr, sid, status, form_status`,
    },
    assessment_GetAssignExamFeeHeadsToStudent: { learner: 'iid, formId, studentId' },
    assessmentAddStudentExamFormResponse: {
      learner: `
        institute_id, FormId, student_id, data: record, subjectData: record, subjectExamData: record`,
    },
  },
  'api-app/assessment/paymentGateway/paymentGateway.php': {
    generatePaymentOrderId: {
      learner: 'institute_id, selected_gateway_id, form_Id, amount, studentId',
    },
    assessmentCheckTransactionStatus: {
      learner: 'institute_id, order_id, gatewayName, page_index=1, limit=10',
    },
    updateAssessmentTransactionHistory: {
      learner: `
        orderId, unique_id, institute_id, transaction_id, gateway_response: text, transaction_status,
        amount, formId, studentId`,
    },
  },
  'api-app/instructor/finalScore.php': {
    getStudentList: { faculty: fields('acayr, sid, groupid, iid, batchId') },
    getElectiveSubjectStudentList: { faculty: fields('acayr, sid, groupid, iid, batchid, subid') },
  },
  'api-app/instructor/offlineExam.php': {
    getLearnerOfflineExamDetails: {
      faculty: 'studentid, institute_id, selectedGid, selectedStreamId, selectedAcaYear',
    },
  },
  'api-app/instructor/onlineExam.php': {
    getStudentGroupAndBatchwiseOnlineExams: {
      learner: json('studentId, acayr, sid, groupId, limit=100, offset=0, examId=0, courseId'),
    },
    getStudentAssignedOnlineExamQuestionList: { learner: json('studentId, examId') },
    updateStudentOnlineExamStartTime: {
      learner: json('studentId, examId, startTime: text, source=APP Version 8.01'),
    },
    submitOnlineExam: {
      learner: json(`
        studentId, examId, performance: text, score: number, submissionType=Auto-save|submit,
        remainingTime: text`),
    },
    getOnlineExamLearnerPerformance: { learner: json('examid, learnerid') },
    getLearnerExamDetails: {
      faculty: 'studentid, institute_id, selectedGid, selectedStreamId, selectedAcaYear',
    },
  },
  'api-app/resultAnalysis/resultAnalysis.php': {
    getResultAnalysisStudentAssignedExamDetails: {
      'learner, parent': 'sid, acayear, groupid, subject_id, studentId',
    },
  },
};
