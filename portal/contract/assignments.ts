import { type Catalogue, fields, fieldsWithIdentity, json, jsonWithIdentity } from '../contract';

/** Assignments: handed out, handed in and graded. */
export const assignments: Catalogue = {
  'api-app/assignment/assignmentDetails.php': {
    getLearnerAssignedAssignmentDetails: {
      faculty: 'studentid, institute_id, selectedGid, selectedStreamId, selectedAcaYear',
    },
  },
  'api-app/instructor/assignments.php': {
    getSubassignmentQuestionList: {
      faculty: fieldsWithIdentity('sid, questionDataNeeded=1, subassignmentId'),
      learner: fields('sid, questionDataNeeded=1, subassignmentId'),
    },
    getAssignmentPerformance: { 'learner, faculty': fieldsWithIdentity('paid, sid') },
    assignment_getFacultyAssignmentList: {
      faculty: `
        iid, sid, groupId, acayr, subjectId, batchId, facultyId, limitPerPage=10, pageIndex: number,
        uniqueId=, searchTitle`,
    },
    gradeStudentForAssignment: {
      faculty: jsonWithIdentity(`
        parentAssignmentId, subAssignmentId, studentId, marks, comment, uid, performance?=,
        evaluation: text`),
    },
  },
  'api-app/learner/assignments.php': {
    getAssignmentCountOfStudent: { learner: fields('acayr, stuId') },
    getAssignmentAssignedToStudent: {
      learner: fields(`
        stuId, acayr, pageIndex, limitPerPage=10, subjectId, fromDate, toDate, type=Pending|Completed`),
    },
    uploadAssignmentAttachment: {
      learner: json(`
        sub_assignment_id, parent_assignment_id, learner_id, sid, file_extension, file: file`),
    },
    removeStudentAttachment: { learner: fields('paid, said, stuId, sid') },
    submitQueBasedAssignment: {
      learner: fields('paid, said, stuId, marks, performance: text, evaluation: text'),
    },
  },
};
