/*
 * Defines what a course consists of, fills each world with its starting courses, and holds the
 * rules that other modules ask about: who may write a course, what state it is in, what learners
 * see and how far they have come. The state lives in parts that are looked up by world, and
 * callers change the returned objects directly. The state of a course and a learner's standing are
 * not stored; they are worked out from the units and the completed items whenever they are asked
 * for, so a change to a unit shows at once.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import type { Account } from '#portal/institute/people';
import { sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { part, type World } from '#portal/world';

export interface TestOption {
  id: string;
  text: string;
  right: boolean;
  /** Path of a stored picture; empty when there is none. */
  picture: string;
}

export interface TestQuestion {
  id: string;
  type: 'SINGLE-CHOICE' | 'MULTIPLE-CHOICE' | 'TRUE-FALSE';
  text: string;
  picture: string;
  explanation: string;
  explanationPicture: string;
  /**
   * A learner's answers refer to these by id, so an option that is edited has to keep its id.
   */
  options: TestOption[];
}

/** One thing to study: a sub-unit, or what an older unit carries itself. */
export interface Item {
  id: string;
  type: 'AUDIO-FILE' | 'VIDEO-FILE' | 'FILE' | 'URL' | 'TEST';
  name: string;
  description: string;
  /** In days. */
  delay: number;
  /**
   * The learning time, which authoring sets for audio and video alone.
   */
  minutes?: number;
  /** A file's name, a link, or a test's settings. */
  attachment: string;
  /** Path of the stored file. */
  file: string;
  /**
   * Filled for tests; empty for the other types.
   */
  questions: TestQuestion[];
  /** Syllabus topics that it teaches. */
  topicIds: string[];
}

/**
 * Held by units. Learners get the approved ones, and statusOf derives the state of a whole course
 * from its units.
 */
export type Status = 'in-progress' | 'requested-for-approval' | 'requested-for-change' | 'approved';

export interface Unit {
  id: string;
  name: string;
  description: string;
  status: Status;
  items: Item[];
  /** Of the older form: the unit is an item itself. */
  own?: Item;
  /**
   * Steps on the way to approval, oldest first in the starting data, with who took them and why.
   */
  history: { action: Status; at: Date; userId: string; comment: string }[];
  topicIds: string[];
}

export interface TestResult {
  /**
   * In the starting data q is a question's id and a holds ids of options: '51112' is the second
   * option of question '5111'.
   */
  answers: { q: string; a: string[] }[];
  marks: number;
  percentage: number;
}

export interface Enrolment {
  id: string;
  userId: string;
  type: 'self-enrolled' | 'assigned';
  /**
   * Empty when learners enrolled themselves.
   */
  assignedBy: string;
  /** Delays count from here. */
  addedOn: Date;
  /** The answered registration form. */
  form: string;
  /** Ids of completed items. */
  progress: string[];
  /** By the id of the test. */
  tests: Record<string, TestResult>;
  rating: number;
  comment: string;
}

/**
 * An empty status means that nobody has decided yet; at and by are missing until then.
 */
interface Decision {
  status: '' | 'approved' | 'declined';
  comment: string;
  at?: Date;
  by?: string;
}

/**
 * An invitation to write a course together. It takes effect when all three decisions are
 * 'approved', as isCollaborator checks; until then it gives no rights.
 */
export interface Collaboration {
  id: string;
  receiverId: string;
  comment: string;
  at: Date;
  senderAdmin: Decision;
  receiver: Decision;
  receiverAdmin: Decision;
}

export interface Post {
  id: string;
  userId: string;
  comment: string;
  at: Date;
  /**
   * Replies are posts themselves, so a thread can nest to any depth.
   */
  replies: Post[];
}

export interface Course {
  id: string;
  /**
   * A readable id that authors may change; lms_ConfigureCourse refuses one that another course
   * has. Unless given, it is 'COURSE-' and the id.
   */
  textId: string;
  title: string;
  description: string;
  requirement: string;
  learning: string;
  tags: string[];
  /** Whether other institutes find it too. */
  level: 'global' | 'local';
  /** Path of the picture. */
  thumbnail: string;
  instituteId: string;
  createdBy: string;
  units: Unit[];
  enrolments: Enrolment[];
  collaborations: Collaboration[];
  threads: Post[];
  /** The questions that learners of other institutes answer when they enrol, as JSON. */
  form: string;
  /** Whether a failed test may be taken again for nothing. */
  reattempt: 'free' | 'paid';
}

