/*
 * Holds the meetings and works out what can be derived from them: when they start, what state they
 * are in, how many questions are answered and who mentors whom. State is never stored; it follows
 * from the attendance marks and the current day, so a change to either shows at the next read.
 * Handlers change the meetings in place and count on later reads to see that.
 */
import type { Faculty, Learner } from '#portal/institute/people';
import { byId } from '#portal/lists';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';

interface Question {
  id: string;
  /**
   * The kind decides how an answer is read: text for descriptive, option ids for the others.
   */
  kind: 'descriptive' | 'singleChoice' | 'singleCorrect' | 'multipleChoice' | 'multipleCorrect';
  text: string;
  options: { optionId: number; optionText: string }[];
}

interface JoiningLink {
  requiredjson: { title: string; value: string }[];
  link: string;
}

export interface Meeting {
  id: string;
  mentorId: string;
  agenda: string;
  /** "2027-01-31" */
  day: string;
  /** "14:05" */
  time: string;
  duration: string;
  remark: string;
  joiningLink: JoiningLink;
  /**
   * Those who are invited. The records below may lack some of them, and a missing entry means not
   * yet marked, answered or responded to.
   */
  menteeIds: string[];
  questions: Question[];
  /** By mentee, as are those below. */
  present: Record<string, boolean>;
  /**
   * By mentee, then by question. A descriptive answer is a list with one text; a choice is a list
   * of option ids as strings.
   */
  answers: Record<string, Record<string, string[]>>;
  /** What the mentor wrote to each answer. */
  responses: Record<string, Record<string, string>>;
}

/**
 * Option ids grow out of the question id: question 32 has the options 320, 321 and 322, so the
 * answer '321' means 'Just so'. With consecutive question ids this holds for up to ten options; an
 * eleventh in question 32 would get 330, the first of question 33.
 */
const question = (id: string, kind: Question['kind'], text: string, ...options: string[]): Question => ({
  id,
  kind,
  text,
  options: options.map((optionText, at) => ({ optionId: Number(id) * 10 + at, optionText })),
});

/** What every meeting asks. */
export const usualQuestions = [
  question('31', 'descriptive', 'What went well since we last met?'),
  question('32', 'singleChoice', 'How do you manage the workload?', 'Easily', 'Just so', 'Not at all'),
  question(
    '33',
    'multipleChoice',
    'Where would you like help?',
    'Studies',
    'Placement & internships',
    'Hostel and everyday life',
    'Something that I would rather tell in person',
  ),
  question(
    '34',
    'singleCorrect',
    'How many hours a week do you study by yourself?',
    '< 5',
    '5 to 10',
    '> 10',
  ),
];

/**
 * These get the ids 41 to 48, clear of the usual 31 to 34.
 */
const moreQuestions = [
  'Which subject costs you most effort?',
  'Which subject do you enjoy most?',
  'What would you like to have reached by the end of the semester?',
  'How do you sleep?',
  'Whom do you ask when you are stuck?',
  'Which clubs or sports are you part of?',
  'Where do you see yourself in two years?',
  'What should your teachers know about you?',
].map((text, at) => question(String(41 + at), 'descriptive', text));

/**
 * One object shared by the meetings without a link. Replace a meeting's joiningLink rather than
 * change it in place, or the others change as well.
 */
const noLink: JoiningLink = { requiredjson: [{ title: '', value: '' }], link: '' };

/**
 * What is given comes last and wins over the defaults, even a key that is given as undefined. The
 * records for marks, answers and responses are new for each meeting, but the usual questions are
 * shared.
 */
export const newMeeting = (given: Pick<Meeting, 'id' | 'mentorId' | 'day' | 'time'> & Partial<Meeting>) => ({
  agenda: '',
  duration: '30 minutes',
  remark: '',
  joiningLink: noLink,
  menteeIds: [],
  questions: usualQuestions,
  present: {},
  answers: {},
  responses: {},
  ...given,
});

