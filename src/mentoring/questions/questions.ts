import { orderedRecords, type Reply } from '@/api';
import { escapeHtml, idsIn, listIn, textIn } from '@/basics';
import { type Answers, isAnswered, type Question, questionKind } from '@/components';
import type { Id } from '@/storage';

interface StoredQuestion {
  /** The question within its meeting; the portal's spelling. */
  unqiue_id?: Id;
  question_id?: Id;
  questionText?: string;
  questionType?: string;
  options_data?: { optionId?: Id; optionText?: string }[];
  selectedIds?: Id[];
  menteeResponse?: string;
  mentorResponse?: string;
}

/** A question of a meeting with what the mentee has answered and the mentor has written to it. */
export interface MeetingQuestion extends Question {
  answer: string[];
  response: string;
}

/** A list goes back as it came: the portal may mark an unanswered question with an empty text in it. */
const selectedIn = ({ selectedIds }: StoredQuestion) =>
  typeof selectedIds === 'object' ? listIn(selectedIds).map(textIn) : idsIn(selectedIds);

function readQuestion(stored: StoredQuestion): MeetingQuestion {
  const kind = questionKind(textIn(stored.questionType));
  const isWritten = kind === 'text';
  return {
    id: textIn(stored.question_id),
    // One of a kind that isn't known has nothing to choose.
    kind: kind ?? 'several',
    text: escapeHtml(textIn(stored.questionText)),
    options:
      kind && !isWritten
        ? listIn<{ optionId?: Id; optionText?: string }>(stored.options_data).map((option) => ({
            id: textIn(option?.optionId),
            text: escapeHtml(textIn(option?.optionText)),
          }))
        : [],
    answer: isWritten ? [textIn(stored.menteeResponse)] : selectedIn(stored),
    response: textIn(stored.mentorResponse),
  };
}

const storedIn = ({ data }: Reply) =>
  listIn<StoredQuestion | undefined>(data).flatMap((question) => question ?? []);

/** As the mentee is asked them. */
export const readQuestions = (reply: Reply) => storedIn(reply).map(readQuestion);

/** As the mentor goes through them: in the order of the meeting. */
export function readInOrder(reply: Reply) {
  const data = storedIn(reply);
  return orderedRecords<StoredQuestion>({ ...reply, data }, undefined, ({ unqiue_id }) => unqiue_id).map(
    readQuestion,
  );
}

export const answersOf = (questions: readonly MeetingQuestion[]): Answers =>
  Object.fromEntries(questions.map(({ id, answer }) => [id, answer]));

/** Whether the mentee still owes the answer. */
export const isPending = (question: MeetingQuestion) =>
  (question.kind === 'text' || question.options.length > 0) &&
  !isAnswered(question, { [question.id]: question.answer });