/** What a paid re-attempt costs, in paise. */
export const reattemptFee = 25_000;
export const passMark = 75;

/**
 * Starts above the four-digit ids that the courses, units, items and questions below are given by
 * hand, so that generated ids do not meet them.
 */
const counter = part(() => ({ last: 8000 }));
/** An id that nothing else in the courses has. */
export function newId(world: World) {
  // Relies on part handing back the same object for the same world; with a fresh one each time
  // every id would be '8001', which is the first that a world gives out.
  counter(world).last += 1;
  return String(counter(world).last);
}

/** Files that the courses' own data names; uploads lie beside them. */
const media = part((world) => {
  const keep = (name: string, type: string, bytes: Uint8Array) => world.keepFile({ name, type, bytes });
  // Reads from the media folder two levels above this directory, and synchronously. A missing file
  // throws, and the starting courses cannot be built without it.
  const stored = (name: string) => new Uint8Array(readFileSync(path.join(__dirname, '../../media', name)));
  // This is the markup itself; the property of the same name in the result is the path of the
  // stored file.
  const drawing =
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 200"><rect width="300" height="200" fill="#eef2ff"/><path d="M30 170V30M30 170H280" stroke="#5f6b80" stroke-width="3"/><path d="M40 150L110 110L180 120L260 40" stroke="#2b4fd8" stroke-width="5" fill="none"/></svg>';
  return {
    sound: keep('lesson.mp3', 'audio/mpeg', stored('lesson.mp3')),
    video: keep('lesson.mp4', 'video/mp4', stored('lesson.mp4')),
    document: keep('notes.pdf', 'application/pdf', paper('Notes for this lesson')),
    drawing: keep('chart.svg', 'image/svg+xml', new TextEncoder().encode(drawing)),
  };
});

/**
 * Whatever `more` names replaces the blank defaults, since it is spread last. The lists are made
 * anew on each call, so items do not share them.
 */
const item = (id: string, type: Item['type'], name: string, more: Partial<Item> = {}): Item => ({
  id,
  type,
  name,
  description: '',
  delay: 0,
  attachment: '',
  file: '',
  questions: [],
  topicIds: [],
  ...more,
});

/**
 * A test's attachment as JSON, with the numbers written as text: settings(20, 30) gives
 * total_marks_to_give '20' and test_time '30'.
 */
const settings = (marks: number, minutes: number) =>
  JSON.stringify({
    total_marks_to_give: String(marks),
    test_time: String(minutes),
    total_question_to_display: '',
  });

/** Right options begin with "+". */
function question(id: string, type: TestQuestion['type'], text: string, ...options: string[]): TestQuestion {
  // An option's id is the question's id with its place, counted from 1, added. In question '5101'
  // the text '+read_csv' becomes option '51012' with the text 'read_csv', marked right; just the
  // first plus sign is taken off.
  return {
    id,
    type,
    text,
    picture: '',
    explanation: '',
    explanationPicture: '',
    options: options.map((option, at) => ({
      id: `${id}${at + 1}`,
      text: option.replace(/^\+/, ''),
      right: option.startsWith('+'),
      picture: '',
    })),
  };
}

/**
 * The description is made from the name: 'First steps' gives 'What you need to know about first
 * steps.'
 */
const unit = (id: string, name: string, status: Status, items: Item[], more: Partial<Unit> = {}): Unit => ({
  id,
  name,
  description: `What you need to know about ${name.toLowerCase()}.`,
  status,
  items,
  history: [],
  topicIds: [],
  ...more,
});

/**
 * The four fields without a sensible default must be given; the rest is filled in, and given
 * values win because they are spread last. The level is 'global' unless the caller says otherwise.
 */
export const newCourse = (
  given: Pick<Course, 'id' | 'title' | 'instituteId' | 'createdBy'> & Partial<Course>,
): Course => ({
  textId: `COURSE-${given.id}`,
  description: '',
  requirement: '',
  learning: '',
  tags: [],
  level: 'global',
  thumbnail: '',
  units: [],
  enrolments: [],
  collaborations: [],
  threads: [],
  form: '',
  reattempt: 'free',
  ...given,
});

/**
 * Does not look for an enrolment that exists already. Callers have to, because enrolmentOf returns
 * the first match and a second one for the same person would never be found.
 */
