/*
 * Holds the placement data of a world: organizations, openings, trainings, profile answers and
 * placed learners, together with helpers that number new records and keep uploaded files.
 * placementBook builds one Book of seed records, with dates counted from the world's own calendar.
 * nextId advances the counter inside that book, so it needs placementBook to give back the same
 * object on each call for a world. addSets and withoutFiles work on FileSet lists: the first
 * stores uploads and appends to the list it is given, the second returns a new list and leaves the
 * old one as it was.
 */
import type { UploadedFile } from '#portal/handlers';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';

export interface FileSet {
  userEnteredKey: string;
  /**
   * Serves as the identity of a set. addSets takes the uploads whose form field is this number
   * followed by [], so 17 collects the files of field "17[]", and withoutFiles looks up the names
   * to remove under the same number. Two sets with one timeStamp would share both uploads and
   * removals.
   */
  timeStamp: number;
  attachmentArray: string[];
}

export interface Step {
  by: string;
  status: string;
  comment: string;
  on: Date;
}

export interface Opening {
  id: string;
  /** The learner who added it; the others are the institute's. */
  ownerId?: string;
  organizationId: string;
  fields: Record<string, unknown>;
  sets: Record<string, FileSet[]>;
  applications: Record<string, { answers: unknown; steps: Step[] }>;
  /** Staff have looked at it: the learner can't take it back any more. */
  approved?: boolean;
}

export interface Training {
  id: string;
  ownerId?: string;
  fields: Record<string, unknown>;
  sets: Record<string, FileSet[]>;
  applicants: string[];
}

export interface Component {
  uniqueId: string;
  type: string;
  label: string;
  required?: boolean;
  optionData?: unknown;
}

interface Book {
  organizations: { id: string; name: string; city: string; status: string }[];
  openings: Opening[];
  trainings: Training[];
  /** Answers of the profile by learner and component. */
  answers: Record<string, Record<string, unknown>>;
  /** Learners who have a job. */
  placed: string[];
  /**
   * The number that nextId hands out next. It starts at 1300, above the seeded ids 1101 to 1122
   * and 1201, so new ids can't meet those.
   */
  count: number;
}

export const categories = [
  { id: '1', name: 'Technical' },
  { id: '2', name: 'Soft Skills' },
];

/** The sections of the one profile that is assigned. */
export const profileSections: { title: string; components: Component[] }[] = [
  {
    title: 'Contact',
    components: [
      { uniqueId: '9001', type: 'Email', label: 'Private E-mail', required: true },
      { uniqueId: '9002', type: 'Mobile Number', label: 'Mobile Number', required: true },
      { uniqueId: '9003', type: 'Profile Picture', label: 'Photo' },
    ],
  },
  {
    title: 'Skills',
    components: [
      {
        uniqueId: '9011',
        type: 'Checkbox',
        label: 'Languages',
        optionData: ['English', 'Marathi', 'Hindi'].map((name, id) => ({ id, name })),
      },
      {
        uniqueId: '9012',
        type: 'Grid Radio',
        label: 'How well do you know them?',
        optionData: { rows: { 1: 'Java', 2: 'Python' }, columns: { 1: 'A little', 2: 'Well' } },
      },
    ],
  },
  {
    title: 'Plans',
    components: [
      { uniqueId: '9021', type: 'Multi-line', label: 'What kind of work do you look for?', required: true },
      { uniqueId: '9022', type: 'Date Time', label: 'When can we call you?' },
    ],
  },
];

const questions = [
  { type: 'Single Line', label: 'Why this company?', requeried: true, maxLength: 200 },
  { type: 'Date', label: 'Free from', requeried: true },
  { type: 'Attachment', label: 'Résumé', requeried: false },
];

export const placementBook = part((world): Book => {
  // Fills in a whole opening, with more spread last. That spread is shallow: a fields object in
  // more replaces the default fields altogether, which is why opening 1121 calls this function a
  // second time for the defaults and adds its questions to them.
  const opening = (
    id: string,
    organizationId: string,
    position: string,
    more: Partial<Opening> = {},
  ): Opening => ({
    id,
    organizationId,
    fields: {
      position,
      type: 'Job',
      offered_CTC: '6.5',
      jobLocation: 'Pune',
      eligibility: 'No backlogs',
      responsibilities: 'You build and test parts of our products.',
      interview_address: 'Campus, seminar hall',
      from_date: day(world.inDays(-5)),
      to_date: day(world.inDays(20)),
    },
    sets: {},
    applications: {},
    ...more,
  });
  const step = (status: string): Step => ({
    by: 'Sunita Rao',
    status,
    comment: status === 'Approved' ? 'All the best.' : '',
    on: world.inDays(-3, '11:30'),
  });
  // The twenty generated openings run from id 1101 with Trainee 20 to id 1120 with Trainee 1.
  return {
    organizations: [
      { id: '31', name: 'Sahyadri Software', city: 'Pune', status: 'Approved' },
      { id: '32', name: 'Deccan Motors', city: 'Pune', status: 'Approved' },
      { id: '33', name: 'Kaveri Analytics', city: 'Bengaluru', status: 'Pending' },
    ],
    openings: [
      ...Array.from({ length: 20 }, (_, at) => opening(String(1101 + at), '32', `Trainee ${20 - at}`)),
      opening('1121', '31', 'Junior Developer', {
        fields: { ...opening('', '31', 'Junior Developer').fields, questions },
      }),
      opening('1122', '32', 'Test Engineer', {
        applications: { 4117: { answers: {}, steps: [step('Approved')] } },
      }),
    ],
    trainings: [
      {
        id: '1201',
        fields: {
          title: 'Interviews, and how to enjoy them',
          organization_name: 'Sahyadri Institute of Technology',
          category_id: '2',
          overview: 'Two hours with people who ask for a living',
          resource_person: 'Leena Fernandes',
          aca_yr: '12',
          stream_id_array: ['51'],
          groupId: '503',
          slots: [
            {
              topic: 'First impressions',
              location: 'Seminar hall',
              date: day(world.inDays(6)),
              startTime: '14:00:00',
              endTime: '16:00:00',
            },
          ],
        },
        sets: {},
        applicants: [],
      },
    ],
    answers: {},
    placed: [],
    count: 1300,
  };
});

/**
 * The counter goes up after its value is read: the first call gives '1300' and leaves 1301 in the
 * book.
 */
export const nextId = (world: World) => String(placementBook(world).count++);
export const folder = 'files/placement';

/** Keeps the files of new sets under the names by which the sets list them. */
export function addSets(world: World, sets: FileSet[], named: FileSet[], files: UploadedFile[]) {
  for (const { userEnteredKey, timeStamp } of named) {
    // A named set for which no file arrived still gets an entry, with an empty attachmentArray.
    const own = files.filter(({ field }) => field === `${timeStamp}[]`);
    // keepFile is expected to return a path that starts with folder and a slash. With folder 15
    // characters long, slice(16) leaves the bare name that the set lists.
    sets.push({
      userEnteredKey,
      timeStamp,
      attachmentArray: own.map((file) => world.keepFile(file, folder).slice(folder.length + 1)),
    });
  }
}

/** Takes files away by the keys of their sets; an empty set goes too. */
export const withoutFiles = (sets: FileSet[], removed: Record<string, string[]>) =>
  sets
    .map((set) => ({
      ...set,
      attachmentArray: set.attachmentArray.filter((name) => !removed[set.timeStamp]?.includes(name)),
    }))
    .filter(({ attachmentArray }) => attachmentArray.length > 0);
