import { byId, sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';
import type { Learner } from './people';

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
  topics: Topic[];
}

/** The learners who take a practical or an elective together. */
export interface Batch {
  id: string;
  subjectId: string;
  name: string;
  learnerIds: string[];
}

/** An address with what else one needs there, such as a meeting code. */
export interface ClassLink {
  link: string;
  details: { title: string; value: string }[];
}

/** One lecture, tutorial or revision. */
export interface TeachingSession {
  id: string;
  subjectId: string;
  facultyId: string;
  /** None when the whole semester attends. */
  batchId?: string;
  type: 'regular' | 'tutorial' | 'revision';
  /** "2027-01-31" at the institute. */
  date: string;
  /** "10:00:00" at the institute. */
  start: string;
  end: string;
  cancelled: boolean;
  completed: boolean;
  /** Who was absent; undefined until the attendance is taken. */
  absentIds?: string[];
  /** Learners who marked themselves, by the code on the teacher's screen or by joining the online class. */
  markedBy: Record<string, 'qr_code' | 'online'>;
  /** The codes that the teacher's screen has shown. */
  qrCodes: { text: string; shownAt: Date }[];
  /** Learners whom the biometric device saw; a re-sync brings them into the attendance. */
  biometricIds: string[];
  /** Learners whose leave covers the session. */
  onLeaveIds: string[];
  /** Ids of topics and sub-topics. */
  topicsInProgress: string[];
  topicsCompleted: string[];
  onlineClass?: ClassLink;
  /** The address of a linked Zoom meeting. */
  zoomLink?: string;
  recordings: ClassLink[];
  /** Names of the files that lie under `filesPath`. */
  files: string[];
}

export interface Rule {
  status: 'open' | 'block';
  /** Hours after a session, for the rule that needs them. */
  custom_value: string;
}

const ruleNames = [
  'add_all_session_access',
  'add_session_access',
  'add_tutorial_access',
  'add_revision_access',
  'session_updation_after_hours_access',
  'session_mark_as_complete_access',
  'multiple_faculties_edit_session',
  'restrict_session_cancellation',
  'completion_topic_mandatory',
  'block_attendance_fees_due',
  'session_allow_overlapping_access',
  'session_learner_display_access',
] as const;

/** What the institute lets teachers do in the sessions of a semester, and learners see. */
export type PlanningRules = Record<(typeof ruleNames)[number], Rule>;

const openRules = () =>
  Object.fromEntries(ruleNames.map((name) => [name, { status: 'open', custom_value: '' }])) as PlanningRules;

export type Attendance = 'Present' | 'Absent' | 'Not Yet Updated';

/** What a learner's attendance in a session is, until the teacher takes it by the learner's own mark. */
export function attendanceOf(session: TeachingSession, learnerId: unknown): Attendance {
  const id = String(learnerId);
  if (session.absentIds) return session.absentIds.includes(id) ? 'Absent' : 'Present';
  return session.markedBy[id] ? 'Present' : 'Not Yet Updated';
}

/** The attendance as requests carry it: "NONE" until it is taken, then the absent learners' ids, perhaps none. */
export const attendanceText = ({ absentIds }: TeachingSession) => absentIds?.join(',') ?? 'NONE';

export const filesPath = ({ id }: TeachingSession) => `pictures/sessions/${id}`;

const topic = (id: string, name: string, hours: number, subTopics: Topic[] = []): Topic => ({
  id,
  name,
  hours,
  subTopics,
});

const theoryOf = (id: string, code: string, name: string, yearId: string, groupId: string): Subject => ({
  id,
  code,
  name,
  type: 'Theory',
  choice: 'regular',
  yearId,
  groupId,
  topics: [],
});