export function enrol(world: World, course: Course, userId: string, more: Partial<Enrolment> = {}) {
  const enrolment: Enrolment = {
    id: newId(world),
    userId,
    type: 'self-enrolled',
    assignedBy: '',
    addedOn: world.now(),
    form: '',
    progress: [],
    tests: {},
    rating: 0,
    comment: '',
    ...more,
  };
  course.enrolments.push(enrolment);
  return enrolment;
}

/** Courses in every state, of two institutes. */
export const allCourses = part((world): Course[] => {
  const { sound, video, document, drawing } = media(world);
  // Dates are counted back from the world's own clock rather than fixed, so delays and histories
  // keep their distance from today.
  const ago = (days: number) => world.inDays(-days, '11:20');

  // Fully approved, with sub-units of all five types, so it has six items for learners to
  // complete.
  const python = newCourse({
    id: '2101',
    title: 'Python for Data Work',
    description: 'Read, clean and draw data with a few lines of Python, and know what your figures say.',
    requirement: 'A computer on which you may install programs.',
    learning: 'Reading files, cleaning tables, drawing charts.',
    tags: ['python', 'data'],
    instituteId: '21',
    createdBy: '312',
    thumbnail: drawing,
    units: [
      unit('3101', 'First steps', 'approved', [
        item('4101', 'VIDEO-FILE', 'Your first notebook', {
          minutes: 12,
          attachment: 'lesson.mp4',
          file: video,
        }),
        item('4102', 'FILE', 'Notes on reading files', { attachment: 'notes.pdf', file: document }),
        item('4103', 'URL', 'The library at a glance', { attachment: 'www.example.org/python' }),
      ]),
      unit('3102', 'Cleaning and drawing', 'approved', [
        item('4104', 'AUDIO-FILE', 'How an analyst looks at a table', {
          minutes: 8,
          attachment: 'lesson.mp3',
          file: sound,
        }),
        item('4105', 'FILE', 'A chart that misleads', { attachment: 'chart.svg', file: drawing }),
        item('4106', 'TEST', 'What have you learnt?', {
          attachment: settings(20, 30),
          questions: [
            question(
              '5101',
              'SINGLE-CHOICE',
              'Which call reads a file of comma-separated values?',
              'open_csv',
              '+read_csv',
              'load',
            ),
            question(
              '5102',
              'MULTIPLE-CHOICE',
              'Which of these may a column hold?',
              '+Numbers',
              '+Dates',
              'Other programs',
            ),
            question('5103', 'TRUE-FALSE', 'An empty cell counts as zero.', 'True', '+False'),
            question('5104', 'SINGLE-CHOICE', 'What is the median of 1, 2 and 9?', '+2', '4', '12'),
          ],
        }),
      ]),
    ],
  });
  // One unit is approved and one was sent back, so statusOf gives 'requested-for-change' while
  // learners still get the first unit. The test's settings have another shape here, with marks and
  // duration as numbers, so whoever reads an attachment must expect both.
  const writing = newCourse({
    id: '2102',
    title: 'Clear Technical Writing',
    description: 'Reports that are read to the end.',
    tags: ['writing'],
    instituteId: '21',
    createdBy: '311',
    thumbnail: drawing,
    reattempt: 'paid',
    units: [
      unit('3111', 'Short sentences', 'approved', [
        item('4111', 'FILE', 'Ten sentences, before and after', { attachment: 'notes.pdf', file: document }),
        item('4112', 'TEST', 'Find the better sentence', {
          attachment: JSON.stringify({ marks: 10, duration: 15 }),
          questions: [
            question(
              '5111',
              'SINGLE-CHOICE',
              'Which sentence says it?',
              '+The pump failed.',
              'A failure of the pump was observed.',
            ),
            question('5112', 'TRUE-FALSE', 'A long word is a better word.', 'True', '+False'),
          ],
        }),
      ]),
      unit('3112', 'Tables and figures', 'requested-for-change', [
        item('4113', 'FILE', 'A table to mend', { attachment: 'chart.svg', file: drawing }),
      ]),
    ],
  });
  /** Of the older form, with things that come day by day. */
  const firstAid = newCourse({
    id: '2103',
    title: 'First Aid',
    description: 'What to do until help comes.',
    tags: ['health', 'safety'],
    instituteId: '34',
    createdBy: '351',
    thumbnail: drawing,
    form: JSON.stringify([
      {
        type: 'textField',
        labelText: 'Why do you want to learn first aid?',
        optionData: '',
        maxCharacter: '200',
        mandatory: true,
      },
      {
        type: 'radio',
        labelText: 'Have you taken a course before?',
        optionData: [
          { text: 'Yes', selected: false },
          { text: 'No', selected: false },
        ],
        maxCharacter: '',
        mandatory: false,
      },
    ]),
    units: [
      unit('3121', 'Keep calm', 'approved', [], {
        own: item('3121', 'AUDIO-FILE', '', { attachment: 'lesson.mp3', file: sound }),
      }),
      unit('3122', 'Wounds', 'approved', [
        item('4121', 'VIDEO-FILE', 'A bandage that holds', {
          minutes: 6,
          delay: 1,
          attachment: 'lesson.mp4',
          file: video,
        }),
        item('4122', 'FILE', 'What belongs in the box', {
          delay: 2,
          attachment: 'notes.pdf',
          file: document,
        }),
      ]),
    ],
  });
  // No unit is approved, so searches do not show this course; its authors reach it through their
  // own list. The second unit shows the case of a unit without items.
  const learningMachines = newCourse({
    id: '2104',
    title: 'Machine Learning by Hand',
    description: 'Every model once with pencil and paper.',
    tags: ['data'],
    level: 'local',
    instituteId: '21',
    createdBy: '311',
    thumbnail: drawing,
    units: [
      unit('3131', 'A line through points', 'in-progress', [
        item('4131', 'FILE', 'Squared paper', { attachment: 'notes.pdf', file: document }),
      ]),
      unit('3132', 'Trees', 'in-progress', []),
    ],
  });
  // Its single unit waits for approval, so the course as a whole stands at
  // 'requested-for-approval' and learners do not find it.
  const workshop = newCourse({
    id: '2105',
    title: 'Safe in the Workshop',
    description: 'Before you switch a machine on.',
    level: 'local',
    instituteId: '21',
    createdBy: '312',
    thumbnail: drawing,
    units: [
      unit(
        '3141',
        'Eyes, hands and hair',
        'requested-for-approval',
        [item('4141', 'VIDEO-FILE', 'The lathe', { minutes: 9, attachment: 'lesson.mp4', file: video })],
        {
          history: [
            { action: 'in-progress', at: ago(9), userId: '312', comment: '' },
            {
              action: 'requested-for-approval',
              at: ago(2),
              userId: '312',
              comment: 'Ready for the new term.',
            },
          ],
        },
      ),
    ],
  });

  // Two of six items are done, which makes this learner 'in-progress'.
  enrol(world, python, '4117', { addedOn: ago(20), progress: ['4101', '4102'] });
  // All six items are done, so learningStatus gives 'completed'. The test result is stored under
  // the item's id, 4106.
  enrol(world, python, '4118', {
    addedOn: ago(30),
    progress: ['4101', '4102', '4103', '4104', '4105', '4106'],
    tests: { 4106: { answers: [], marks: 20, percentage: 100 } },
    rating: 5,
  });
  // With nothing done yet, this one is 'not-yet-started'.
  enrol(world, python, '4121', { addedOn: ago(3), type: 'assigned', assignedBy: '312' });
  // The chosen option '51112' is the wrong one, so the test stands at 0 marks. Its item 4112 is
  // not in progress, and the course stays open.
  enrol(world, writing, '4117', {
    addedOn: ago(6),
    progress: ['4111'],
    tests: { 4112: { answers: [{ q: '5111', a: ['51112'] }], marks: 0, percentage: 0 } },
  });
  // A member of staff can be a learner too, here even of a course that the same person created.
  enrol(world, writing, '311', { addedOn: ago(6) });
  // One day in, the item with a delay of 2 days still lies ahead; for the next learner, enrolled
  // 12 days ago, no delay is left.
  enrol(world, firstAid, '4117', { addedOn: ago(1) });
  enrol(world, firstAid, '4302', { addedOn: ago(12) });

  // Replies are arguments and so are built first, which gives them a lower id than the post they
  // answer. Ids are thus no guide to the order of a thread; `at` is.
  const post = (userId: string, comment: string, days: number, replies: Post[] = []): Post => ({
    id: newId(world),
    userId,
    comment,
    at: ago(days),
    replies,
  });
  python.threads.push(
    post('4118', 'Do I need the newest version of Python?', 12, [
      post('312', 'Any version from 3.9 on will do.', 11),
    ]),
    post('4121', 'Where do I find the data of the second lesson?', 2),
  );
  // Nobody has decided yet, so the person invited is not an author of the course.
  python.collaborations.push({
    id: newId(world),
    receiverId: '311',
    comment: 'Would you write the unit on statistics?',
    at: ago(4),
    senderAdmin: { status: '', comment: '' },
    receiver: { status: '', comment: '' },
    receiverAdmin: { status: '', comment: '' },
  });
  // Both administrators agreed but the person invited declined, and one refusal is enough for
  // isCollaborator to say no.
  writing.collaborations.push({
    id: newId(world),
    receiverId: '351',
    comment: 'Would you read my drafts?',
    at: ago(6),
    senderAdmin: { status: 'approved', comment: 'Gladly.', at: ago(5), by: '311' },
    receiver: { status: 'declined', comment: 'I am away until the end of the term.', at: ago(4), by: '351' },
    receiverAdmin: { status: 'approved', comment: '', at: ago(3), by: '351' },
  });
  return [python, writing, firstAid, learningMachines, workshop];
});

