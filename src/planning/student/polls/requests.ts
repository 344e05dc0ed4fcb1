/*
 * Builds the two requests about a lecture's polls, one that reads them and one that submits a
 * learner's answers. Both go to the same script and describe the lecture through `about`, so a
 * submission names the same lecture as the list it came from.
 */
import { CommonServerLearnerAPI, commonWords, toLoad } from '@/api';
import type { Answers } from '@/components';
import type { Account, Id } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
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

/**
 * A lecture without a batch is sent with batch 0, while other ids that are missing stay undefined.
 */
const about = (account: Account, session: PolledSession) => ({
  iid: account.instituteId,
  acaYear: account.yearId,
  sid: session.sid,
  groupId: session.groupId,
  subjectId: session.subjectId,
  batchId: session.batchId ?? 0,
  sessionId: session.sessionId,
  studentId: account.learnerId,
});

export const getPollList = (account: Account, session: PolledSession) =>
  toLoad(callPlanning, path, 'academicPlanning_getStudentPollDetails', about(account, session), pollsOf, {
    onReturn: false,
    words: commonWords,
  });

export const submitPoll = (account: Account, session: PolledSession, pollId: Id, answers: Answers) =>
  CommonServerLearnerAPI.makeApiCall(path, 'academicPlanning_submitSessionPoll', {
    ...about(account, session),
    pollId,
    questionAnswerObj: answers,
  });
