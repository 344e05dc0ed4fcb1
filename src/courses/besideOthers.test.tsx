import { screen } from '@testing-library/react-native';
import {
  allCourses,
  type Collaboration,
  type Course,
  type Item,
  newId,
  type Status,
  type TestQuestion,
  type Unit,
} from '#portal/features/courses/courseData';
import { createPortal, type Portal } from '#portal/portal';
import type { RouteName, RouteParams } from '@/navigation';
import { files } from '@/platform/files';
import { addsOnce, keepsWhatOthersSave, when } from '@/testing/besideOthers';
import { openApp } from '@/testing/openApp';
import { pass, press, pressOneOf, said, type } from '@/testing/press';

const courseId = '2104';
const courseOf = (portal: Portal) => allCourses(portal.world).find(({ id }) => id === courseId) as Course;
const unitOf = (portal: Portal) => courseOf(portal).units[0] as Unit;
const itemOf = (portal: Portal) => unitOf(portal).items[0] as Item;
/** A course that has all kinds of things: questions about it, invitations, tests. */
const [python, writing] = ['2101', '2102'];
const courseIn = (portal: Portal, id: string) =>
  allCourses(portal.world).find((course) => course.id === id) as Course;

const testOf = (portal: Portal) => {
  const unit = courseIn(portal, writing).units[0] as Unit;
  unit.status = 'in-progress';
  return { unit, test: unit.items[1] as Item };
};
const testParams = (portal: Portal) => {
  const { unit, test } = testOf(portal);
  return { courseId: writing, unitId: unit.id, testId: test.id, kind: 'single' as const };
};
const questionOf = (portal: Portal) => testOf(portal).test.questions[0] as TestQuestion;

const formOf = (...questions: object[]) => ({
  form: JSON.stringify(
    questions.map((one) => ({
      type: 'radio',
      labelText: 'A laptop?',
      optionData: [{ text: 'Yes', selected: false }],
      maxCharacter: '',
      mandatory: false,
      ...one,
    })),
  ),
});

const pickFile = async (name: string) => {
  files.standIn.picked = [files.standIn.make(name, 'application/pdf', name)];
  await press('Add Attachment');
};

keepsWhatOthersSave([
  {
    name: 'a unit',
    as: 'faculty',
    at: 'CourseUnitScreen',
    params: (portal) => ({ courseId, unitId: unitOf(portal).id }),
    save: 'Save',
    record: unitOf,
    change: () => type('Title', 'Lines through points'),
    mine: { name: 'Lines through points' },
    others: { description: 'From two of them on.' },
    same: { name: 'Lines and points' },
  },
  {
    name: 'a question about a course',
    as: 'faculty',
    at: 'CourseQnAScreen',
    params: () => ({ courseId: '2101', courseTitle: 'Python', courseSide: true }),
    save: 'Update',
    record: (portal) => {
      const [thread] = allCourses(portal.world)[0]?.threads ?? [];
      return Object.assign(thread as object, { userId: '311' });
    },
    change: async () => {
      await press('Change question 1');
      await type('Type your question here..', 'Which version do I need?');
    },
    mine: { comment: 'Which version do I need?' },
    others: {},
    same: { comment: 'Which version?' },
  },
  {
    name: 'what a unit holds',
    as: 'faculty',
    at: 'CourseSubUnitScreen',
    params: (portal) => ({ courseId, unitId: unitOf(portal).id, kind: 'FILE', subUnitId: itemOf(portal).id }),
    save: 'Upload',
    record: itemOf,
    change: () => type('Title', 'Paper with squares'),
    mine: { name: 'Paper with squares' },
    others: { description: 'Print it twice.', delay: 3 },
    same: { name: 'Graph paper' },
  },
  {
    name: 'a question of a test',
    as: 'faculty',
    at: 'TestQuestionScreen',
    params: (portal) => ({ ...testParams(portal), questionId: questionOf(portal).id }),
    save: 'Update',
    record: questionOf,
    change: () => type('Explanation', 'It is short.'),
    mine: { explanation: 'It is short.' },
    others: { text: 'Which one says it?' },
    same: { explanation: 'It has a subject.' },
  },
  {
    name: 'what a course asks of its learners',
    as: 'faculty',
    at: 'ConfigureCourseScreen',
    params: () => ({ courseId: writing }),
    save: 'Save',
    record: (portal) => courseIn(portal, writing),
    change: async () => {
      await press(/^Requirement/);
      await type('Requirement', 'A pencil.', -1);
    },
    mine: { requirement: 'A pencil.' },
    others: { learning: 'Short sentences.' },
    same: { requirement: 'A pen.' },
  },
  {
    name: 'the keywords of a course',
    as: 'faculty',
    at: 'ConfigureCourseScreen',
    params: () => ({ courseId: writing }),
    save: 'Save',
    record: (portal) => courseIn(portal, writing),
    change: async () => {
      await press(/^Keywords/);
      await type('Keywords', 'charts', -1);
    },
    mine: { tags: ['writing', 'tables', 'charts'] },
    others: { tags: ['writing', 'tables'] },
  },
  {
    name: 'the registration form of a course',
    as: 'faculty',
    at: 'RegistrationFormScreen',
    params: (portal) => {
      Object.assign(courseIn(portal, writing), formOf({}));
      return { courseId: writing };
    },
    save: 'Save',
    record: (portal) => courseIn(portal, writing),
    change: async () => {
      await press('Edit question 1');
      await press('Mandatory Question', 'checkbox');
      await pressOneOf('Save', 0);
    },
    mine: formOf({ optionData: [{ text: 'Yes, one', selected: false }], mandatory: true }),
    others: formOf({ optionData: [{ text: 'Yes, one', selected: false }] }),
  },
]);

