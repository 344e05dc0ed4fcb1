/*
 * Shows a learner the polls of a session and stores the answers. Reading builds a nested record of
 * questions and choices for each poll of the session. Submitting writes into the same poll object
 * under the learner's id, and the presence of that entry is what marks the poll as submitted on
 * the next read.
 */
import { failed, type Handlers, ok, own } from '#portal/handlers';
import { type SessionPoll, sessionPolls } from '#portal/institute/sessionPolls';
import { byId, sameId } from '#portal/lists';
import { dayAndTime } from '#portal/text';
import type { World } from '#portal/world';

/**
 * Of two items with the same id only the last would remain. Ids that are whole numbers come out in
 * numeric order, not in list order.
 */
const keyed = <T extends { id: string }>(list: T[], record: (item: T) => object) =>
  Object.fromEntries(list.map((item) => [item.id, record(item)]));

function pollRecord(world: World, poll: SessionPoll, learnerId: string) {
  // Stays undefined until the learner submits; then isPollSubmitted turns true and the answers are
  // filled in.
  const answers = poll.answers[learnerId];
  const address = (picture?: string) => (picture ? world.url(`pictures/polls/${picture}`) : '');
  return {
    uniqueId: poll.id,
    pollText: poll.title,
    isPollSubmitted: answers !== undefined,
    pollStartFromFormatted: dayAndTime(poll.from),
    pollValidTillFormatted: dayAndTime(poll.until),
    questionAnswerObj: keyed(poll.questions, (question) => ({
      questionId: question.id,
      queType: question.kind,
      queText: question.text,
      queimage: address(question.picture),
      answer: answers?.[question.id]?.join(',') ?? '',
      answerObj: keyed(question.choices, (choice) => ({
        answerId: choice.id,
        answerText: choice.text,
        answerImage: address(choice.picture),
      })),
    })),
  };
}

/** Polls that belong to a lecture. */
export const studentPolls: Handlers = {
  'api-app/learner/academicPlanning/studentPoll.php': {
    academicPlanning_getStudentPollDetails: own('studentId', ({ payload, world }) => {
      const polls = sessionPolls(world).filter(({ sessionId }) => sameId(sessionId, payload.sessionId));
      return ok({ data: keyed(polls, (poll) => pollRecord(world, poll, String(payload.studentId))) });
    }),
    academicPlanning_submitSessionPoll: own('studentId', ({ payload, world }) => {
      const poll = byId(sessionPolls(world), payload.pollId);
      // A poll that ends exactly now still takes answers. An unknown id gets the same message as a
      // closed poll.
      if (!poll || poll.until < world.now()) return failed('This poll is closed.');
      // Replaces the learner's whole entry, so a second submission discards the first. pollRecord
      // joins the answers of each question, so each value must be an array.
      poll.answers[String(payload.studentId)] = payload.questionAnswerObj;
      return ok({ status: 'success', message: 'Thank you for your answers.' });
    }),
  },
};
