import { idsIn, storedJson, textIn } from '@/basics';
import { type Answers, isAnswered } from '@/components';
import { type PaperPart, type PaperQuestion, questionsIn, sectionsIn } from './paper';

/** Counts no further than the section asks; a section inside counts by its own rule. */
function answeredIn(parts: PaperPart[], mandatory: number, answers: Answers): number {
  let count = 0;
  for (const part of parts) {
    count +=
      'question' in part
        ? Number(isAnswered(part.question, answers))
        : answeredIn(part.section.parts, Number(part.section.mandatory) || 0, answers);
    if (count >= mandatory) break;
  }
  return count;
}

/** What is still to be answered before the paper can be handed in. */
export function missingAnswers(paper: PaperPart[], answers: Answers): string | undefined {
  for (const { title, mandatory, parts } of sectionsIn(paper)) {
    const needed = Number(mandatory) || 0;
    if (answeredIn(parts, needed, answers) < needed)
      return `Complete the ${mandatory} mandatory questions of the "${title || 'Unknown Section'}" section to submit.`;
  }
  const questions = questionsIn(paper);
  return questions.length > 0 && !questions.some((question) => isAnswered(question, answers))
    ? 'Kindly solve at least one question before submitting the assignment.'
    : undefined;
}

const rightIds = ({ options }: PaperQuestion) => options.filter(({ correct }) => correct).map(({ id }) => id);

/** Full marks or none; sentences are judged by the teacher. */
function marksFor(question: PaperQuestion, answers: Answers): number {
  const answer = answers[question.id] ?? [];
  const right = rightIds(question);
  const isRight = {
    one: () => right.every((id) => answer.includes(id)),
    several: () => right.length === answer.length && right.every((id) => answer.includes(id)),
    word: () => question.options.some(({ text }) => text.toLowerCase() === answer[0]?.toLowerCase()),
    text: () => false,
  };
  return isAnswered(question, answers) && isRight[question.kind]() ? (question.marks ?? 0) : 0;
}

/** What is handed in, as the portal keeps it. */
export function submissionOf(paper: PaperPart[], answers: Answers) {
  const questions = questionsIn(paper);
  const marks = questions.map((question) => marksFor(question, answers));
  const hundredths = marks.reduce((sum, one) => sum + Math.round(one * 100), 0);
  const record = (of: (question: PaperQuestion, at: number) => object) =>
    JSON.stringify(Object.fromEntries(questions.map((question, at) => [question.id, of(question, at)])));
  return {
    // The teacher gives the marks of a paper with sentences.
    marks: questions.some(({ kind }) => kind === 'text') ? '0' : String(hundredths / 100),
    performance: record(({ id }) => ({ ans: (answers[id] ?? []).join(',') })),
    evaluation: record((_, at) => ({ marks: marks[at] })),
  };
}

/** The answers that were handed in; the text may be packed twice. */
export function readAnswers(performance: unknown, questions: PaperQuestion[]): Answers | undefined {
  const given = storedJson(storedJson(performance)) as Record<string, { ans?: unknown }> | undefined;
  if (typeof given !== 'object') return undefined;
  const answerOf = ({ id, kind }: PaperQuestion) => {
    const ans = given[id]?.ans;
    return kind === 'several' ? idsIn(ans) : [textIn(ans)].filter(Boolean);
  };
  return Object.fromEntries(questions.map((question) => [question.id, answerOf(question)]));
}
