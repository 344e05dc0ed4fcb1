/*
 * Stores everything known about committees in one book for each world: the committees, their
 * members and meetings, people from outside, mail templates and mails. The records lie side by
 * side and point to each other by ids held as text, so a member belongs to a committee through its
 * committeeId alone. Callers change the book in place. What a person may do is read from the
 * membership, except that administrators have both rights everywhere. New ids come from one
 * counter in the book.
 */
import type { UploadedFile } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId } from '#portal/lists';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';

export interface Committee {
  id: string;
  title: string;
  description: string;
  objective: string;
  /**
   * A day as text, such as "2027-01-31".
   */
  formedOn: string;
  yearId: string;
  level: string;
  /**
   * Empty for a committee that belongs to no single department, as the seeded ones do.
   */
  departmentId: string;
  least: number;
  /**
   * The upper limit that counts when members are assigned; reaching it is allowed, passing it is
   * not.
   */
  most: number;
  grievances: string;
  website: string;
  /**
   * Addresses of stored uploads, as keep returns them. An address is also what names a file when
   * it is to be removed.
   */
  files: string[];
}

export interface Member {
  id: string;
  committeeId: string;
  /** Of a member of staff, a learner or somebody from outside. */
  userId: string;
  /**
   * Copied when the member is added, so a later change to the person's own record doesn't show
   * here.
   */
  name: string;
  role: string;
  responsibility: string;
  from: string;
  to: string;
  /**
   * Known values are 'manage_meeting' and 'manage_member'; an empty list means an ordinary member.
   */
  rights: string[];
}

export interface Attendance {
  status: string;
  excused: string;
  late_joined: string;
  remark: string;
}

export interface Meeting {
  id: string;
  /** Meetings that repeat share it. */
  series: string;
  committeeId: string;
  fields: Record<string, unknown>;
  /** "2027-01-31", and the times as they were sent. */
  day: string;
  from: string;
  to: string;
  attendance: Record<string, Attendance>;
  /**
   * Keyed by user id: the seeded meetings have 'accepted' from 311.
   */
  answers: Record<string, string>;
  minutes: string;
  files: { id: string; path: string }[];
  photos: { id: string; path: string }[];
  storedFiles: string[];
  moves: { id: string; on: Date; by: string; status: string }[];
}

export interface External {
  id: string;
  /**
   * Whatever was sent about the person, without a fixed shape. Readers pick out fname, lname,
   * email and others by name and must expect gaps.
   */
  fields: Record<string, unknown>;
  photo: string;
  files: string[];
}

interface Book {
  committees: Committee[];
  members: Member[];
  meetings: Meeting[];
  externals: External[];
  templates: { id: string; name: string; subject: string; content: string }[];
  mails: {
    id: string;
    meetingId: string;
    on: Date;
    by: string;
    to: string[];
    subject: string;
    content: string;
  }[];
  /**
   * The next free id. It starts at 900, above the seeded ids, and seeds added later have to stay
   * below that.
   */
  count: number;
}

/** Administrators see and change every committee. */
export const isAdministrator = (world: World, id: unknown) =>
  byId(world.faculty, id)?.grants.includes('management') ?? false;

/**
 * Builds the starting book. Its days are counted from the world's own date, so the meetings stay
 * in the past, today and ahead whatever that date is.
 */
