/*
 * Defines assignment sets, their papers and the work handed in, and builds the sets that the
 * application begins with. A paper is a flat list in which parentid links a record to its section.
 * The builders nest through callbacks: section draws an id, passes it to build and then sums up
 * what came back. allAssignments turns plans in days from today into dated sets, and setsOf
 * narrows them to the groups of a learner. Handlers elsewhere change the work of these sets in
 * place.
 */
import { curriculum } from '#portal/institute/courses';
import type { Learner } from '#portal/institute/people';
import { byId } from '#portal/lists';
import { paper } from '#portal/paper';
import { part, type World } from '#portal/world';

type Kind = 'TRUE-FALSE' | 'SINGLE-CHOICE' | 'MULTIPLE-CHOICE' | 'ONE-WORD' | 'DESCRIPTIVE';

/** A section or a question of a paper. */
export interface PaperRecord {
  /**
   * Comes from the counter that also numbers the answer options, so a record and an option do not
   * share a number.
   */
  unique_id: string;
  /** The section around it; "0" for none. */
  parentid: string;
  type: 'section' | 'question';
  /**
   * This and the next two counts are filled for sections, while questionid and questionData are
   * filled for questions.
   */
  section?: string;
  total_question?: string;
  mandatory_question?: string;
  marks: string;
  questionid?: string;
  questionData?: {
    question: { qType: Kind; qText: string; qImage: string };
    answers: { aUID: string; aText: string; aImage: string; aStatus: 'T' | 'F' }[];
  };
}

/** What a learner has handed in, and what the teacher made of it. */
export interface Work {
  id: string;
  /** Path of the uploaded file. */
  file?: string;
  /** JSON of the answers given in the application. */
  performance?: string;
  marks: string;
  comment: string;
  evaluation: string;
}

export interface AssignmentSet {
  id: string;
  /** The assignment that holds the set. */
  parentId: string;
  title: string;
  pattern: 'upload' | 'exam-upload' | 'exam';
  subjectId: string;
  groupId: string;
  addedOn: Date;
  /**
   * First and last day for handing in. The check in assignments.ts accepts work until 24 hours
   * after the value of to.
   */
  from: Date;
  to: Date;
  /** "HH:mm:ss", on each of the days. */
  opens: string;
  closes: string;
  marks: number;
  paper: PaperRecord[];
  /** By learner. */
  work: Record<string, Work>;
}

/**
 * Lives as long as the module and is not reset, so building the same paper twice gives different
 * ids.
 */
let ids = 0;
/**
 * Counts up before returning, so the first id is "1" and "0" stays free to mean no section.
 */
const nextId = () => String(++ids);

const section = (
  parentid: string,
  name: string,
  mandatory: number,
  build: (id: string) => PaperRecord[],
): PaperRecord[] => {
  // Drawn before build runs, because the records inside need it as their parentid.
  const unique_id = nextId();
  const inside = build(unique_id);
  // Keeps the direct children. Questions of a nested section are also in inside, but their marks
  // already count in the head of that section and would otherwise be added twice.
  const own = inside.filter((record) => record.parentid === unique_id);
  // For "Basics" the children are questions of 2 and 1 marks and the section "Keys" with 2, which
  // gives 5 marks but a total_question of 2.
  const head: PaperRecord = {
    unique_id,
    parentid,
    type: 'section',
    section: name,
    total_question: String(own.filter(({ type }) => type === 'question').length),
    mandatory_question: String(mandatory),
    marks: String(own.reduce((sum, { marks }) => sum + Number(marks), 0)),
  };
  // The head goes first, so a section precedes its content at each depth.
  return [head, ...inside];
};

/** The right options are marked with a star. */
function question(
  parentid: string,
  qType: Kind,
  marks: number,
  qText: string,
  options: string[] = [],
): PaperRecord {
  // Drawn before the options get theirs. Id "2" gives the questionid "82". One leading star is
  // removed from an option and sets its status to T.
  const unique_id = nextId();
  return {
    unique_id,
    parentid,
    type: 'question',
    marks: String(marks),
    questionid: `8${unique_id}`,
    questionData: {
      question: { qType, qText, qImage: '' },
      answers: options.map((text) => ({
        aUID: nextId(),
        aText: text.replace(/^\*/, ''),
        aImage: '',
        aStatus: text.startsWith('*') ? 'T' : 'F',
      })),
    },
  };
}

/**
 * The marks come to 6, being 5 for "Basics" and 1 for the last question. Set 1201 repeats this 6
 * by hand, so change both together.
 */
