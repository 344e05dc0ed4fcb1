/*
 * Serves feedback forms to parents and to learners: the list with its counts, the questions and
 * the submission. Both groups share one table of forms, listFor and submit; a form with about is
 * for learners, one without it for parents. The submissions connect the requests: submit appends
 * to them, and isSubmitted reads them for the status in the list and to refuse a second
 * submission. One set of questions serves all forms.
 */
import { type Asked, type Handlers, ok, only, open, own, type Payload, refused } from '#portal/handlers';
import { byId, pageOf, sameId } from '#portal/lists';
import { dayAndTime, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

interface Form {
  id: string;
  instituteId: string;
  yearId: string;
  title: string;
  instruction: string;
  streamName: string;
  groupName: string;
  start: Date;
  /**
   * The form is open up to this moment but no longer at it.
   */
  end: Date;
  /** What a learner's form is about; those of parents have none. */
  about?: { feedbackType: string; feedbackTypeData: string };
}

interface Answer {
  que_id: string;
  user_ans: string;
}

interface Submission {
  formId: string;
  /** Of the parent or the learner. */
  accountId: string;
  /**
   * May be empty in the prepared submissions, as only the form and the account decide whether
   * something was submitted.
   */
  performance: Answer[];
}

const option = (id: string, text: string) => ({ option_id: id, option_text: text });
const howWell = [
  option('5', 'Very well'),
  option('4', 'Well'),
  option('3', 'Fairly well'),
  option('2', 'Not so well'),
  option('1', 'Badly'),
];

/**
 * These que_ids are what submit checks the answers against, so a question added here becomes
 * compulsory in every form at once.
 */
const questions = [
  {
    que_id: '1',
    quetxt: 'How well does the institute keep you informed about your child?',
    QuesType: 'SINGLE-CHOICE',
    options: howWell,
  },
  {
    que_id: '2',
    quetxt: 'Which of these did your child use this year?',
    QuesType: 'MULTIPLE-CHOICE',
    options: [
      option('21', 'Library'),
      option('22', 'Sports ground and gymnasium'),
      option('23', 'Bus'),
      option('24', 'Mentoring'),
      option('25', 'None of these'),
    ],
  },
  {
    que_id: '3',
    quetxt: 'What should we do better?',
    QuesType: 'DESCRIPTIVE',
    options: [],
  },
];

const welcome =
  'Please answer every question. Your answers reach the head of the institute without your name.';

const forms = part<Form[]>((world) => {
  // Fixes the institute, year and class and returns a function for the rest, so that the rows
  // below differ only in id, title and days. Start and end count in days from the world's date,
  // negative ones lying in the past.
  const from = (instituteId: string, yearId: string, streamName: string, groupName: string) => {
    return (id: string, title: string, start: number, end: number, instruction = welcome): Form => ({
      id,
      instituteId,
      yearId,
      title,
      instruction,
      streamName,
      groupName,
      start: world.inDays(start, '09:05'),
      end: world.inDays(end, '18:00'),
    });
  };
  const computer = from('21', '12', 'Computer Engineering', 'Semester 5');
  const lastYear = from('21', '11', 'Computer Engineering', 'Semester 4');
  const school = from('34', '32', 'Secondary Section', 'Class 9');
  // Adding about is what moves a form from the parents' list to the learners'.
  const learners = (form: Form, feedbackType: string, feedbackTypeData: string) => ({
    ...form,
    about: { feedbackType, feedbackTypeData },
  });
  // The mapped titles get consecutive ids and ever earlier dates: 'Library' is 306 and runs from
  // day -90 to -70, 'Website' is 312 and runs from -96 to -76. New forms need ids outside 306 to
  // 312, since replies are keyed by id.
  return [
    learners(
      computer('321', 'What was it worth to you?', -2, 6, 'Your teacher reads the answers, but no names.'),
      'Course',
      'Operating Systems | Semester 5 | Theory',
    ),
    learners(computer('322', 'Guest lecture on robotics', 3, 8), 'Activity', 'Robotics week'),
    learners(computer('323', 'How clear are the explanations?', -30, -20), 'Instructor', 'Vikram Kulkarni'),
    learners(computer('324', 'At the counter of the library', -40, 5), 'Non-Teaching', 'Library'),
    computer('301', 'Teaching and examinations', -3, 9),
    computer(
      '302',
      'Campus, transport, canteen and hostel: what parents think of the services of the institute',
      -5,
      4,
      `${welcome} ${'Think of the whole year, not of a single day, and ask your child when you are not sure. '.repeat(4)}`,
    ),
    computer('303', 'Meeting of parents and teachers', 6, 12),
    computer('304', 'Admission', -60, -40),
    computer('305', 'First weeks of the semester', -30, -20),
    ...['Library', 'Laboratories', 'Sports', 'Fees office', 'Mentoring', 'Annual day', 'Website'].map(
      (title, place) => computer(String(306 + place), title, -90 - place, -70 - place),
    ),
    lastYear('201', 'The year as a whole', -300, -280),
    school('401', 'School bus', -2, 5),
  ];
});

/**
 * Account 8801 has submitted two parents' forms and learner 4117 the form 324, which is still open
 * and so shows a submitted form within its dates.
 */
export const submissions = part<Submission[]>(() => [
  { formId: '305', accountId: '8801', performance: [] },
  { formId: '201', accountId: '8801', performance: [] },
  { formId: '324', accountId: '4117', performance: [] },
]);

/**
 * Compares with ===, so accountId must be a string of the same form as the stored one.
 */
const isSubmitted = (world: World, form: Form, accountId: string) =>
  submissions(world).some((one) => one.formId === form.id && one.accountId === accountId);

/**
 * Spreading about adds nothing when it is undefined, so parents' forms come without the two
 * feedbackType fields.
 */
const shown = (form: Form, submitted: boolean) => ({
  feedbackId: form.id,
  title: form.title,
  instruction: form.instruction,
  streamName: form.streamName,
  groupName: form.groupName,
  readableStartDate: readableDay(form.start),
  readableEndDate: readableDay(form.end),
  rawStartDate: dayAndTime(form.start),
  rawEndDate: dayAndTime(form.end),
  submissionStatus: submitted ? 'submit' : 'pending',
  ...form.about,
});

/** The forms for an account with their counts, as filtered. */
function listFor({ payload, account, world }: Asked) {
  const { filter_type: type } = payload;
  const now = world.now();
  // Everything the account could see, before the request's filters. The counts are taken from this
  // list, so they stay the same whichever filter or page is asked for.
  const mine = forms(world)
    .filter(({ instituteId, yearId }) => sameId(instituteId, payload.iid) && sameId(yearId, payload.aca_yr))
    .filter(({ about }) => (about !== undefined) === (account.kind === 'student'))
    .map((form) => ({ form, submitted: isSubmitted(world, form, account.id) }));
  // An empty filter lets everything through. Any status other than 'submit' selects the pending
  // forms. The type has to arrive in lower case, as only the form's side is lowered:
  // 'non-teaching' finds 'Non-Teaching'. Parents' forms have no type and match none.
  const wanted = mine
    .filter(({ submitted }) => !payload.filter_status || submitted === (payload.filter_status === 'submit'))
    .filter(({ form }) => !type || form.about?.feedbackType.toLowerCase() === type);
  const page = pageOf(wanted, payload.page_index, payload.limit);
  // The dates split the pending forms into open, upcoming and expired without overlap, so these
  // three and the submitted ones add up to the whole list. Learner 4117 in institute 21 and year
  // 12 starts with one of each: 321 is open, 322 upcoming, 323 expired and 324 submitted.
  const pending = mine.filter(({ submitted }) => !submitted).map(({ form }) => form);
  return ok({
    status: 'success',
    data: Object.fromEntries(page.map(({ form, submitted }) => [form.id, shown(form, submitted)])),
    graphData: {
      openPendingFeedbackCount: pending.filter(({ start, end }) => start <= now && end > now).length,
      upcomingFeedbackCount: pending.filter(({ start }) => start > now).length,
      expiredFeedbackCount: pending.filter(({ end }) => end <= now).length,
      totalSubmittedFeedback: mine.length - pending.length,
    },
  });
}

/**
 * Shared by parents and learners. All checks come before the push, so a refused submission leaves
 * no trace and can be sent again.
 */
function submit(world: World, payload: Payload, accountId: string) {
  const form = byId(forms(world), payload.feedback_id);
  // Missing answers become an empty list, which then fails the check for completeness instead of
  // throwing.
  const performance: Answer[] = payload.performance ?? [];
  const now = world.now();
  // The same limits as for the open count in listFor: the start is included, the end is not.
  if (!form || form.start > now || form.end <= now) return refused('This feedback form is not open.');
  if (isSubmitted(world, form, accountId)) return refused('You have submitted this feedback already.');
  // Goes through the questions, not the answers, so a question left out is noticed. An empty
  // user_ans counts as unanswered, also for the descriptive question. If a que_id occurs twice,
  // the first answer is the one checked.
  if (questions.some(({ que_id }) => !performance.find((one) => one.que_id === que_id)?.user_ans))
    return refused('Please answer every question.');
  submissions(world).push({ formId: form.id, accountId, performance });
  return ok({ message: 'Thank you for your feedback.' });
}

/**
 * A parent's submission is stored under the account's id, a learner's under the learner_id of the
 * payload. The latter is made a string, because the number 4117 would not equal a stored '4117' in
 * isSubmitted.
 */
export const feedback: Handlers = {
  'api-app/feedback/feedback.php': {
    getParentAssignedFeedbackList: own('parent_id', listFor),
    getStudentAssignedFeedbackList: own('student_id', listFor),
  },
  'api-app/learner/feedback.php': {
    getLearnerFeedbackQuestions: open(({ payload, world }) =>
      byId(forms(world), payload.feedback_id)
        ? ok({ data: questions })
        : refused('This feedback form does not exist.'),
    ),
    submitParentFeedback: only('parent', ({ payload, account, world }) => submit(world, payload, account.id)),
    submitLearnerFeedback: open(({ payload, world }) => submit(world, payload, String(payload.learner_id))),
  },
};