export const committeeBook = part((world): Book => {
  const committee = (id: string, title: string, more: Partial<Committee> = {}): Committee => ({
    id,
    title,
    description: 'Meets once a month and reports to the Dean of Academics.',
    objective: 'To hear everybody concerned.',
    formedOn: day(world.inDays(-190)),
    yearId: '12',
    level: 'institute',
    departmentId: '',
    least: 3,
    most: 30,
    grievances: 'yes',
    website: 'no',
    files: [],
    ...more,
  });
  const staff = employees(world);
  const member = (
    id: string,
    committeeId: string,
    userId: string,
    role: string,
    rights: string[] = [],
  ): Member => {
    // A user id that isn't an employee's leaves the name empty.
    const employee = byId(staff, userId);
    return {
      id,
      committeeId,
      userId,
      name: employee ? fullName(employee) : '',
      role,
      responsibility: 'Prepares the agenda and follows up what was decided.',
      from: day(world.inDays(-190)),
      to: day(world.inDays(170)),
      rights,
    };
  };
  // 311 and 312 are left out because they join committee 41 by name below; otherwise they would be
  // in it twice. Up to twelve others remain and get the ids 503 to 514, well short of 530.
  const others = staff.filter(({ id }) => !['311', '312'].includes(id)).slice(0, 12);
  // Makes a single meeting: it has its own id as series, and the agenda is held in base64. The
  // extras come last and replace whole fields, so passing new fields would drop all the defaults
  // inside them.
  const meeting = (id: string, days: number, title: string, more: Partial<Meeting> = {}): Meeting => ({
    id,
    series: id,
    committeeId: '41',
    fields: {
      title,
      agenda: Buffer.from('Budget, laboratories, any other business').toString('base64'),
      location: 'Board room',
      meeting_type: 'offline',
      meeting_mode: '',
      link_to_join: '',
      password: '',
      display_meeting_info_on_website: 'yes',
      repeat: 'no',
      repeat_data: '',
      organizedBy: '501',
    },
    day: day(world.inDays(days)),
    from: '03:00:00 pm',
    to: '04:00:00 pm',
    attendance: {},
    answers: { 311: 'accepted' },
    minutes: '',
    files: [],
    photos: [],
    storedFiles: [],
    moves: [{ id: '1', on: world.inDays(-20), by: 'Vikram Joshi', status: 'scheduled' }],
    ...more,
  });
  return {
    committees: [
      committee('41', 'Internal Complaints Committee'),
      committee('42', 'Campus Development Committee'),
      committee('43', 'Anti-Ragging Committee', { website: 'yes' }),
      committee('44', 'Sports Committee', { grievances: 'no' }),
    ],
    members: [
      member('501', '41', '311', 'Chairperson', ['manage_meeting', 'manage_member']),
      member('502', '41', '312', 'Member'),
      ...others.map(({ id }, at) => member(String(503 + at), '41', id, 'Member')),
      member('530', '42', '312', 'Convener', ['manage_meeting', 'manage_member']),
    ],
    meetings: [
      meeting('701', 0, 'Complaints of the month'),
      meeting('702', 14, 'Rules for the hostel'),
      meeting('703', -30, 'Safety of the laboratories', { minutes: 'The fire doors stay closed.' }),
    ],
    externals: [
      {
        id: '801',
        fields: {
          fname: 'Meenakshi',
          lname: 'Iyer',
          email: 'meenakshi.iyer@example.org',
          contact: '9822000801',
        },
        photo: '',
        files: [],
      },
    ],
    templates: [
      {
        id: '61',
        name: 'Short',
        subject: 'Meeting on {Meeting_date}',
        content: 'Please come. {Meeting_organizer}',
      },
    ],
    mails: [],
    count: 900,
  };
});

/**
 * Returns the counter and then raises it, so the first call gives "900" and the second "901".
 * Committees, members and outsiders share it, and an id handed out is not given again.
 */
export const nextId = (world: World) => String(committeeBook(world).count++);

/**
 * The id is turned into text first because requests may carry it as a number while the book holds
 * strings.
 */
export const membersOf = (world: World, committeeId: unknown) =>
  committeeBook(world).members.filter((member) => member.committeeId === String(committeeId));

/** What somebody may do in a committee; without that no new committee would get its first member. */
export const rightsIn = (world: World, committeeId: unknown, userId: unknown) =>
  isAdministrator(world, userId)
    ? ['manage_meeting', 'manage_member']
    : (membersOf(world, committeeId).find((member) => member.userId === String(userId))?.rights ?? []);

/**
 * Stores the uploads that have content and returns their addresses. Empty ones are dropped, so the
 * result can be shorter than the input and its positions don't have to match.
 */
export const keep = (world: World, files: UploadedFile[]) =>
  files.filter(({ bytes }) => bytes.length > 0).map((file) => world.url(world.keepFile(file)));
