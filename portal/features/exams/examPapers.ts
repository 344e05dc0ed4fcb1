/*
 * Builds the online exams of a world: questions with their options, opening times relative to the
 * world's clock, and some attempts that are already finished. Questions take their ids from a
 * module-wide counter, so the order in which makeExams creates them decides the ids. The exam
 * objects also hold the learners' attempts, so whoever changes an attempt changes the exam that
 * onlineExamPapers handed out.
 */
import { part, type World } from '#portal/world';

type Kind = 'TRUE-FALSE' | 'SINGLE-CHOICE' | 'MULTIPLE-CHOICE' | 'ONE-WORD';

export interface ExamQuestion {
  id: string;
  kind: Kind;
  /** HTML */
  text: string;
  /** A file name under `pictures/exams`, for a question or an option. */
  picture?: string;
  marks: string;
  /**
   * For ONE-WORD the options hold the accepted word, not a choice to be shown next to wrong ones.
   */
  options: { id: string; text: string; picture?: string; right: boolean }[];
}

/** How far a learner has come in an exam. */
export interface ExamAttempt {
  startedAt?: Date;
  /** The last save: the answers as they were sent, the score and the time left. */
  performance?: { q: string; a: string[]; s: string }[];
  score?: number;
  remainingTime?: string;
  /**
   * Once this is set the attempt is closed, and later submissions are refused.
   */
  handedIn?: Date;
}

export interface OnlineExam {
  id: string;
  name: string;
  syllabus: string;
  subjectId: string;
  opens: Date;
  closes: Date;
  /** In minutes. */
  duration: number;
  marks: number;
  /** A wrong answer costs nothing, 25, 33 or 50 % of the question's marks. */
  negative: '0' | '1' | '2' | '3';
  /** The time runs from the opening, and nobody starts twice. */
  strict?: boolean;
  onlyOnComputers?: boolean;
  showsMarks?: boolean;
  showsAnswers?: boolean;
  /** Of the questions of some marks: how many are put, and how many right answers count. */
  configuration?: Record<string, { displayQuestions: number; compulsoryQuestions: number }>;
  questions: ExamQuestion[];
  /** By learner. */
  attempts: Record<string, ExamAttempt>;
}

type Given = [text: string, picture?: string];
const option = (id: number, [text, picture]: Given, right: boolean) => ({
  id: String(id),
  text,
  picture,
  right,
});

/**
 * The id of the last question made. It is shared by all calls of ask, so ids differ between the
 * exams of one build.
 */
let ids = 0;
/**
 * Several right answers are joined with '|' and come before the wrong ones, so an option is right
 * when its position is below their number. For 'a|c' with the wrong answer 'b' the texts are a, c,
 * b, and the first two are right. A right answer can therefore not contain '|' itself.
 */
const ask = (kind: Kind, marks: number, text: string, right: string, wrong: string[], picture?: string) => {
  // Steps of ten leave room for the option ids between two questions: question 30 has the options
  // 31, 32 and so on. A tenth option would get the id 40, which is that of the next question.
  ids += 10;
  const texts = right ? [...right.split('|'), ...wrong] : wrong;
  return {
    id: String(ids),
    kind,
    text,
    marks: String(marks),
    picture,
    options: texts.map((words, at) => option(ids + at + 1, [words], at < right.split('|').length)),
  };
};

/**
 * A function, so that each exam gets question objects and ids of its own. The marks add up to 1 +
 * 1 + 2 + 1 + 2 = 7, which the exams that use this set repeat in their own marks field.
 */
const relational = (): ExamQuestion[] => [
  ask('TRUE-FALSE', 1, 'A relation may hold the same tuple twice.', 'False', ['True']),
  ask('SINGLE-CHOICE', 1, 'Which attribute <b>identifies</b> a student?', 'Enrolment number', [
    'First name',
    'Date of birth',
    'The class that the student attends in this semester, together with the division',
  ]),
  ask(
    'MULTIPLE-CHOICE',
    2,
    '<p>Which of these are keys of <i>R</i>?</p><table><tr><th>a</th><th>b</th><th>c</th></tr><tr><td>1</td><td>1</td><td>2</td></tr><tr><td>2</td><td>1</td><td>3</td></tr></table>',
    'a|c',
    ['b'],
  ),
  ask('ONE-WORD', 1, 'In which language are relations queried?', 'SQL', []),
  ask('SINGLE-CHOICE', 2, '', 'One to many', ['One to one', 'Many to many'], 'orders-and-items.svg'),
];

