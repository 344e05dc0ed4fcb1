import { makeApiCall, noConnection, toLoad } from '@/api';
import type { Answers } from '@/components';
import type { Account, Id } from '@/storage';
import { asMentor, mentorWords, script } from '../asMentor';
import type { MeetingToAnswer } from '../routes';
import { readInOrder, readQuestions } from './questions';

export const questionsAction = 'getMenteeMeetingResponse';

interface Whose {
  meetingId: Id;
  menteeId?: Id;
  /** How many questions at most; there is no further page. */
  limit: 10 | 1000;
}

/** For the mentor: the questions of a meeting with one mentee's answers. */
export const getQuestions = ({ instituteId }: Account, { meetingId, menteeId, limit }: Whose) =>
  toLoad(
    asMentor,
    script,
    questionsAction,
    { institute_id: instituteId, meeting_id: meetingId, mentee_id: menteeId, offset: 0, limit },
    readInOrder,
    { when: menteeId !== undefined, words: mentorWords },
  );

/** For the mentee: what is asked, and what the mentor wrote to the answers. */
export const getOwnQuestions = ({ instituteId, learnerId }: Account, meetingId: Id) =>
  toLoad(
    makeApiCall.learner,
    script,
    questionsAction,
    {
      institute_id: instituteId,
      meeting_id: meetingId,
      mentee_id: learnerId,
      offset: 0,
      limit: 5,
      InputUserId: learnerId,
      InputUserRole: 'learner',
      apiName: questionsAction,
      moduleName: 'mentoring',
    },
    readQuestions,
    { name: 'own meeting questions', refusedIfEmpty: true, words: { offline: noConnection.snackbar } },
  );

export const ownQuestions = 'own meeting questions';

export const sendAnswers = (
  { instituteId, learnerId }: Account,
  { meetingId, mentorId }: MeetingToAnswer,
  answers: Answers,
) =>
  makeApiCall.learner(script, 'AddMentoringMenteeResponse', {
    institute_id: instituteId,
    mentor_id: mentorId,
    mentee_id: learnerId,
    data: [{ session_id: meetingId, userResponse: answers }],
  });

export interface Response {
  questionId: string;
  text: string;
}

/** Writes the mentor's response to a question: to one mentee, or the same to several. */
export function respond(
  { instituteId, userId, yearId }: Account,
  meetingId: Id,
  to: { menteeId: Id } | { menteeIds: readonly string[] },
  { questionId, text }: Response,
) {
  const fields = {
    institute_id: instituteId,
    mentor_id: userId,
    session_id: meetingId,
    questionId,
    mentor_response: text,
    academicYear: yearId ?? '',
  };
  return 'menteeId' in to
    ? asMentor(script, 'AddMentoringMentorResponse', { ...fields, mentee_id: to.menteeId })
    : asMentor(script, 'AddMentoringMentorMultipleResponses', { ...fields, mentee_id_array: to.menteeIds });
}
