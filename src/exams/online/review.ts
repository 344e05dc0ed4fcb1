import type { Reply } from '@/api';
import { escapeHtml } from '@/basics';
import { type Question, questionKind } from '@/components';
import type { Id } from '@/storage';

interface ReviewRecord {
  question?: { queText?: string; queImage?: string; queType?: string; question_type_for_display?: string };
  answer?: { ansId: Id; ansText?: string; ansImage?: string; status?: string }[];
  learner_marked_answers?: Id[];
  question_marks: Id;
  obtained_marks: Id;
}

/** A question of a completed exam with what the learner answered. */
export interface ReviewedQuestion {
  question: Question;
  answer: string[];
  isCorrect: boolean;
}

function readQuestion(id: string, record: ReviewRecord): ReviewedQuestion {
  const {
    question = {},
    answer: answers = [],
    learner_marked_answers,
    question_marks,
    obtained_marks,
  } = record;
  const marked = (learner_marked_answers ?? []).map(String);
  const isRight = answers.map(({ status }) => status === 'T');
  const kind = questionKind(question.queType, isRight) ?? 'one';
  const isPlain = kind === 'word' || question.queType === 'TRUE-FALSE';
  const options = answers.map(({ ansId, ansText = '', ansImage }, at) => ({
    id: String(ansId),
    text: isPlain ? escapeHtml(ansText) : ansText,
    picture: ansImage,
    correct: isRight[at],
  }));
  const words = marked.flatMap((chosen) =>
    answers.filter(({ ansId }) => String(ansId) === chosen).map(({ ansText = '' }) => ansText),
  );
  return {
    question: {
      id,
      kind,
      kindLabel: question.question_type_for_display,
      text: question.queText ?? '',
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
  refusal: success === 'true' ? undefined : String(message ?? ''),
  score: String(total_obtained_score ?? ''),
  questions: Object.entries<ReviewRecord>(data ?? {}).map(([id, record]) => readQuestion(id, record)),
});