function makeExams(world: World): OnlineExam[] {
  // Starting again from 0 gives the same ids in every build; without it a second world would
  // continue where the first one stopped.
  ids = 0;
  // Called anew for each exam, because a shared attempts object would make an attempt in one exam
  // show up in the others.
  const common = () => ({ subjectId: '7101', duration: 30, negative: '0' as const, attempts: {} });
  // Makes a finished attempt in which only the second question is wrong. The score is a constant
  // and not derived from the answers: 7 marks, less 1 for that question and 0.25 for a penalty of
  // 25 %, make 5.75.
  const answered = (questions: ExamQuestion[], startedAt: Date): ExamAttempt => {
    const performance = questions.map(({ id, options, kind }, at) => {
      const right = options.filter((one) => one.right);
      // A typed word is stored as text, other answers as option ids. The slice picks the second
      // option, which is a wrong one because the right one stands first.
      const given =
        kind === 'ONE-WORD' ? ['sql'] : (at === 1 ? options.slice(1, 2) : right).map((one) => one.id);
      // The fields are the question's id, the answer given, and 'c' for right or 'i' for wrong.
      return { q: id, a: given, s: at === 1 ? 'i' : 'c' };
    });
    return { startedAt, performance, score: 5.75, remainingTime: '4:12', handedIn: startedAt };
  };
  const past = (days: number) => ({
    opens: world.inDays(days, '10:00'),
    closes: world.inDays(days, '11:00'),
  });
  // The order of the spreads matters: more may replace the defaults before it, while attempts
  // comes last so that the empty object from common does not win. The numeric key 4117 becomes the
  // string '4117', as which attempts are looked up.
  const done = (id: string, name: string, days: number, more: Partial<OnlineExam>): OnlineExam => {
    const questions = relational();
    const attempts = { 4117: answered(questions, world.inDays(days, '10:02')) };
    return {
      ...common(),
      ...past(days),
      id,
      name,
      syllabus: 'Unit 1',
      marks: 7,
      questions,
      ...more,
      attempts,
    };
  };
  const now = world.now().getTime();
  // Exam 3102 opened five minutes before the build and closes 25 minutes after it, which is just
  // its duration of 30 minutes. Exam 3201 puts five questions of one mark and counts three right
  // answers, hence its 3 marks.
  return [
    {
      ...common(),
      id: '3101',
      name: 'Unit test 1: the relational model',
      syllabus: 'Keys, constraints and relational algebra',
      opens: world.inDays(-1),
      closes: world.inDays(7),
      duration: 20,
      marks: 7,
      negative: '1',
      questions: relational(),
    },
    {
      ...common(),
      id: '3102',
      name: 'Surprise test',
      syllabus: 'Everything up to today',
      opens: new Date(now - 5 * 60_000),
      closes: new Date(now + 25 * 60_000),
      marks: 7,
      strict: true,
      questions: relational(),
    },
    {
      ...common(),
      ...past(-3),
      id: '3103',
      name: 'Mid-semester examination',
      syllabus: 'Units 1 and 2',
      marks: 7,
      questions: relational(),
    },
    {
      ...common(),
      id: '3104',
      name: 'Practice with the query editor',
      syllabus: 'Nested queries',
      opens: world.inDays(-1),
      closes: world.inDays(7),
      marks: 7,
      onlyOnComputers: true,
      questions: relational(),
    },
    done('3105', 'Entry test', -20, { negative: '1', showsAnswers: true }),
    done('3106', 'Quiz on keys', -14, { showsMarks: true }),
    done('3107', 'Quiz on joins', -9, {}),
    {
      ...common(),
      id: '3201',
      subjectId: '7103',
      name: 'Any three of five',
      syllabus: 'Linear regression',
      opens: world.inDays(-1),
      closes: world.inDays(7),
      marks: 3,
      configuration: { 1: { displayQuestions: 5, compulsoryQuestions: 3 } },
      questions: [1, 2, 3, 4, 5].map((slope) =>
        ask('ONE-WORD', 1, `What is the slope of y = ${slope}x + 2?`, String(slope), []),
      ),
    },
  ];
}

export const onlineExamPapers = part(makeExams);
