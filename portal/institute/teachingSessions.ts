import { byId, sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';
import type { ClassLink } from './classLinks';
import { batchOf, curriculum, subjectsOf } from './courses';
import type { Learner } from './people';
import { type PlanningRules, rulesBlocking } from './planningRules';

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
  /** When it was really held, where that was said; times like the planned ones. */
  held?: { date: string; start: string; end: string };
  /** For whom it is; everybody in the course unless some were chosen. */
  chosenIds?: string[];
  /** Who was absent; undefined until the attendance is taken. */
  absentIds?: string[];
  /** Learners who marked themselves, by the code on the teacher's screen or by joining the online class. */
  markedBy: Record<string, 'qr_code' | 'online'>;
  /** The codes that the teacher's screen has shown. */
  qrCodes: { text: string; shownAt: Date }[];
  /** What the teacher noted beside the attendance of a learner. */
  remarks: Record<string, Remark>;
  /** Learners whom the biometric device saw; a re-sync brings them into the attendance. */
  biometricIds: string[];
  /** Learners whose leave covers the session, and whether they count as present. */
  onLeave: Record<string, boolean>;
  /** Ids of topics and sub-topics. */
  topicsPlanned: string[];
  topicsInProgress: string[];
  topicsCompleted: string[];
  onlineClass?: ClassLink;
  /** The address of a linked Zoom meeting. */
  zoomLink?: string;
  recordings: ClassLink[];
  /** Names of the files that lie under `filesPath`. */
  files: string[];
  /** Whether learners get the files. */
  filesShown: boolean;
  /** Links to study material, as whoever added them wrote them down. */
  materialLinks: object[];
  teachingMethodIds: string[];
  comment: string;
  beyondSyllabus: string;
}

export interface Remark {
  isLate: boolean;
  isExcused: boolean;
  remark: string;
}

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

const meeting: ClassLink = {
  link: 'https://meet.sahyadri.example/dbms-503',
  details: [{ title: 'Meeting code', value: '503 117 21' }],
};
const recording: ClassLink = {
  link: 'https://video.sahyadri.example/normal-forms',
  details: [{ title: 'Passcode', value: 'codd1970' }],
};

type Planned = 'id' | 'subjectId' | 'facultyId' | 'date' | 'start' | 'end';

const blankSession: Omit<TeachingSession, Planned> = {
  type: 'regular',
  cancelled: false,
  completed: false,
  markedBy: {},
  qrCodes: [],
  remarks: {},
  biometricIds: [],
  onLeave: {},
  topicsPlanned: [],
  topicsInProgress: [],
  topicsCompleted: [],
  recordings: [],
  files: [],
  filesShown: true,
  materialLinks: [],
  teachingMethodIds: [],
  comment: '',
  beyondSyllabus: '',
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
  {
    on: -4,
    from: '10:00',
    to: '11:00',
    absentIds: ['4117'],
    onLeave: { 4117: false },
    biometricIds: ['4117'],
  },
  {
    on: -2,
    from: '10:00',
    to: '11:00',
    absentIds: [],
    topicsInProgress: ['814'],
    topicsCompleted: ['811', '813'],
    recordings: [recording],
    files: ['Normal-forms.pdf', 'whiteboard.jpg'],
    materialLinks: [{ title: 'Exercises', link: 'https://notes.sahyadri.example/normal-forms' }],
  },
  {
    on: 0,
    from: '10:00',
    to: '11:00',
    onlineClass: meeting,
    topicsInProgress: ['814'],
    onLeave: { 5002: true, 5006: false },
    biometricIds: ['5000', '5001', '5003'],
  },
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

/** The teacher's day has more than the lectures that a learner of one class sees. */
const laboratory: Plan[] = [{ on: 0, from: '12:00', to: '14:00', batchId: '7502' }];

const chosen = ['5101', '5103', '5104', '5110', '5117'];
const programming: Plan[] = [
  { on: -1, from: '11:00', to: '12:00', absentIds: ['5103', '5110'], type: 'revision', chosenIds: chosen },
  { on: 0, from: '15:00', to: '16:00', cancelled: true },
  { on: 0, from: '16:00', to: '17:00', absentIds: ['5101', '5104', '5117'] },
];

function makeSessions(world: World): TeachingSession[] {
  const planned: [subjectId: string, facultyId: string, plans: Plan[]][] = [
    ['7101', '311', theory],
    ['7102', '312', practical],
    ['7103', '312', elective],
    ['7301', '311', drawing],
    ['7102', '311', laboratory],
    ['7401', '311', programming],
  ];
  return planned
    .flatMap(([subjectId, facultyId, plans]) => plans.map((plan) => ({ subjectId, facultyId, ...plan })))
    .map(({ on, from, to, ...plan }, place) => ({
      ...blankSession,
      id: String(9001 + place),
      date: day(world.inDays(on)),
      start: `${from}:00`,
      end: `${to}:00`,
      completed: plan.absentIds !== undefined,
      ...plan,
    }))
    .map((session) => structuredClone(session));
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

/** The sessions of the fortnight around today. */
export const teaching = part((world) => ({
  sessions: keepDocuments(world, makeSessions(world)),
  /** Asked for by a learner; they end a while later. */
  resyncs: [] as Resync[],
  /** By semester; one without an entry has no rules. */
  rules: {
    '503': rulesBlocking('block_attendance_fees_due'),
    '601': rulesBlocking(),
  } as Record<string, PlanningRules>,
}));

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
      const inGroup = byId(curriculum(world).subjects, session.subjectId)?.groupId === groupId;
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
        ({ subjectId, batchId, chosenIds }) =>
          subjectId === id &&
          (!batchId || batchId === batch?.id) &&
          (!chosenIds || chosenIds.includes(learner.id)),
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

export function planSession(
  world: World,
  plan: Pick<TeachingSession, Exclude<Planned, 'id'>> & Partial<TeachingSession>,
): TeachingSession {
  const { sessions } = teaching(world);
  const id = String(Math.max(...sessions.map((session) => Number(session.id))) + 1);
  const session = { ...structuredClone(blankSession), ...plan, id };
  sessions.push(session);
  return session;
}

/** Whether the teacher or the semester has something else at that time. */
export const isTaken = (
  world: World,
  { date, start, end, facultyId, subjectId }: Pick<TeachingSession, Exclude<Planned, 'id'>>,
) => {
  const groupOf = (id: string) => byId(curriculum(world).subjects, id)?.groupId;
  return teaching(world).sessions.some(
    (other) =>
      !other.cancelled &&
      other.date === date &&
      other.start < end &&
      start < other.end &&
      (other.facultyId === facultyId || groupOf(other.subjectId) === groupOf(subjectId)),
  );
};

export const sessionById = (world: World, id: unknown) => byId(teaching(world).sessions, id);