/** Who approves whose courses, by the instructor's id. */
export const approvers = part(
  () =>
    new Map<
      string,
      { id: string; approverId: string; addedBy: string; addedOn: Date; updatedBy: string; updatedOn?: Date }
    >([
      [
        '311',
        { id: '901', approverId: '312', addedBy: '312', addedOn: new Date('2026-06-01'), updatedBy: '' },
      ],
      [
        '312',
        { id: '902', approverId: '311', addedBy: '311', addedOn: new Date('2026-06-01'), updatedBy: '' },
      ],
    ]),
);

/** Whoever looks after an institute's courses holds this grant. */
export const isLmsAdmin = (account: Account) =>
  account.kind === 'faculty' && account.grants.includes('courses');

/**
 * The creator and accepted collaborators have the same rights wherever this is asked. Using
 * isCollaborator before its declaration works because it is read when the function is called, not
 * when the module loads.
 */
export const isAuthor = (course: Course, userId: unknown) =>
  sameId(course.createdBy, userId) || isCollaborator(course, userId);

/**
 * The three approvals must stand in the same invitation; approvals spread over two invitations do
 * not add up.
 */
export const isCollaborator = (course: Course, userId: unknown) =>
  course.collaborations.some(
    ({ receiverId, senderAdmin, receiver, receiverAdmin }) =>
      sameId(receiverId, userId) &&
      [senderAdmin, receiver, receiverAdmin].every(({ status }) => status === 'approved'),
  );

