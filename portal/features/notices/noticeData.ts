/*
 * Holds the notices and works out who receives them. personsOf turns a choice by role, department
 * and group or person into distinct persons, and assign appends those whom a notice still lacks as
 * numbered assignments. allNotices builds the starting list: each notice takes its defaults from
 * newNotice, has its files stored through keepNoticeFile in the folder that folderOf names, and
 * gets its readers last. The assignment numbers come from one counter in the module, so they don't
 * start again for another notice or world.
 */
import { studentsOf } from '#portal/institute/roll';
import { employees } from '#portal/institute/staff';
import { sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { drawPicture } from '#portal/pictures';
import { part, type World } from '#portal/world';

export type Role = 'student' | 'teaching' | 'nonteaching';

/** One person who gets a notice. */
export interface Assignment {
  /**
   * The id of the assignment, not of the person. Removing an assignee goes by this id, while
   * readings go by personId.
   */
  id: string;
  personId: string;
  role: Role;
  firstName: string;
  lastName: string;
}

export interface Notice {
  id: string;
  instituteId: string;
  title: string;
  description: string;
  categoryId: string;
  postedOn: Date;
  postedBy: string;
  yearId: string;
  streamIds: string[];
  onWebsite: boolean;
  approved: boolean;
  /** Names of the files, which lie in the notice's own folder. */
  files: string[];
  assignments: Assignment[];
  /** By the id of the reader. */
  readBy: Map<string, Date>;
  bookmarkedBy: Set<string>;
  /** The push messages about it, and who got them. */
  messages: { sentOn: Date; to: string[] }[];
}

/** Whom a notice is for: by role, department, and what is chosen in it. */
export type RoleWiseAssignees = Record<
  Role,
  Record<string, 'all' | string[] | Record<string, 'all'> | undefined>
>;

/**
 * Gives the keys of a record, here group ids. "all" and a missing value have none, which the
 * caller takes as no restriction.
 */
const idsIn = (chosen: unknown) => (typeof chosen === 'object' && chosen ? Object.keys(chosen) : []);

/** The persons meant by a choice: "all" and an empty record stand for the whole department. */
export function personsOf(
  world: World,
  chosen: RoleWiseAssignees,
  yearId: unknown,
): Omit<Assignment, 'id'>[] {
  // Students are chosen through the groups of a department. With { '51': { g1: 'all' } } the named
  // groups are ['g1'], so department 51 gives the students of g1 alone; with { '51': 'all' }
  // nothing is named and its groups all count.
  const students = Object.entries(chosen.student ?? {}).flatMap(([streamId, value]) => {
    const named = idsIn(value);
    return world.groups
      .filter((group) => sameId(group.streamId, streamId) && (!named.length || named.includes(group.id)))
      .flatMap(({ id }) => studentsOf(world, yearId, id))
      .map((person) => ({ person, role: 'student' as Role }));
  });
  // Staff are chosen one by one, not by group. An array keeps the listed ids, so an empty array
  // selects nobody, whereas a value that is not an array takes the whole department for that role.
  const staff = (['teaching', 'nonteaching'] as const).flatMap((role) =>
    Object.entries(chosen[role] ?? {}).flatMap(([streamId, value]) =>
      employees(world)
        .filter((one) => one.staffType === role && sameId(one.streamId, streamId))
        .filter(({ id }) => !Array.isArray(value) || value.some((wanted) => sameId(wanted, id)))
        .map((person) => ({ person, role: role as Role })),
    ),
  );
  const found = [...students, ...staff].map(({ person: { id, firstName, lastName }, role }) => ({
    personId: id,
    role,
    firstName,
    lastName,
  }));
  // Someone can be found twice, for instance through two groups. The map keeps one entry for each
  // person id: the place in the order is that of the first find, the role and names are those of
  // the last.
  return [...new Map(found.map((person) => [person.personId, person])).values()];
}

/**
 * Shared by all notices, so that an assignment id is not given out twice while the module is
 * loaded.
 */
let lastAssignment = 0;

export function assign(world: World, notice: Notice, chosen: RoleWiseAssignees, yearId: unknown) {
  const there = new Set(notice.assignments.map(({ personId }) => personId));
  for (const person of personsOf(world, chosen, yearId)) {
    // Somebody already assigned keeps the old assignment with its id and role, so repeating a
    // choice adds nothing. The set need not grow during the loop, because personsOf names each
    // person once.
    if (there.has(person.personId)) continue;
    lastAssignment += 1;
    notice.assignments.push({ id: String(lastAssignment), ...person });
  }
}

export const isFor = ({ assignments }: Notice, personId: unknown) =>
  assignments.some((assignment) => sameId(assignment.personId, personId));

export const folderOf = ({ id }: Pick<Notice, 'id'>) => `notices/${id}/`;

/** Serves a file under its own name. */
export function keepNoticeFile(
  world: World,
  notice: Pick<Notice, 'id'>,
  file: { name: string; type: string; bytes: Uint8Array },
) {
  // Going through URL gives the path as a request carries it: a file called "my form.pdf" is kept
  // under a path that ends in "my%20form.pdf". The slice drops the leading slash.
  const path = new URL(world.url(folderOf(notice) + file.name)).pathname.slice(1);
  world.files.set(path, { type: file.type, bytes: file.bytes });
}

/**
 * The keys are department ids, the same two that newNotice puts into streamIds.
 */
const everywhere = { '51': 'all', '61': 'all' } as const;
const learners: RoleWiseAssignees = { student: everywhere, teaching: {}, nonteaching: {} };
const staff: RoleWiseAssignees = { student: {}, teaching: everywhere, nonteaching: everywhere };
const everybody: RoleWiseAssignees = { ...staff, student: everywhere };

/** What a notice starts with. */
export const newNotice = (
  given: Pick<Notice, 'id' | 'title' | 'description' | 'postedOn' | 'postedBy'> & Partial<Notice>,
): Notice => ({
  instituteId: '21',
  categoryId: '3',
  yearId: '12',
  streamIds: ['51', '61'],
  onWebsite: false,
  approved: true,
  files: [],
  assignments: [],
  readBy: new Map(),
  bookmarkedBy: new Set(),
  messages: [],
  ...given,
});

/** The newest first. */
export const allNotices = part<Notice[]>((world) => {
  const notice = (
    id: string,
    days: number,
    title: string,
    description: string,
    readers: RoleWiseAssignees,
    more: Partial<Notice> = {},
  ) => {
    const made = newNotice({
      id,
      title,
      description: `<p>${description}</p>`,
      postedOn: world.inDays(days, '09:15'),
      postedBy: '312',
      ...more,
    });
    for (const name of made.files) {
      // Names that don't end in .pdf get a drawing. For "timetable.jpg" the picture
      // "timetable.svg" is drawn and served as SVG, though the file keeps its .jpg name.
      const bytes = name.endsWith('.pdf')
        ? paper(title)
        : new TextEncoder().encode(drawPicture('events', name.replace(/\.\w+$/, '.svg')));
      keepNoticeFile(world, made, {
        name,
        type: name.endsWith('.pdf') ? 'application/pdf' : 'image/svg+xml',
        bytes,
      });
    }
    // This has to follow newNotice, since the year in which students are looked up may be the
    // default set there.
    assign(world, made, readers, made.yearId);
    return made;
  };
  // The order is kept by hand: 0, 2, 4 and 11 days back. Posting a notice puts it in front of
  // these.
  return [
    notice(
      '731',
      0,
      'Timetable of the internal tests',
      'The tests run from Monday to Thursday, at ten. Bring your ID card; the <a href="https://sahyadri.example/tests">rules</a> are on our website.',
      everybody,
      { files: ['timetable.jpg', 'rules.pdf'] },
    ),
    notice(
      '728',
      -2,
      'Library open until nine',
      'During the tests the reading hall stays open until nine.',
      learners,
      { categoryId: '7' },
    ),
    notice('725', -4, 'Meeting of the department', 'All teaching staff meet on Friday in room 12.', staff, {
      categoryId: '12',
    }),
    notice(
      '719',
      -11,
      'Scholarship forms',
      'Hand in your forms at the office by the end of the month.',
      learners,
      { categoryId: '15', files: ['form-1.jpg', 'form-2.jpg', 'guide.pdf', 'dates.jpg', 'office.jpg'] },
    ),
  ];
});
