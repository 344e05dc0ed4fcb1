/*
 * Keeps the learners' requests for leave and takes them through two levels of decision. A request
 * starts with both levels pending; decideLeave settles the first pending one, and the status of
 * the whole is worked out from the levels each time instead of being stored. Only the last
 * approval reaches the teaching sessions, where the leave is marked on those within its dates. The
 * list stays in order of request, because new ones are added at the end.
 */
import type { UploadedFile } from '#portal/handlers';
import { byId } from '#portal/lists';
import { paper } from '#portal/paper';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';
import { teaching } from './teachingSessions';

/**
 * `countsAsPresent` is what an approved leave writes into the sessions in its dates.
 */
export const leaveTypes = [
  { id: '61', instituteId: '21', typeName: 'Medical leave', forLearners: true, countsAsPresent: false },
  { id: '62', instituteId: '21', typeName: 'Sports meet', forLearners: true, countsAsPresent: true },
  {
    id: '63',
    instituteId: '21',
    typeName: 'Inter-college technical or cultural competition on behalf of the institute',
    forLearners: true,
    countsAsPresent: true,
  },
  { id: '64', instituteId: '21', typeName: 'Detention', forLearners: false, countsAsPresent: false },
  { id: '65', instituteId: '34', typeName: 'Family function', forLearners: true, countsAsPresent: false },
];

export type Decision = 'pending' | 'approved' | 'rejected';

interface Level {
  role: string;
  facultyIds: string[];
  status: Decision;
  remark?: string;
}

/** What the learner fills in. */
export interface LeaveForm {
  leaveTypeId: string;
  /** "YYYY-MM-DD" */
  fromDate: string;
  /**
   * The last day of the leave, itself included. Dates are compared as texts, which works only in
   * the form "YYYY-MM-DD".
   */
  toDate: string;
  dayType: 'full day' | 'specific duration';
  /** "HH:mm" */
  startTime: string;
  endTime: string;
  reason: string;
}

export interface StudentLeave extends LeaveForm {
  id: string;
  learnerId: string;
  /** The first decides first. */
  levels: Level[];
  /** Names of files under `leaveFiles`. */
  attachments: string[];
  requestedOn: Date;
  changedOn: Date;
}

export const leaveFiles = 'pictures/leaves';

/** Keeps a file of a request and gives the name that it has got. */
export function keepLeaveFile(world: World, { name, type, bytes }: Omit<UploadedFile, 'field'>): string {
  // Each try starts from the original name, so a third "note.pdf" becomes "note-3.pdf" and not
  // "note-2-3.pdf". A name without an extension gets the number at its end. Storing under a taken
  // name would replace the earlier file.
  let free = name;
  for (let copy = 2; world.files.has(`${leaveFiles}/${free}`); copy++)
    free = name.replace(/(\.\w+)?$/, `-${copy}$1`);
  world.files.set(`${leaveFiles}/${free}`, { type, bytes });
  return free;
}

/**
 * Decisions that aren't given are pending: levels('rejected') leaves the second level undecided.
 */
const levels = (...decisions: Decision[]): Level[] => [
  { role: 'Class Teacher', facultyIds: ['311'], status: decisions[0] ?? 'pending' },
  { role: 'Head of Department', facultyIds: ['312'], status: decisions[1] ?? 'pending' },
];

/**
 * A full day still has to fill in the times, which the form requires.
 */
const allDay = { dayType: 'full day', startTime: '00:00', endTime: '00:00' } as const;

const reasons = ['Fever', 'Wedding in the family', 'Selection for the state team in kabaddi', ''];

/** Requests of classmates, so that those who decide have more than a page of them. */
const ofClassmates = (world: World): StudentLeave[] =>
  Array.from({ length: 22 }, (_, at) => {
    // Runs from 23 days ago up to 2 days ago, so the list is built with the oldest first.
    const time = world.inDays(-2 - (21 - at), '10:15');
    // Three days after the request: from 20 days ago up to tomorrow. The leave lasts one to four
    // days, by the remainder of the position divided by 4.
    const from = world.inDays(at - 20);
    // The learner ids are those of the first class on the roll. Positions 0 to 13 are settled,
    // with 0, 5 and 10 rejected at the second level; the last eight wait for the first.
    return {
      ...allDay,
      id: String(5101 + at),
      learnerId: String(5000 + at),
      leaveTypeId: at % 3 ? '61' : '62',
      fromDate: day(from),
      toDate: day(new Date(from.getTime() + (at % 4) * 86_400_000)),
      reason: reasons[at % reasons.length] ?? '',
      attachments: [],
      levels: at < 14 ? levels('approved', at % 5 ? 'approved' : 'rejected') : levels(),
      requestedOn: time,
      changedOn: time,
    };
  });