export const meetings = part((world): Meeting[] => {
  // Days count from the world's present, so the examples keep their place in time. The extras come
  // last and can replace the mentor and mentees, as meeting 911 does.
  const meeting = (id: string, days: number, time: string, agenda: string, more: Partial<Meeting> = {}) =>
    newMeeting({
      id,
      mentorId: '311',
      day: day(world.inDays(days)),
      time,
      agenda,
      menteeIds: ['4117', '4118', '4121'],
      ...more,
    });
  const online = {
    requiredjson: [{ title: 'Passcode', value: 'sahyadri' }],
    link: 'https://meet.example/mentoring-311',
  };
  // The examples cover each state: 901 has all its marks and is Completed, 902 and 911 lack some
  // and are Pending, 903 falls on the day itself, and 904 is still to come. Meeting 903 starts at
  // 00:15, so it accepts answers for nearly the whole day, and it asks twelve questions.
  return [
    meeting('901', -75, '11:30', 'Getting to know each other', {
      present: { '4117': true, '4118': true, '4121': false },
      answers: {
        '4117': {
          '31': ['I found my way around the campus.'],
          '32': ['321'],
          '33': ['330', '331'],
          '34': ['341'],
        },
      },
      responses: { '4117': { '31': 'Good to hear. Show the others the library too.' } },
    }),
    meeting(
      '902',
      -12,
      '16:00',
      'Results of the internal tests, and how to prepare for the term-end examination',
      {
        present: { '4117': true },
        remark: 'Please bring your answer sheets.',
      },
    ),
    meeting('903', 0, '00:15', 'Plans for the new year', {
      duration: '45 minutes',
      joiningLink: online,
      questions: [...usualQuestions, ...moreQuestions],
    }),
    meeting('904', 9, '14:05', 'Internships in summer', { joiningLink: online }),
    meeting('911', -20, '12:00', 'First weeks in the workshop', { mentorId: '312', menteeIds: ['4302'] }),
  ];
});

export const meetingOf = (world: World, id: unknown) => byId(meetings(world), id);
/**
 * The fixed offset gives the same instant in whatever time zone the server runs: 14:05 is 08:35
 * UTC. Day and time need the two-digit form shown in Meeting to make a valid date.
 */
export const startOf = ({ day, time }: Meeting) => new Date(`${day}T${time}:00+05:30`);

/** Every mentee has a mark. */
export const isComplete = ({ menteeIds, present }: Meeting) =>
  menteeIds.length > 0 && menteeIds.every((id) => id in present);

/**
 * Marks come before dates: a fully marked meeting is Completed even if its day is today or later.
 * Absent is a mark too, while a meeting without mentees is never complete. The days compare
 * correctly as strings because year, month and day stand in that order with leading zeros.
 */
export function stateOf(world: World, meeting: Meeting) {
  const today = day(world.now());
  if (isComplete(meeting)) return 'Completed';
  if (meeting.day === today) return 'Today';
  return meeting.day < today ? 'Pending' : 'Upcoming';
}

/** Questions that a mentee has answered. */
export const answeredBy = ({ questions, answers }: Meeting, menteeId: string) =>
  questions.filter(({ id }) => answers[menteeId]?.[id]?.some((given) => given !== '')).length;

export interface Mentorship {
  mentor: Faculty;
  learner: Learner;
  from: Date;
  to: Date;
  active: boolean;
}

/** Who is no longer somebody's mentee. */
const earlier = [{ learnerId: '4125', mentorId: '311' }];

/**
 * Present mentees follow from the learner's mentorId, so changing that field moves the learner at
 * once. A former mentee who has come back is left out of the second list, as the first one holds
 * them already. The spans are counted from the present at each call, not stored.
 */
export const menteesOf = (world: World, mentor: Faculty): Mentorship[] => [
  ...world.learners
    .filter(({ mentorId }) => mentorId === mentor.id)
    .map((learner) => ({ mentor, learner, from: world.inDays(-80), to: world.inDays(160), active: true })),
  ...earlier
    .filter(({ mentorId }) => mentorId === mentor.id)
    .flatMap(({ learnerId }) => byId(world.learners, learnerId) ?? [])
    .filter(({ mentorId }) => mentorId !== mentor.id)
    .map((learner) => ({ mentor, learner, from: world.inDays(-440), to: world.inDays(-90), active: false })),
];
