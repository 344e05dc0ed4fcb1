import type { Reply } from '@/api';
import { escapeHtml, idsIn, listIn, sameId, textIn } from '@/basics';
import { isRightMark, type Question, questionKind } from '@/components';
import type { Id } from '@/storage';

interface ReviewRecord {
  question?: { queText?: unknown; queImage?: string; queType?: string; question_type_for_display?: string };
  answer?: unknown;
  learner_marked_answers?: unknown;
  question_marks: Id;
  obtained_marks: Id;
}

interface AnswerRecord {
  ansId: Id;
  ansText?: unknown;
  ansImage?: string;
  status?: string;
}

/** A question of a completed exam with what the learner answered. */
export interface ReviewedQuestion {
  question: Question;
  answer: string[];
  isCorrect: boolean;
}

function readQuestion(id: string, record: ReviewRecord): ReviewedQuestion {
  const { question = {}, question_marks, obtained_marks } = record;
  const answers = listIn<AnswerRecord>(record.answer);
  const marked = idsIn(record.learner_marked_answers);
  const isRight = answers.map(({ status }) => isRightMark(status));
  const kind = questionKind(question.queType, isRight) ?? 'one';
  const isPlain = kind === 'word' || question.queType === 'TRUE-FALSE';
  const options = answers.map(({ ansId, ansText, ansImage }, at) => ({
    id: String(ansId),
    text: isPlain ? escapeHtml(ansText) : textIn(ansText),
    picture: ansImage,
    correct: isRight[at],
  }));
  const words = marked.flatMap((chosen) =>
    answers.filter(({ ansId }) => sameId(ansId, chosen)).map(({ ansText }) => textIn(ansText)),
  );
  return {
    question: {
      id,
      kind,
      kindLabel: question.question_type_for_display,
      text: textIn(question.queText),
      picture: question.queImage,
      marks: Number(question_marks) || undefined,
      options,
    },
    answer: kind === 'word' ? [words.join(' ')] : marked,
    isCorrect:
      kind === 'word'
        ? marked.length > 0 && marked[0] === options[0]?.id
        : Number.parseFloat(String(obtained_marks)) !== 0,
  };
}

export const readReview = ({ success, message, data, total_obtained_score }: Reply) => ({
  refusal: success === 'true' ? undefined : textIn(message),
  score: textIn(total_obtained_score),
  questions: Object.entries<ReviewRecord>(data ?? {}).map(([id, record]) => readQuestion(id, record)),
});