const normalForms = () => [
  ...section('0', 'Basics', 2, (basics) => [
    question(basics, 'SINGLE-CHOICE', 2, 'Which normal form removes <b>partial</b> dependencies?', [
      'First',
      '*Second',
      'Third',
    ]),
    question(basics, 'TRUE-FALSE', 1, 'Every table in BCNF is in 3NF.', ['*True', 'False']),
    ...section(basics, 'Keys', 0, (keys) => [
      question(keys, 'MULTIPLE-CHOICE', 2, 'Which of these can be a key?', [
        '*PRN',
        'City',
        '*E-mail address',
      ]),
    ]),
  ]),
  question('0', 'ONE-WORD', 1, 'Who described the relational model?', ['*Codd']),
];

/**
 * Two questions of 5 marks make 10, the default of a set, of which one question is mandatory.
 */
const scheduling = () =>
  section('0', 'Processes', 1, (processes) => [
    question(
      processes,
      'DESCRIPTIVE',
      5,
      'Draw the Gantt chart for these processes.<table><tr><th>Process</th><th>Burst</th></tr><tr><td>P1</td><td>6</td></tr><tr><td>P2</td><td>3</td></tr></table>',
    ),
    question(processes, 'SINGLE-CHOICE', 5, 'Which policy can starve a process?', ['FCFS', '*Priority']),
  ]);

interface Plan extends Partial<AssignmentSet> {
  /** From and to, in days from today. */
  days: [number, number];
}

export const allAssignments = part<AssignmentSet[]>((world) => {
  // The fields in more replace the defaults, while days is taken out and does not reach the set.
  // Days of [-1, 3] run from yesterday to three days ahead, and addedOn equals the first day.
  const set = (id: string, title: string, pattern: AssignmentSet['pattern'], { days, ...more }: Plan) => ({
    id,
    parentId: `${id}0`,
    title,
    pattern,
    subjectId: '7101',
    groupId: '503',
    addedOn: world.inDays(days[0]),
    from: world.inDays(days[0]),
    to: world.inDays(days[1]),
    opens: '00:00:00',
    closes: '23:59:00',
    marks: 10,
    paper: [],
    work: {},
    ...more,
  });
  // Returns an object with one entry, so that several learners can be spread into one work. Each
  // call stores a small PDF in the world. Marks such as "9" also set the evaluation to "graded".
  const upload = (learnerId: string, marks = '', comment = '') => ({
    [learnerId]: {
      id: `9${learnerId}`,
      file: world.keepFile({
        name: `answer-${learnerId}.pdf`,
        type: 'application/pdf',
        bytes: paper(`The answer of ${learnerId}`),
      }),
      marks,
      comment,
      evaluation: marks && 'graded',
    },
  });
  // Dates relative to today keep the mix stable: 1201 and 1206 are running, 1207 starts in four
  // days, and 1203 to 1205 are over.
  return [
    set('1201', 'Normal forms', 'exam', { days: [-1, 3], marks: 6, paper: normalForms() }),
    set('1202', 'Scheduling of processes', 'exam-upload', { days: [0, 6], paper: scheduling() }),
    set('1206', 'A poster on databases', 'upload', { days: [-2, 8], work: upload('4118') }),
    set('1207', 'Queries for the library', 'upload', { days: [4, 9] }),
    set('1203', 'Subnets by hand', 'upload', {
      days: [-9, -2],
      work: {
        ...upload('4117', '7', 'Mind the broadcast address.'),
        ...upload('4118', '9'),
        ...upload('4121'),
      },
    }),
    set('1204', 'Parsing with tables', 'upload', {
      days: [-16, -8],
      work: { ...upload('4117'), ...upload('4118') },
    }),
    set('1205', 'A report on green computing', 'upload', {
      days: [-30, -15],
      work: { ...upload('4117', '8'), ...upload('4121'), ...upload('4125') },
    }),
  ];
});

/** The sets that a learner has in a year. */
export function setsOf(world: World, learner: Learner | undefined, yearId: unknown) {
  // An unknown learner or year leaves this undefined, and the filter below then drops every set,
  // so the result is an empty list and not an error.
  const year = learner?.years.find((one) => one.yearId === String(yearId));
  return allAssignments(world).filter(({ groupId }) => year?.groupIds.includes(groupId));
}

export const subjectOf = (world: World, { subjectId }: AssignmentSet) =>
  byId(curriculum(world).subjects, subjectId);
