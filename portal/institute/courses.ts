import { byId, sameId } from '#portal/lists';
import { part, type World } from '#portal/world';
import type { Learner } from './people';
import { type Student, studentsOf } from './roll';

export interface Topic {
  id: string;
  name: string;
  /** Teaching time; a topic with sub-topics leaves it to them. */
  hours: number;
  subTopics: Topic[];
}

export interface Subject {
  id: string;
  code: string;
  name: string;
  type: 'Theory' | 'Practical';
  choice: 'regular' | 'elective';
  yearId: string;
  /** The semester. */
  groupId: string;
  /** Who teaches it to everybody; a practical is taught by the teachers of its batches. */
  teacherIds: string[];
  topics: Topic[];
}

/** The learners who take a practical or an elective together. */
export interface Batch {
  id: string;
  subjectId: string;
  name: string;
  learnerIds: string[];
  teacherIds: string[];
}

/** A subject as it is taught: to everybody who takes it, or to one batch. */
export interface Course {
  subject: Subject;
  batch?: Batch;
}

const topic = (id: string, name: string, hours: number, subTopics: Topic[] = []): Topic => ({
  id,
  name,
  hours,
  subTopics,
});

const theoryOf = (
  id: string,
  code: string,
  name: string,
  yearId: string,
  groupId: string,
  ...teacherIds: string[]
): Subject => ({
  id,
  code,
  name,
  type: 'Theory',
  choice: 'regular',
  yearId,
  groupId,
  teacherIds,
  topics: [],
});

const subjects: Subject[] = [
  theoryOf('7001', 'CS301', 'Discrete Mathematics', '11', '501', '311'),
  theoryOf('7002', 'CS401', 'Data Structures', '11', '502', '311'),
  theoryOf('7201', 'CS601', 'Compiler Construction', '12', '504', '312'),
  { ...theoryOf('7300', 'ME001', 'Workshop Practice', '11', '600'), type: 'Practical' },
  theoryOf('7801', '', 'Science', '31', '900'),
  theoryOf('7901', '', 'Mathematics', '32', '901'),
  theoryOf('7902', '', 'Marathi', '32', '901'),
  {
    ...theoryOf('7101', 'CS501', 'Database Management Systems', '12', '503', '311', '312'),
    topics: [
      topic('811', 'The relational model', 0, [
        topic('812', 'Keys and constraints', 1.5),
        topic('813', 'Relational algebra', 2),
      ]),
      topic('814', 'Normal forms', 2.5),
      topic('815', 'Transactions and recovery', 3),
    ],
  },
  {
    ...theoryOf('7102', 'CS502', 'Data Communication and Computer Networks Laboratory', '12', '503'),
    type: 'Practical',
    topics: [topic('821', 'Cabling and addressing', 4), topic('822', 'Routing between networks', 4)],
  },
  {
    ...theoryOf('7103', 'CS511', 'Machine Learning', '12', '503', '312'),
    choice: 'elective',
    topics: [topic('831', 'Linear regression', 2)],
  },
  {
    ...theoryOf('7301', 'ME101', 'Engineering Drawing', '12', '601', '311'),
    topics: [topic('841', 'Projections', 6)],
  },
  theoryOf('7401', 'CS302', 'Programming in C', '12', '501', '311'),
];

/** Ids of classmates who don't use the application, as the roll counts them. */
const classmates = (first: number, count: number) =>
  Array.from({ length: count }, (_, at) => String(first + at));

const batches: Batch[] = [
  {
    id: '7501',
    subjectId: '7102',
    name: 'Batch A',
    learnerIds: ['4117', '4118', ...classmates(5000, 15)],
    teacherIds: ['312', '311'],
  },
  {
    id: '7502',
    subjectId: '7102',
    name: 'Batch B',
    learnerIds: ['4121', '4125', ...classmates(5015, 15)],
    teacherIds: ['312', '311'],
  },
  { id: '7504', subjectId: '7300', name: 'Batch C', learnerIds: ['4302'], teacherIds: ['311'] },
  {
    id: '7503',
    subjectId: '7103',
    name: 'Elective 1',
    learnerIds: ['4117', '4121', ...classmates(5004, 9)],
    teacherIds: ['312'],
  },
];

export const curriculum = part(() => structuredClone({ subjects, batches }));

/** A practical is taught batch by batch, everything else to all who take it. */
export const coursesOf = (world: World, subject: Subject): Course[] =>
  subject.type === 'Practical'
    ? curriculum(world)
        .batches.filter(({ subjectId }) => subjectId === subject.id)
        .map((batch) => ({ subject, batch }))
    : [{ subject }];

const teachersOf = ({ subject, batch }: Course) => (batch ?? subject).teacherIds;

/** What a member of staff teaches in a year, whatever the streams. */
export const coursesTaught = (world: World, teacherId: unknown, yearId: unknown): Course[] =>
  curriculum(world)
    .subjects.filter((subject) => world.yearIds(yearId).includes(subject.yearId))
    .flatMap((subject) => coursesOf(world, subject))
    .filter((course) => teachersOf(course).some((id) => sameId(id, teacherId)));

/** Who attends in a semester: all of the class, one batch, or those who chose an elective. */
export function studentsTaught(
  world: World,
  { yearId, groupId, batchId, subjectId }: Record<'yearId' | 'groupId' | 'batchId' | 'subjectId', unknown>,
): Student[] {
  const { subjects, batches } = curriculum(world);
  const elective = byId(subjects, subjectId)?.choice === 'elective';
  const batch = byId(batches, batchId);
  const chosen = batch ? [batch] : batches.filter((one) => elective && sameId(one.subjectId, subjectId));
  const ids = chosen.flatMap(({ learnerIds }) => learnerIds);
  return studentsOf(world, yearId, groupId).filter(({ id }) => chosen.length === 0 || ids.includes(id));
}

/** The learner's batch in a subject that is taught in batches. */
export const batchOf = (world: World, subjectId: string, learnerId: unknown) =>
  curriculum(world).batches.find(
    (batch) => batch.subjectId === subjectId && batch.learnerIds.some((id) => sameId(id, learnerId)),
  );

export function subjectsOf(world: World, learner: Learner, yearId: unknown): Subject[] {
  const year = learner.years.find((one) => sameId(one.yearId, yearId));
  return curriculum(world).subjects.filter(
    (subject) =>
      subject.yearId === year?.yearId &&
      year.groupIds.includes(subject.groupId) &&
      (subject.choice === 'regular' || batchOf(world, subject.id, learner.id)),
  );
}