const subjects: Subject[] = [
  theoryOf('7001', 'CS301', 'Discrete Mathematics', '11', '501'),
  theoryOf('7002', 'CS401', 'Data Structures', '11', '502'),
  theoryOf('7201', 'CS601', 'Compiler Construction', '12', '504'),
  { ...theoryOf('7300', 'ME001', 'Workshop Practice', '11', '600'), type: 'Practical' },
  theoryOf('7801', '', 'Science', '31', '900'),
  theoryOf('7901', '', 'Mathematics', '32', '901'),
  theoryOf('7902', '', 'Marathi', '32', '901'),
  {
    id: '7101',
    code: 'CS501',
    name: 'Database Management Systems',
    type: 'Theory',
    choice: 'regular',
    yearId: '12',
    groupId: '503',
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
    id: '7102',
    code: 'CS502',
    name: 'Data Communication and Computer Networks Laboratory',
    type: 'Practical',
    choice: 'regular',
    yearId: '12',
    groupId: '503',
    topics: [topic('821', 'Cabling and addressing', 4), topic('822', 'Routing between networks', 4)],
  },
  {
    id: '7103',
    code: 'CS511',
    name: 'Machine Learning',
    type: 'Theory',
    choice: 'elective',
    yearId: '12',
    groupId: '503',
    topics: [topic('831', 'Linear regression', 2)],
  },
  {
    ...theoryOf('7301', 'ME101', 'Engineering Drawing', '12', '601'),
    topics: [topic('841', 'Projections', 6)],
  },
];

const batches: Batch[] = [
  { id: '7501', subjectId: '7102', name: 'Batch A', learnerIds: ['4117', '4118'] },
  { id: '7502', subjectId: '7102', name: 'Batch B', learnerIds: ['4121', '4125'] },
  { id: '7504', subjectId: '7300', name: 'Batch C', learnerIds: ['4302'] },
  { id: '7503', subjectId: '7103', name: 'Elective 1', learnerIds: ['4117', '4121'] },
];

const meeting: ClassLink = {
  link: 'https://meet.sahyadri.example/dbms-503',
  details: [{ title: 'Meeting code', value: '503 117 21' }],
};
const recording: ClassLink = {
  link: 'https://video.sahyadri.example/normal-forms',
  details: [{ title: 'Passcode', value: 'codd1970' }],
};

interface Plan extends Partial<Omit<TeachingSession, 'start' | 'end' | 'date'>> {
  /** Days from today. */
  on: number;
  from: string;
  to: string;
}

const theory: Plan[] = [
  { on: -12, from: '10:00', to: '11:00', absentIds: [], topicsCompleted: ['812'] },
  { on: -11, from: '10:00', to: '11:00', absentIds: ['4117'], topicsInProgress: ['813'] },
  { on: -9, from: '10:00', to: '11:00', absentIds: ['4118'], topicsCompleted: ['813'] },
  { on: -8, from: '12:30', to: '13:30', absentIds: ['4117', '4125'], type: 'revision' },
  { on: -7, from: '10:00', to: '11:00', absentIds: [] },
  { on: -5, from: '15:00', to: '16:30', absentIds: ['4121'], type: 'tutorial' },
  { on: -4, from: '10:00', to: '11:00', absentIds: ['4117'], onLeaveIds: ['4117'], biometricIds: ['4117'] },
  {
    on: -2,
    from: '10:00',
    to: '11:00',
    absentIds: [],
    topicsInProgress: ['814'],
    topicsCompleted: ['811', '813'],
    recordings: [recording],
    files: ['Normal-forms.pdf', 'whiteboard.jpg'],
  },
  { on: 0, from: '10:00', to: '11:00', onlineClass: meeting, topicsInProgress: ['814'] },
  { on: 1, from: '10:00', to: '11:00', zoomLink: 'https://zoom.sahyadri.example/j/50311721' },
];

const practical: Plan[] = [
  ...[-10, -6, -3, -1].map((on) => ({ on, from: '14:00', to: '16:00', batchId: '7501', absentIds: [] })),
  { on: -1, from: '09:00', to: '11:00', batchId: '7502', absentIds: ['4125'] },
];

const elective: Plan[] = [
  { on: 0, from: '14:00', to: '15:00', batchId: '7503' },
  { on: 2, from: '14:00', to: '15:00', batchId: '7503' },
];

const drawing: Plan[] = [
  { on: -1, from: '09:00', to: '10:00', absentIds: [] },
  { on: 0, from: '09:00', to: '10:00' },
];

function makeSessions(world: World): TeachingSession[] {
  const planned: [subjectId: string, facultyId: string, plans: Plan[]][] = [
    ['7101', '311', theory],
    ['7102', '312', practical],
    ['7103', '312', elective],
    ['7301', '311', drawing],
  ];
  return planned
    .flatMap(([subjectId, facultyId, plans]) => plans.map((plan) => ({ subjectId, facultyId, ...plan })))
    .map(({ on, from, to, ...plan }, place) => ({
      id: String(9001 + place),
      type: 'regular',
      date: day(world.inDays(on)),
      start: `${from}:00`,
      end: `${to}:00`,
      cancelled: false,
      completed: plan.absentIds !== undefined,
      markedBy: {},
      qrCodes: [],
      biometricIds: [],
      onLeaveIds: [],
      topicsInProgress: [],
      topicsCompleted: [],
      recordings: [],
      files: [],
      ...structuredClone(plan),
    }));
}

