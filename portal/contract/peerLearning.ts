import { type Catalogue, fields } from '../contract';

/** Questions that people answer each other. */
export const peerLearning: Catalogue = {
  'api-app/peerLearning/peerLearning.php': {
    getPeerLearningQuestionsList: {
      'learner, faculty': `
        streamId=, latestPostId=0, type=global|self, plStream, ovUserId, academic_year=, studentId=,
        institute_id`,
      learner: `
        streamId, latestPostId=0, type=local, plStream, ovUserId, academic_year, studentId, institute_id`,
      faculty: `
        streamId, latestPostId=0, type=local, plStream, ovUserId, academic_year, studentId=, institute_id`,
    },
    getUserAnswersList: { 'learner, faculty': 'latestAnswerId, ovUserId' },
    postQuestions: {
      'learner, faculty': `
        username, ovUserId, question, type: record, institute, plStream, stream_id, academic_year,
        semester_id, instituteId, userId`,
    },
    getAnswersOfSelectedQuestion: {
      'learner, faculty': 'pid, userName, instituteId, latestAnswerId=0',
    },
    postAnswersOfSelectedQuestion: {
      'learner, faculty': `
        institute, instituteId, userName, ovUserId, postId, answer, userId, academic_year`,
    },
  },
  'app/peerlearning/updatequestion.php': {
    '': { 'learner, faculty': fields('pid, updatedquestion') },
  },
};
