import type { Reply } from '@/api';
import { escapeHtml, listIn, wordIn } from '@/basics';
import { type Answers, isAnswered, type Question } from '@/components';
import { filled, type Id } from '@/storage';

interface FeedbackOption {
  option_id: Id;
  option_text: string;
}

interface FeedbackQuestion {
  que_id: Id;
  quetxt: string;
  /** "MULTIPLE-CHOICE" admits several options. */
  QuesType: string;
  /** A question without options is answered in words. */
  options?: FeedbackOption[];
}

const kindOf = ({ QuesType, options }: FeedbackQuestion) => {
  if (wordIn(QuesType) === 'multiple-choice') return 'several';
  return listIn(options).length > 0 ? 'one' : 'text';
};

export const readQuestions = ({ data }: Reply): Question[] =>
  listIn<FeedbackQuestion>(data)
    // Without its id an answer belongs to no question.
    .filter(({ que_id }) => filled(que_id))
    .map((question) => ({
      id: String(question.que_id),
      kind: kindOf(question),
      text: escapeHtml(question.quetxt),
      options: listIn<FeedbackOption>(question.options).map(({ option_id, option_text }) => ({
        id: String(option_id),
        text: escapeHtml(option_text),
      })),
    }));

export const validateSubmission = (questions: Question[], answers: Answers) =>
  questions.length > 0 && questions.every((question) => isAnswered(question, answers));

/** The answers as the portal takes them: several chosen ids in one text, with commas between. */
export const performanceOf = (questions: Question[], answers: Answers) =>
  questions.map(({ id }) => ({ que_id: id, user_ans: (answers[id] ?? []).join(',') }));