addsOnce([
  {
    name: 'a new course',
    as: 'faculty',
    at: 'CreateCourse',
    save: 'Create Course',
    action: 'lms_addCourse',
    fill: async () => {
      await type('Course Name', 'Knots');
      await type('Course Overview', 'Twelve that hold.');
      await press('Science');
    },
    correct: async () => {
      await type('Course Overview', 'Twelve that always hold.');
      await press('Science');
    },
    records: ({ world }) => allCourses(world),
    another: (portal) =>
      allCourses(portal.world).push({ ...courseOf(portal), id: newId(portal.world), title: 'Knots at sea' }),
    isKept: true,
  },
  {
    name: 'a new unit',
    as: 'faculty',
    at: 'CourseUnitScreen',
    params: () => ({ courseId }),
    save: 'Save',
    action: 'lms_addUnitToCourse',
    fill: async () => {
      await type('Title', 'Forests');
      await type('Description', 'Many trees');
    },
    correct: () => type('Title', 'Woods and forests'),
    records: (portal) => courseOf(portal).units,
    another: (portal) =>
      courseOf(portal).units.push({
        ...unitOf(portal),
        id: newId(portal.world),
        name: 'Forests of the north',
      }),
    isKept: true,
  },
  {
    name: 'a new link in a unit',
    as: 'faculty',
    at: 'CourseSubUnitScreen',
    params: (portal) => ({ courseId, unitId: unitOf(portal).id, kind: 'URL' }),
    save: /^(Add|Update)$/,
    action: 'lms_addURLTypeSubUnit',
    fill: async () => {
      await type('URL', 'https://example.org/lines');
      await type('Title', 'A page about lines');
    },
    correct: () => type('Title', 'A good page about lines'),
    records: (portal) => unitOf(portal).items,
    another: (portal) => unitOf(portal).items.push({ ...itemOf(portal), id: newId(portal.world) }),
    isKept: true,
  },
  {
    name: 'a new document in a unit',
    as: 'faculty',
    at: 'CourseSubUnitScreen',
    params: (portal) => ({ courseId, unitId: unitOf(portal).id, kind: 'FILE' }),
    save: 'Upload',
    action: 'lms_addFileTypeSubUnit',
    fill: async () => {
      await pickFile('lines.pdf');
      await type('Title', 'All about lines');
    },
    correct: async () => {
      await pickFile('straight lines.pdf');
      await type('Title', 'All about straight lines');
    },
    records: (portal) => unitOf(portal).items,
    another: (portal) => unitOf(portal).items.push({ ...itemOf(portal), id: newId(portal.world) }),
    isKept: true,
  },
  {
    name: 'a new question of a test',
    as: 'faculty',
    at: 'TestQuestionScreen',
    params: testParams,
    save: 'Add',
    action: 'lms_addQuestionToExamTypeSubUnit',
    fill: async () => {
      await type('Question', 'Which sentences are read?');
      await type('Answer 1', 'Short ones');
    },
    correct: () => type('Answer 1', 'Clear ones'),
    records: (portal) => testOf(portal).test.questions,
    another: (portal) =>
      testOf(portal).test.questions.push({ ...questionOf(portal), id: newId(portal.world), text: 'Why?' }),
    isKept: true,
  },
  {
    name: 'a new question about a course',
    as: 'faculty',
    at: 'CourseQnAScreen',
    params: () => ({ courseId: python, courseTitle: 'Python' }),
    save: 'Add',
    action: 'lms_postCourseQuestionAnswers',
    fill: async () => {
      await press('Add Question');
      await type('Type your question here..', 'Is there a book?');
    },
    correct: () => type('Type your question here..', 'Is there a good book?'),
    records: (portal) => courseIn(portal, python).threads,
    // Even in the same words.
    another: (portal) =>
      courseIn(portal, python).threads.push({
        id: newId(portal.world),
        userId: '4117',
        comment: 'Is there a book?',
        at: portal.world.now(),
        replies: [],
      }),
    isFinal: true,
  },
  {
    name: 'an invitation to write a course together',
    as: 'faculty',
    user: 'sunita',
    at: 'CollaborationRequestSentScreen',
    params: () => ({ courseId: python }),
    save: 'Send Request',
    action: 'lms_sendCollaborationRequest',
    fill: async () => {
      await type('Email', 'leela.menon@sahyadri.example');
      await press('Verify');
      await type('Message', 'Would you draw the charts?');
    },
    correct: () => type('Message', 'Would you draw all charts?'),
    records: (portal) => courseIn(portal, python).collaborations,
    another: (portal) => {
      const { collaborations } = courseIn(portal, python);
      const [first] = collaborations as [Collaboration];
      collaborations.push({ ...first, id: newId(portal.world), receiverId: '320', comment: 'Come along.' });
    },
    isFinal: true,
  },
  {
    name: 'a course for a colleague',
    as: 'faculty',
    at: 'LearnersTopNavigatorScreen',
    params: () => ({ courseId }),
    save: 'Assign to 1',
    action: 'lms_assignCourse',
    fill: async () => {
      await press('Assigned', 'tab');
      await press('Assign Course');
      await press('Instructors', 'radio');
      await press('Instructors, Select');
      await press(/Sunita Rao/, 'checkbox');
      await press('Done');
    },
    correct: async () => {},
    records: (portal) => courseOf(portal).enrolments,
    another: (portal) => {
      const [one] = allCourses(portal.world).flatMap(({ enrolments }) => enrolments);
      courseOf(portal).enrolments.push({ ...one, id: newId(portal.world), userId: '351' } as never);
    },
  },
]);