/** The requests of all learners, the oldest first. */
export const studentLeaves = part((world): StudentLeave[] => {
  const on = (days: number) => day(world.inDays(days));
  const certificate = { name: 'doctor-certificate.pdf', type: 'application/pdf' };
  const made = (days: number, clock: string) => {
    const time = world.inDays(days, clock);
    return { learnerId: '4117', requestedOn: time, changedOn: time };
  };
  const all: StudentLeave[] = [
    ...ofClassmates(world),
    {
      ...made(-33, '18:05'),
      ...allDay,
      id: '5201',
      leaveTypeId: '63',
      fromDate: on(-26),
      toDate: on(-25),
      reason:
        'Finals of the national programming contest at Nagpur, in the team of the department. We travel on the evening before and come back by the night train, so I will also miss the first lecture of the next day.',
      attachments: ['invitation.jpg'],
      levels: levels('rejected'),
    },
    {
      ...made(-9, '11:20'),
      id: '5202',
      leaveTypeId: '62',
      fromDate: on(-4),
      toDate: on(-4),
      dayType: 'specific duration',
      startTime: '10:00',
      endTime: '13:30',
      reason: 'Inter-college athletics, team list attached by the coach.',
      attachments: ['team-list.jpg'],
      levels: levels('approved', 'approved'),
    },
    {
      ...made(-1, '09:40'),
      ...allDay,
      id: '5203',
      leaveTypeId: '61',
      fromDate: on(3),
      toDate: on(5),
      reason: '',
      attachments: [
        keepLeaveFile(world, { ...certificate, bytes: paper('Rest for three days is advised.') }),
      ],
      levels: levels(),
    },
  ];
  // Needed because the request made 33 days ago is listed after the classmates' later ones.
  return all.sort((one, other) => one.requestedOn.getTime() - other.requestedOn.getTime());
});

export const leaveById = (world: World, id: unknown) => byId(studentLeaves(world), id);

export function requestLeave(world: World, learnerId: string, form: LeaveForm, attachments: string[] = []) {
  const all = studentLeaves(world);
  const now = world.now();
  // One above the highest id, and at least 5201. With the requests above, the next is 5204.
  const id = String(Math.max(5200, ...all.map((leave) => Number(leave.id))) + 1);
  // The form is spread first, so the fields set here win over anything of the same name in it.
  all.push({ ...form, id, learnerId, attachments, levels: levels(), requestedOn: now, changedOn: now });
}

/**
 * One rejection settles the whole, whatever the other levels say. Approved and pending together
 * give "inprogress", which no single level can have.
 */
export function leaveStatus({ levels }: StudentLeave) {
  const count = (wanted: Decision) => levels.filter(({ status }) => status === wanted).length;
  if (count('rejected')) return 'rejected';
  if (count('approved') === levels.length) return 'approved';
  return count('approved') ? 'inprogress' : 'pending';
}

/** The level whose turn it is to decide. */
export const currentLevel = (leave: StudentLeave) =>
  leaveStatus(leave) === 'rejected' ? undefined : leave.levels.find(({ status }) => status === 'pending');

/** Decides at the current level. The lectures in an approved leave then know of it. */
export function decideLeave(world: World, leave: StudentLeave, status: Decision, remark = '') {
  // Undefined once the leave is rejected or every level has decided, and then nothing changes.
  const level = currentLevel(leave);
  if (!level) return;
  Object.assign(level, { status, remark });
  leave.changedOn = world.now();
  // The first of two approvals gives "inprogress" and stops here; only the second goes on to the
  // sessions.
  if (leaveStatus(leave) !== 'approved') return;
  // A leave type that can't be found counts as absent.
  const present = byId(leaveTypes, leave.leaveTypeId)?.countsAsPresent ?? false;
  // Both ends belong to the leave: from the 3rd to the 5th covers three days. The value tells
  // whether the learner counts as present, so an entry of false still means a leave.
  for (const { date, onLeave } of teaching(world).sessions)
    if (date >= leave.fromDate && date <= leave.toDate) onLeave[leave.learnerId] = present;
}