interface Resync {
  learnerId: string;
  groupId: string;
  done: Date;
}

/** Documents lie in the portal; pictures are drawn by their names. */
function keepDocuments(world: World, sessions: TeachingSession[]) {
  for (const session of sessions) {
    for (const name of session.files.filter((file) => file.endsWith('.pdf')))
      world.files.set(`${filesPath(session)}/${name}`, {
        type: 'application/pdf',
        bytes: paper('Notes of the lecture'),
      });
  }
  return sessions;
}

/** Subjects with their batches and syllabus, and the sessions of the fortnight around today. */
export const teaching = part((world) => ({
  subjects: structuredClone(subjects),
  batches: structuredClone(batches),
  sessions: keepDocuments(world, makeSessions(world)),
  /** Asked for by a learner; they end a while later. */
  resyncs: [] as Resync[],
  /** By semester; one without an entry has no rules. */
  rules: { '503': openRules(), '601': openRules() } as Record<string, PlanningRules>,
}));

/** The learner's batch in a subject that is taught in batches. */
export const batchOf = (world: World, subjectId: string, learnerId: unknown) =>
  teaching(world).batches.find(
    (batch) => batch.subjectId === subjectId && batch.learnerIds.some((id) => sameId(id, learnerId)),
  );

export function subjectsOf(world: World, learner: Learner, yearId: unknown): Subject[] {
  const year = learner.years.find((one) => sameId(one.yearId, yearId));
  return teaching(world).subjects.filter(
    (subject) =>
      subject.yearId === year?.yearId &&
      year.groupIds.includes(subject.groupId) &&
      (subject.choice === 'regular' || batchOf(world, subject.id, learner.id)),
  );
}

const resyncTime = 60_000;

export function startResync(world: World, learnerId: unknown, groupId: unknown) {
  const done = new Date(world.now().getTime() + resyncTime);
  teaching(world).resyncs.push({ learnerId: String(learnerId), groupId: String(groupId), done });
}

/** The biometric device's marks enter the attendance when a re-sync has ended. */
function finishResyncs(world: World) {
  const all = teaching(world);
  const ended = all.resyncs.filter(({ done }) => done <= world.now());
  all.resyncs = all.resyncs.filter((resync) => !ended.includes(resync));
  for (const { learnerId, groupId } of ended) {
    for (const session of all.sessions) {
      const inGroup = byId(all.subjects, session.subjectId)?.groupId === groupId;
      if (inGroup && session.biometricIds.includes(learnerId))
        session.absentIds = session.absentIds?.filter((id) => id !== learnerId);
    }
  }
}

/** The sessions that a learner attends, in the order of their time. */
export function sessionsOf(world: World, learner: Learner): TeachingSession[] {
  finishResyncs(world);
  const { sessions } = teaching(world);
  return learner.years
    .flatMap(({ yearId }) => subjectsOf(world, learner, yearId))
    .flatMap(({ id }) => {
      const batch = batchOf(world, id, learner.id);
      return sessions.filter(
        ({ subjectId, batchId }) => subjectId === id && (!batchId || batchId === batch?.id),
      );
    })
    .sort((one, other) => `${one.date} ${one.start}`.localeCompare(`${other.date} ${other.start}`));
}

/** The sessions of one subject that a learner attends and that weren't cancelled. */
export const heldSessions = (world: World, learner: Learner, subjectId: unknown) =>
  sessionsOf(world, learner).filter((session) => sameId(session.subjectId, subjectId) && !session.cancelled);

export function attendanceCounts(world: World, learner: Learner, subjectId: unknown) {
  const marks = heldSessions(world, learner, subjectId).map((session) => attendanceOf(session, learner.id));
  const count = (wanted: Attendance) => marks.filter((mark) => mark === wanted).length;
  return {
    total: marks.length,
    present: count('Present'),
    absent: count('Absent'),
    notUpdated: count('Not Yet Updated'),
  };
}

export const sessionById = (world: World, id: unknown) => byId(teaching(world).sessions, id);