interface Deciding {
  name: string;
  at: RouteName;
  params?: RouteParams[RouteName];
  action: string;
  /** As far as the button that sends it. */
  decide: () => Promise<unknown>;
  send: string;
  done: string;
  /** Somebody else decides the same in other words. */
  another: (portal: Portal) => void;
}

const moves = (id: string, action: Status) => (portal: Portal) => {
  const [unit] = courseIn(portal, id).units as [Unit];
  unit.status = action;
  unit.history.push({ action, at: portal.world.now(), userId: '312', comment: 'Fine.' });
};

test.each<Deciding>([
  {
    name: 'an approval',
    at: 'CoursePreviewAdminScreen',
    params: { courseId: '2105' },
    action: 'lms_updateCourseApprovalRequest',
    decide: async () => {
      await press(/^1\. /, 'checkbox');
      await press('Approve');
      await type('Comment', 'Well written.');
    },
    send: 'Approve',
    done: 'Status updated successfully',
    another: moves('2105', 'approved'),
  },
  {
    name: 'a request for an approval',
    at: 'CourseContentScreen',
    params: { courseId },
    action: 'lms_updateCourseApprovalRequest',
    decide: async () => {
      await press(/^Select 1\. /, 'checkbox');
      await press('Change status');
      await type('Message', 'For the new term');
    },
    send: 'Send',
    done: 'Request sent successfully',
    another: moves(courseId, 'requested-for-approval'),
  },
  {
    name: 'a decision about an invitation',
    at: 'CourseApprovalTopNavigatorScreen',
    action: 'lms_updateCollaborationRequestStatusByRequesterAdmin',
    decide: async () => {
      await press('Sender Requests', 'tab');
      await press('Approve');
      await press(/^Vikram Joshi/, 'radio');
      await press('Approve');
      await type('Comment', 'Gladly.');
    },
    send: 'Approved',
    done: 'The request has been updated.',
    another: (portal) => {
      const [request] = courseIn(portal, python).collaborations as [Collaboration];
      request.senderAdmin = { status: 'approved', comment: 'Fine.', at: portal.world.now(), by: '312' };
    },
  },
])('$name that is lost is not taken for done because somebody else has decided so', async (deciding) => {
  const { at, params, action, decide, send, done, another } = deciding;
  const portal = createPortal();
  await openApp({ as: 'faculty', at, params, portal });
  await decide();
  when(portal, action, () => another(portal));
  portal.switches.once(action, 'fail');
  await pressOneOf(send);
  const texts: string[] = [];
  for (let seconds = 0; seconds < 20; seconds++) {
    await pass(1000);
    if (screen.queryByText(done)) texts.push(done);
  }
  expect(texts).toEqual([]);
});

test('a question keeps its answers though the portal leaves them out when it is read anew', async () => {
  const portal = createPortal();
  const question = questionOf(portal);
  const params = { ...testParams(portal), questionId: question.id };
  await openApp({ as: 'faculty', at: 'TestQuestionScreen', params, portal });
  await type('Explanation', 'It is short.');
  const questionDetails = { [question.id]: { questionType: question.type, questionText: question.text } };
  portal.switches.once('lms_getTestTypeSubunitDetails', {
    reply: { success: 'true', data: { questionDetails } },
  });
  await press('Update');
  await said('Updated successfully');
  expect(question).toMatchObject({
    explanation: 'It is short.',
    options: [{ right: true }, { right: false }],
  });
});