/** The course's state is that of the unit that has the longest way to go. */
export function statusOf({ units }: Course): Status {
  // The order is the precedence. A course with one unit in progress and one sent back counts as
  // sent back.
  const ways: Status[] = ['requested-for-change', 'requested-for-approval', 'in-progress'];
  const open = ways.find((status) => units.some((unit) => unit.status === status));
  // If none of the three applies, the units are all approved. A course without units would slip
  // through the same way, so it is caught here and counts as in progress.
  return open ?? (units.length > 0 ? 'approved' : 'in-progress');
}

/** What learners get of it. */
export const published = ({ units }: Course) => units.filter(({ status }) => status === 'approved');

/**
 * The unit's own item comes before its sub-units. For First Aid this gives '3121', '4121' and
 * '4122', the first of which is also the id of its unit.
 */
export const itemsOf = (units: Unit[]) =>
  units.flatMap(({ own, items }) => [...(own ? [own] : []), ...items]);

/**
 * Undefined when the person is not enrolled, which callers use as a plain yes-or-no test.
 */
export const enrolmentOf = ({ enrolments }: Course, userId: unknown) =>
  enrolments.find((enrolment) => sameId(enrolment.userId, userId));

export function learningStatus(course: Course, enrolment: Enrolment) {
  // Just the items of approved units count, so approving a further unit with items can turn
  // 'completed' back into 'in-progress'.
  const ids = itemsOf(published(course)).map(({ id }) => id);
  // The check on the length is needed because every is true for an empty list; without it a course
  // with nothing published would count as completed.
  if (ids.length > 0 && ids.every((id) => enrolment.progress.includes(id))) return 'completed';
  // Here any completed item counts, even one whose unit is not approved or has been deleted since.
  return enrolment.progress.length > 0 ? 'in-progress' : 'not-yet-started';
}
