import { CommonServerLearnerAPI, commonWords, toLoad } from '@/api';
import type { Answers } from '@/components';
import type { Id } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import type { Learner } from '../learner';
import { pollsOf } from './polls';

const path = 'api-app/learner/academicPlanning/studentPoll.php';

/** The lecture that a poll belongs to. */
export interface PolledSession {
  sessionId: Id;
  subjectId?: Id;
  /** Stream and semester. */
  sid?: Id;
  groupId?: Id;
  batchId?: Id;
}

const about = (learner: Learner, session: PolledSession) => ({
  iid: learner.instituteId,
  acaYear: learner.yearId,
  sid: session.sid,
  groupId: session.groupId,
  subjectId: session.subjectId,
  batchId: session.batchId ?? 0,
  sessionId: session.sessionId,
  studentId: learner.id,
});

export const getPollList = (learner: Learner, session: PolledSession) =>
  toLoad(callPlanning, path, 'academicPlanning_getStudentPollDetails', about(learner, session), pollsOf, {
    onReturn: false,
    words: commonWords,
  });

export const submitPoll = (learner: Learner, session: PolledSession, pollId: Id, answers: Answers) =>
  CommonServerLearnerAPI.makeApiCall(path, 'academicPlanning_submitSessionPoll', {
    ...about(learner, session),
    pollId,
    questionAnswerObj: answers,
  });
