import type { Reply } from '@/api';
import { listIn, sameId, textIn } from '@/basics';
import { isRightMark, type Question, questionKind } from '@/components';
import type { Id } from '@/storage';

/** A section or a question as the portal sends it. */
interface PaperRecord {
  unique_id: Id;
  /** The section around it; "0" at the top. */
  parentid?: Id;
  subassignment_id?: Id;
  type?: string;
  section?: string;
  total_question?: Id;
  mandatory_question?: Id;
  marks?: Id;
  questionid?: Id;
  questionData?: {
    question?: { qType?: string; qText?: unknown; qImage?: string };
    answers?: unknown;
  };
}

interface AnswerRecord {
  aUID: Id;
  aText?: unknown;
  aImage?: string;
  aStatus?: string;
}

/** What is read above a section's questions. */
export interface SectionHead {
  title: string;
  total: string;
  mandatory: string;
}

export interface PaperSection extends SectionHead {
  id: string;
  parts: PaperPart[];
}

export interface PaperQuestion extends Question {
  /** Its place in the paper, such as "2.1". */
  number: string;
  /** The section that directly holds it. */
  section?: SectionHead;
}

/** What stands at one place of a paper. */
export type PaperPart = { section: PaperSection } | { question: PaperQuestion };

function questionOf(record: PaperRecord, number: string, section?: SectionHead): PaperQuestion {
  const { question = {}, answers } = record.questionData ?? {};
  const options = listIn<AnswerRecord>(answers);
  const kind = questionKind(
    question.qType,
    options.map(({ aStatus }) => isRightMark(aStatus)),
  );
  return {
    id: textIn(record.questionid ?? record.unique_id),
    number,
    section,
    kind: kind ?? 'one',
    kindLabel: question.qType,
    text: textIn(question.qText),
    picture: question.qImage,
    marks: Number(record.marks) || 0,
    // Nothing can be answered where the kind isn't known.
    options: kind
      ? options.map(({ aUID, aText, aImage, aStatus }) => ({
          id: textIn(aUID),
          text: textIn(aText),
          picture: question.qType === 'TRUE-FALSE' ? undefined : aImage,
          correct: isRightMark(aStatus),
        }))
      : [],
  };
}

/** The paper as it stands: sections and questions, numbered 1, 1.1, 1.2, 2; given a set, only what belongs to it. */
export function readPaper({ data }: Reply, setId?: Id): PaperPart[] {
  const records = listIn<PaperRecord>(data).filter((record) => typeof record === 'object' && record);
  const ids = new Set(records.map(({ unique_id }) => textIn(unique_id)));
  const isTop = ({ parentid }: PaperRecord) => !ids.has(textIn(parentid));

  const parts = (inside: PaperRecord[], before: string, section?: SectionHead): PaperPart[] =>
    inside.map((record, at) => {
      const number = `${before}${at + 1}`;
      if (record.type !== 'section') return { question: questionOf(record, number, section) };
      const head = {
        title: textIn(record.section),
        total: textIn(record.total_question),
        mandatory: textIn(record.mandatory_question),
      };
      const children = records.filter(
        (child) => !isTop(child) && child !== record && sameId(child.parentid, record.unique_id),
      );
      return {
        section: { ...head, id: textIn(record.unique_id), parts: parts(children, `${number}.`, head) },
      };
    });
  const top = records.filter(isTop);
  const belongs = ({ subassignment_id = setId }: PaperRecord) =>
    setId === undefined || sameId(subassignment_id, setId);
  // What is left out keeps its number.
  return parts(top, '').filter((_, at) => belongs(top[at] as PaperRecord));
}

/** The questions in the order in which one goes through them. */
export const questionsIn = (parts: PaperPart[]): PaperQuestion[] =>
  parts.flatMap((part) => ('question' in part ? [part.question] : questionsIn(part.section.parts)));

export const sectionsIn = (parts: PaperPart[]): PaperSection[] =>
  parts.flatMap((part) => ('section' in part ? [part.section, ...sectionsIn(part.section.parts)] : []));
