/*
 * Holds the events of a world, with their programme, participants, payments and invited groups,
 * and builds those that a world starts with. The builder of allEvents fills each event through
 * newEvent, newSlot and newParticipant, which supply defaults, and then stores the files that the
 * event names in world.files. Handlers elsewhere work on these same objects: they push groups and
 * attempts or set a payment status in place, so the lists are shared state. Ids for whatever is
 * added later come from newEventId.
 */
import { takenFor } from '#portal/institute/gateways';
import { studentsOf } from '#portal/institute/roll';
import { sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { drawPicture } from '#portal/pictures';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';

/** One entry of the programme. */
export interface Slot {
  id: string;
  /** "2027-01-31" */
  date: string;
  /** "14:05:00" */
  startTime: string;
  /**
   * In the form of startTime; newSlot leaves both empty unless they are given.
   */
  endTime: string;
  description: string;
  venue: string;
  subject: string;
  /**
   * For a slot held online; empty otherwise, like the id and the password that go with it.
   */
  link: string;
  linkId: string;
  linkPassword: string;
  /**
   * The picture is the name of a file and may be empty.
   */
  guests: { id: string; firstName: string; lastName: string; picture: string }[];
}

export interface Coordinator {
  name: string;
  number: string;
  email: string;
  /**
   * Empty when the coordinator belongs to none.
   */
  committee: string;
  /** A member of staff, and what that member may do; empty when only the name is known. */
  staffId: string;
  access: string[];
}

/** What one is asked at the registration. */
export interface AskedField {
  id: string;
  type: string;
  text: string;
  required: boolean;
  /**
   * Left out where no limit is set.
   */
  maxLength?: number;
  /**
   * The choices of a dropdown, radio or checkbox field; the other types have none.
   */
  options?: string[];
}

/** An attempt to pay the fee through a gateway. */
export interface Attempt {
  id: string;
  orderId: string;
  company: string;
  /** In rupees. */
  amount: number;
  /**
   * The amount counts as paid only at "success": receipts and certificates take the first attempt
   * with this status.
   */
  status: 'pending' | 'success' | 'failed';
  /** The gateway's reference of the payment. */
  reference: string;
  at: Date;
}

/**
 * Ties one account to one event. The id belongs to this registration, while userId is the
 * account's own id, of a learner or of a member of staff.
 */
export interface Participant {
  id: string;
  userId: string;
  /** The third number of the ticket's code. */
  customId: string;
  /** By the id of the field; files by their names. */
  answers: Record<string, unknown>;
  /** Nothing for a free event. */
  paymentStatus: '' | 'pending' | 'success';
  /**
   * One entry for each try, the oldest first, as new ones are pushed to the end. Failed tries can
   * stay beside a successful one.
   */
  attempts: Attempt[];
  /**
   * One participant with true is enough for the event's certificate design to be handed out.
   */
  certificate: boolean;
  /** Ids of the slots in which the participant was there. */
  present: Set<string>;
}

/** Invited: a department's staff, or a semester's learners or parents, but for those left out. */
export interface AttendeeGroup {
  id: string;
  /**
   * Chooses the source of the members: the roll for students and parents, the staff for the other
   * two, whose names are compared with staffType as they stand.
   */
  role: 'student' | 'parent' | 'teaching' | 'nonteaching';
  streamId: string;
  /** Empty for staff. */
  groupId: string;
  /**
   * Ids as texts. Those named here stay in the member lists and are only taken off the count.
   */
  leftOut: string[];
}

export interface InstituteEvent {
  id: string;
  instituteId: string;
  title: string;
  /** HTML, as the terms are not. */
  description: string;
  terms: string;
  type: 'CoCurricular' | 'Curricular' | 'Extracurricular';
  /** Name of the category. */
  category: string;
  /** The first day. */
  start: Date;
  place: string;
  accommodation: string;
  /** In rupees; 0 is free. */
  amount: number;
  postedBy: string;
  /**
   * Also the year in which the members of invited semesters are looked up.
   */
  yearId: string;
  streamId: string;
  onWebsite: boolean;
  /** Names of the files, which lie in the event's own folder; the banner may be empty. */
  banner: string;
  pictures: { name: string; caption: string }[];
  files: string[];
  slots: Slot[];
  coordinators: Coordinator[];
  fields: AskedField[];
  participants: Participant[];
  /**
   * Changed in place when groups are invited or deleted.
   */
  groups: AttendeeGroup[];
}

/**
 * Events refer to a category by its name, not by its id, so a name changed here must be changed in
 * the events too.
 */
export const eventCategories = part(() => [
  { id: '41', instituteId: '21', name: 'Technical' },
  { id: '42', instituteId: '21', name: 'Sports' },
  { id: '43', instituteId: '21', name: 'Cultural' },
  { id: '44', instituteId: '21', name: 'Community Service and Outreach' },
  { id: '45', instituteId: '34', name: 'Science' },
]);

/**
 * Starts above the ids written out below, so the first new one, "3001", meets none of them. Groups
 * and payment attempts draw from the same count.
 */
const counter = part(() => ({ last: 3000 }));
/** An id that nothing else in the events has. */
export function newEventId(world: World) {
  // Counts up before reading, so an id is not given out again after its owner is deleted.
  counter(world).last += 1;
  return String(counter(world).last);
}

/**
 * The slash at the end lets eventFile simply append a name, or give the folder's address when the
 * name is empty.
 */
const folderOf = ({ id }: Pick<InstituteEvent, 'id'>) => `events/${id}/`;

/** Address of one of the event's files, or of their folder. */
export const eventFile = (world: World, event: Pick<InstituteEvent, 'id'>, name = '') =>
  world.url(folderOf(event) + name);

/** Serves a file under its own name. */
export function keepEventFile(
  world: World,
  event: Pick<InstituteEvent, 'id'>,
  file: { name: string; type: string; bytes: Uint8Array },
) {
  // The key is the path of the public address without its first slash, in the encoded form that a
  // URL has: a space in a name becomes %20. Taking it from eventFile keeps the key and the address
  // in step.
  const path = new URL(eventFile(world, event, file.name)).pathname.slice(1);
  // A second file of the same name in the same event takes the place of the first.
  world.files.set(path, { type: file.type, bytes: file.bytes });
}

/** What an event starts with. */
export const newEvent = (
  given: Pick<InstituteEvent, 'id' | 'title' | 'start' | 'postedBy'> & Partial<InstituteEvent>,
): InstituteEvent => ({
  instituteId: '21',
  description: '',
  terms: '',
  type: 'Extracurricular',
  category: 'Cultural',
  place: '',
  accommodation: '',
  amount: 0,
  yearId: '12',
  streamId: '51',
  onWebsite: false,
  banner: '',
  pictures: [],
  files: [],
  slots: [],
  coordinators: [],
  fields: [],
  participants: [],
  groups: [],
  ...given,
});

/**
 * What is given comes last and wins over the defaults, even a key that is given as undefined. The
 * list of guests is made anew in each call, so slots do not share one.
 */
export const newSlot = (given: Pick<Slot, 'id' | 'date'> & Partial<Slot>): Slot => ({
  startTime: '',
  endTime: '',
  description: '',
  venue: '',
  subject: '',
  link: '',
  linkId: '',
  linkPassword: '',
  guests: [],
  ...given,
});

/**
 * The customId comes from the id and lies between 10 and 98: 2201 % 89 is 65, which gives "75". It
 * repeats after 89 ids, so it does not identify a participant by itself. The list of attempts and
 * the set of slots are new for each participant, unless given.
 */
export const newParticipant = (
  given: Pick<Participant, 'id' | 'userId'> & Partial<Participant>,
): Participant => ({
  customId: String((Number(given.id) % 89) + 10),
  answers: {},
  paymentStatus: '',
  attempts: [],
  certificate: false,
  present: new Set(),
  ...given,
});

/**
 * Undefined when the user has not registered. Looks for the account's id, not for the id of the
 * registration.
 */
export const participantOf = (event: InstituteEvent, userId: unknown) =>
  event.participants.find((participant) => sameId(participant.userId, userId));

/**
 * Puts the attempts of all events into one list, whatever their status, and leaves the reckoning
 * to takenFor. It can name allEvents, which is declared further down, because the body runs only
 * when called.
 */
export const bookedEventFees = (world: World) =>
  takenFor(
    world,
    allEvents(world).flatMap(({ participants }) => participants.flatMap(({ attempts }) => attempts)),
  );

/**
 * One field of each type, for event 901. The event gets this very array and not a copy, so worlds
 * built in the same process share it.
 */
const everyKindOfField: AskedField[] = [
  { id: '71', type: 'text', text: 'Name of your team', required: true, maxLength: 40 },
  { id: '72', type: 'textarea', text: 'What would you like to build?', required: false },
  { id: '73', type: 'email', text: 'E-mail address for the invitation', required: true },
  { id: '74', type: 'phone', text: 'Mobile number', required: false, maxLength: 10 },
  { id: '75', type: 'number', text: 'Members of the team', required: false, maxLength: 2 },
  {
    id: '76',
    type: 'dropdown',
    text: 'Language',
    required: true,
    options: ['C++', 'Java', 'Python', 'TypeScript'],
  },
  { id: '77', type: 'radio', text: 'Do you bring a laptop?', required: true, options: ['Yes', 'No'] },
  { id: '78', type: 'checkbox', text: 'Meals', required: false, options: ['Lunch', 'Dinner', 'Breakfast'] },
  { id: '79', type: 'date', text: 'Day of your arrival', required: false },
  { id: '80', type: 'decimal', text: 'Average marks so far', required: false },
  { id: '81', type: 'attachment', text: 'Letter of consent', required: false },
];

/**
 * Without "as const" the status would widen to string and no longer fit the type of a participant
 * when spread.
 */
const paid = { paymentStatus: 'success' as const };

/**
 * Weekly lectures going back from 30 days ago, the newest first. The first has id "940" and is
 * "Guest Lecture 24: Astronomy"; the last has id "963", lies 30 + 7 * 23 = 191 days back and is
 * "Guest Lecture 1: History", as 23 % 8 is 7.
 */
function pastLectures(world: World) {
  const subjects = [
    'Astronomy',
    'Bridges',
    'Cryptography',
    'Design',
    'Energy',
    'Forests',
    'Gears',
    'History',
  ];
  return Array.from({ length: 24 }, (_, at) =>
    newEvent({
      id: String(940 + at),
      title: `Guest Lecture ${24 - at}: ${subjects[at % subjects.length]}`,
      start: world.inDays(-30 - 7 * at, '15:00'),
      place: 'Seminar Hall',
      type: 'Curricular',
      category: 'Technical',
      postedBy: '312',
    }),
  );
}

/**
 * Dates are reckoned from the world's own day, so an event meant as past, current or coming stays
 * so whenever the world is built.
 */
export const allEvents = part<InstituteEvent[]>((world) => {
  // The text form for slots, while start gives a Date for the event itself. Both take the same
  // number of days, which keeps an event and its first slot on one day.
  const on = (days: number) => day(world.inDays(days));
  const start = (days: number) => world.inDays(days, '10:00');
  // They all take part in event 902, with ids counted from 2201. As 2301 is used by event 904, the
  // class may have at most 100 learners before ids meet.
  const class5 = studentsOf(world, '12', '503');
  const events = [
    newEvent({
      id: '901',
      title: 'Coding Marathon',
      description:
        '<p>Twenty-four hours, teams of up to four, and one problem that matters to the city. Mentors from <a href="https://sahyadri.example/alumni">our alumni</a> help through the night.</p>',
      terms: 'Bring your ID card. The fee is not returned.',
      type: 'CoCurricular',
      category: 'Technical',
      start: start(3),
      place: 'Seminar Hall',
      amount: 150,
      postedBy: '312',
      onWebsite: true,
      banner: 'coding-marathon.svg',
      pictures: [{ name: 'last-year.jpg', caption: 'The winners of last year' }],
      files: ['rules.pdf', 'plan.xlsx', 'map-of-the-hall.jpg'],
      slots: [
        newSlot({
          id: '2001',
          date: on(3),
          startTime: '10:00:00',
          endTime: '11:00:00',
          venue: 'Seminar Hall',
          subject: 'Opening and choice of problems',
          guests: [
            { id: '61', firstName: 'Meenal', lastName: 'Apte', picture: 'meenal-apte.svg' },
            { id: '62', firstName: 'Arjun', lastName: 'Bose', picture: '' },
          ],
        }),
        newSlot({
          id: '2002',
          date: on(4),
          startTime: '16:00:00',
          endTime: '17:30:00',
          venue: 'Online',
          subject: 'Questions to the jury',
          link: 'https://meet.example/marathon',
          linkId: '812 440 19',
          linkPassword: 'build',
        }),
      ],
      coordinators: [
        {
          name: 'Vikram Joshi',
          number: '9822000311',
          email: 'vikram.joshi@sahyadri.example',
          committee: 'Technical Committee',
          staffId: '311',
          access: ['event participants'],
        },
      ],
      fields: everyKindOfField,
      groups: [{ id: '2101', role: 'student', streamId: '51', groupId: '503', leftOut: ['4125'] }],
    }),
    newEvent({
      id: '902',
      title: 'Talk: Robots on the Shop Floor',
      description: '<p>How small workshops use robots, and what they cost.</p>',
      type: 'Curricular',
      category: 'Technical',
      start: start(0),
      place: 'Auditorium',
      postedBy: '312',
      onWebsite: true,
      banner: 'robots-on-the-shop-floor.svg',
      slots: [
        newSlot({
          id: '2003',
          date: on(0),
          startTime: '10:00:00',
          endTime: '11:30:00',
          venue: 'Auditorium',
          subject: 'Talk',
        }),
        newSlot({
          id: '2004',
          date: on(0),
          startTime: '12:00:00',
          endTime: '13:00:00',
          venue: 'Workshop 2',
          subject: 'Visit to the robots',
        }),
      ],
      coordinators: [
        {
          name: 'Vikram Joshi',
          number: '9822000311',
          email: 'vikram.joshi@sahyadri.example',
          committee: '',
          staffId: '311',
          access: ['event participants'],
        },
      ],
      participants: class5.map(({ id }, at) => newParticipant({ id: String(2201 + at), userId: id })),
    }),
    newEvent({
      id: '903',
      title: 'Annual Day',
      start: start(16),
      place: 'Open Air Theatre',
      postedBy: '312',
      slots: [newSlot({ id: '2005', date: on(16), startTime: '17:00:00', endTime: '21:00:00' })],
    }),
    newEvent({
      id: '904',
      title: 'Blood Donation Camp',
      category: 'Community Service and Outreach',
      start: start(-9),
      place: 'Health Centre',
      postedBy: '312',
      banner: 'blood-donation-camp.svg',
      participants: [newParticipant({ id: '2301', userId: '4117', certificate: true })],
    }),
    newEvent({
      id: '905',
      title: 'Photography Walk',
      start: start(6),
      place: 'Old Town Gate',
      amount: 19.99,
      postedBy: '311',
      fields: [{ id: '82', type: 'text', text: 'Camera', required: false }],
      slots: [newSlot({ id: '2006', date: on(6), startTime: '06:30:00', endTime: '09:00:00' })],
    }),
    newEvent({
      id: '906',
      title: 'Visit to the Hydroelectric Plant',
      type: 'CoCurricular',
      category: 'Technical',
      start: start(10),
      place: 'Koyna Dam',
      amount: 450,
      postedBy: '312',
      participants: [
        newParticipant({ id: '2302', userId: '4117', paymentStatus: 'pending' }),
        newParticipant({ id: '2303', userId: '311', paymentStatus: 'pending' }),
      ],
    }),
    newEvent({
      id: '907',
      title: 'Robotics Workshop',
      type: 'CoCurricular',
      category: 'Technical',
      start: start(-20),
      place: 'Workshop 2',
      amount: 300,
      postedBy: '312',
      participants: ['4117', '311'].map((userId, at) =>
        newParticipant({
          ...paid,
          id: String(2304 + at),
          userId,
          certificate: true,
          attempts: [
            {
              id: String(2401 + at),
              orderId: `ORVEV0${at + 1}`,
              company: 'RazorPay',
              amount: 300,
              status: 'success',
              reference: `pay_workshop${at + 1}`,
              at: world.inDays(-24, '18:20'),
            },
          ],
        }),
      ),
    }),
    ...pastLectures(world),
    newEvent({
      id: '980',
      instituteId: '34',
      title: 'Science Fair',
      category: 'Science',
      yearId: '32',
      streamId: '91',
      start: start(5),
      place: 'School Hall',
      postedBy: '351',
      participants: [newParticipant({ id: '2306', userId: '7045' })],
    }),
  ];
  // Done while the list is being built, so the files are there before anybody gets an event that
  // names them.
  for (const event of events) keepOwnFiles(world, event);
  return events;
});

/**
 * By the ending of the name. Other endings, jpg included, count as SVG, because the pictures are
 * drawn as such.
 */
const contentTypes: Record<string, string> = {
  pdf: 'application/pdf',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
};

function keepOwnFiles(world: World, event: InstituteEvent) {
  // Without the filter an event with no banner would store a file under the address of its folder.
  const names = [event.banner, ...event.pictures.map(({ name }) => name), ...event.files].filter(Boolean);
  for (const name of names) {
    // The part after the last dot; a name without a dot gives the whole name, which is not in the
    // table and so also counts as a picture.
    const type = contentTypes[name.split('.').at(-1) ?? ''] ?? 'image/svg+xml';
    // Only the name handed to drawPicture gets the ending svg: "last-year.jpg" is drawn as
    // "last-year.svg". Other types get a paper made from the event's title.
    const bytes = type.startsWith('image')
      ? new TextEncoder().encode(drawPicture('events', name.replace(/\.\w+$/, '.svg')))
      : paper(event.title);
    // Stored under the unchanged name, so that the address built from the event's record finds it.
    keepEventFile(world, event, { name, type, bytes });
  }
}
