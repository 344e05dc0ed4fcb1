import type { Id } from '@/storage';

export interface FeedbackQuestion {
  que_id: Id;
  quetxt: string;
  /** "MULTIPLE-CHOICE" admits several options. */
  QuesType: string;
  /** A question without options is answered in words. */
  options?: { option_id: Id; option_text: string }[];
}

/** The chosen options' ids, or one text. */
export type Answer = string | string[];

/** By the question's id. */
export type Answers = Record<string, Answer>;

export const admitsSeveral = ({ QuesType }: FeedbackQuestion) => QuesType === 'MULTIPLE-CHOICE';

export const answerTo = (question: FeedbackQuestion, answers: Answers): Answer =>
  answers[String(question.que_id)] ?? (admitsSeveral(question) ? [] : '');

export const isAnswered = (question: FeedbackQuestion, answers: Answers) =>
  answerTo(question, answers).length > 0;

export const validateSubmission = (questions: FeedbackQuestion[], answers: Answers) =>
  questions.length > 0 && questions.every((question) => isAnswered(question, answers));

/** The answers as the portal takes them: several chosen ids in one text, with commas between. */
export const performanceOf = (questions: FeedbackQuestion[], answers: Answers) =>
  questions.map((question) => ({
    que_id: question.que_id,
    user_ans: [answerTo(question, answers)].flat().join(','),
  }));
