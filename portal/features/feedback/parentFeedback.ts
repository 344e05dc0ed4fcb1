/*
 * Serves feedback forms to parents: a filtered and paged list with counts, the questions, and the
 * submission of answers. The forms are laid out relative to the world's date, and each belongs to
 * an institute and a year, by which the list is narrowed. A successful submission is appended to
 * submissions, where isSubmitted finds it; from then on the list shows the form as submitted and
 * another attempt is refused. This module declares its own forms and submissions and shares none
 * with other modules.
 */
import { type Handlers, ok, only, own, refused } from '#portal/handlers';
import { byId, pageOf, sameId } from '#portal/lists';
import { dayAndTime, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

interface Form {
  id: string;
  /**
   * Together with yearId this decides which lists the form appears in.
   */
  instituteId: string;
  yearId: string;
  title: string;
  instruction: string;
  streamName: string;
  groupName: string;
  start: Date;
  end: Date;
}

interface Answer {
  /**
   * Has to equal a que_id of the questions below, or the answer is not counted.
   */
  que_id: string;
  user_ans: string;
}

interface Submission {
  formId: string;
  /** The parent's account. */
  accountId: string;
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
 * The list is the same for every form; the id in the request only serves to check that the form
 * exists.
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
  // Works in two steps: the outer call sets what a whole class has in common, the inner one makes
  // a single form. Without an instruction of its own a form gets the welcome text.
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
  // Between them the forms cover the cases of the list: 301 and 302 are open, 303 is still to
  // come, 304 is over, and 305 is over but submitted by account 8801. The seven mapped titles take
  // the ids 306 to 312, each a day earlier than the one before, which makes the list long enough
  // for paging.
  return [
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
 * Both entries are for forms that have ended, so account 8801 starts with submitted forms but can
 * still fill in the open ones.
 */
export const submissions = part<Submission[]>(() => [
  { formId: '305', accountId: '8801', performance: [] },
  { formId: '201', accountId: '8801', performance: [] },
]);

/**
 * One matching entry is enough; the content of its answers plays no part.
 */
const isSubmitted = (world: World, form: Form, accountId: string) =>
  submissions(world).some((one) => one.formId === form.id && one.accountId === accountId);

/**
 * The dates go out twice, in a form for reading and as day and time. The status is one of two
 * words, and 'submit' is also the value that the list's filter expects.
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
});

export const parentFeedback: Handlers = {
  'api-app/feedback/feedback.php': {
    getParentAssignedFeedbackList: own('parent_id', ({ payload, account, world }) => {
      // Each form is paired with its status once, so that the filter, the page and the counts all
      // work from the same answer.
      const mine = forms(world)
        .filter(
          ({ instituteId, yearId }) => sameId(instituteId, payload.iid) && sameId(yearId, payload.aca_yr),
        )
        .map((form) => ({ form, submitted: isSubmitted(world, form, account.id) }));
      // Without a status all forms remain; 'submit' keeps the submitted ones, and any other value
      // the pending ones.
      const wanted = mine.filter(
        ({ submitted }) => !payload.filter_status || submitted === (payload.filter_status === 'submit'),
      );
      // Cut after filtering, so that a page is filled with matching forms only.
      const page = pageOf(wanted, payload.page_index, payload.limit);
      // The counts below use the unfiltered list. For account 8801 with institute 21 and year 12
      // they start at 2 open forms, 301 and 302, and 1 submitted form, 305. Pending forms outside
      // their dates are in neither count.
      const now = world.now();
      return ok({
        status: 'success',
        data: Object.fromEntries(page.map(({ form, submitted }) => [form.id, shown(form, submitted)])),
        graphData: {
          openPendingFeedbackCount: mine.filter(
            ({ form, submitted }) => !submitted && form.start <= now && form.end > now,
          ).length,
          totalSubmittedFeedback: mine.filter(({ submitted }) => submitted).length,
        },
      });
    }),
  },
  'api-app/learner/feedback.php': {
    getLearnerFeedbackQuestions: ({ payload, world }) =>
      byId(forms(world), payload.feedback_id)
        ? ok({ data: questions })
        : refused('This feedback form does not exist.'),
    submitParentFeedback: only('parent', ({ payload, account, world }) => {
      // From here each check returns early, and the submission is stored only when all have
      // passed.
      const form = byId(forms(world), payload.feedback_id);
      const performance: Answer[] = payload.performance ?? [];
      const now = world.now();
      // A form opens at its start and is closed from its end on. An unknown id gets the same
      // message as a form outside its dates.
      if (!form || form.start > now || form.end <= now) return refused('This feedback form is not open.');
      // Keeps at most one submission for each form and account.
      if (isSubmitted(world, form, account.id)) return refused('You have submitted this feedback already.');
      // Every question needs an answer that is not empty, so one without user_ans is refused just
      // like one that was left out. Answers to unknown questions do not prevent the submission and
      // are stored with the rest.
      if (questions.some(({ que_id }) => !performance.find((one) => one.que_id === que_id)?.user_ans))
        return refused('Please answer every question.');
      // The account's id is stored, not one from the payload, which is also the id that the list
      // passes to isSubmitted.
      submissions(world).push({ formId: form.id, accountId: account.id, performance });
      return ok({ message: 'Thank you for your feedback.' });
    }),
  },
};
