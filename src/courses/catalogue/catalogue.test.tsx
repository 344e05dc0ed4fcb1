import { act, fireEvent } from '@testing-library/react-native';
import { allCourses, enrolmentOf, itemsOf } from '#portal/features/courses/courseData';
import { createPortal, type Portal } from '#portal/portal';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { readCourse } from '../content';
import { problemOf } from './applicant';
import { overviewProgress, releaseDates } from './overview';

const lastAsked = (portal: Portal) => sent(portal, 'lms_getCourseListByFilterForLearner').at(-1);
const write = (placeholder: string, text: string) =>
  act(async () => fireEvent.changeText(screen.getByPlaceholderText(placeholder), text));

test('staff narrow the catalogue by what they choose, and what they take back no longer counts', async () => {
  const portal = await openApp({
    as: 'faculty',
    at: 'LearningCourseListScreen',
    params: { onlyInstitute: true },
  });
  await press('python', 'radio');
  await pass(1000);
  expect(lastAsked(portal)).toMatchObject({
    coursetags: 'python',
    request_from_dashboard_for_institute_level: 'true',
  });
  await press('Filters (1)');
  await press('Status, Select');
  await press('In progress', 'option');
  await press('Instructor, Select');
  await press(/Sunita Rao/, 'checkbox');
  await press('Done');
  for (const [field, option] of [
    ['Academic Year', '2026-27'],
    ['Department', 'Computer Engineering'],
    ['Group', 'Semester 5'],
    ['Subject', 'Database Management Systems'],
  ] as const) {
    await press(`${field}, Select`);
    await press(option, 'option');
  }
  for (const topic of ['Normal forms', 'Transactions and recovery', 'Normal forms'])
    await press(topic, 'checkbox');
  await press('Apply Filters');
  await screen.findByText('No course available as per applied filters.');
  expect(lastAsked(portal)).toMatchObject({
    coursetags: 'python',
    status: 'in-progress',
    instructor_ids: ['312'],
    syllabus_ids: ['815'],
    request_from_dashboard_for_institute_level: 'false',
  });

  await press('Filters (4)');
  await press('Clear');
  await press(/^First Aid/);
  await screen.findByText('Vidya Sagar High School');
});

const item = (more: object) => ({ Name: 'One', SubUnitType: 'FILE', ...more });
const course = (learnerProgress: string[], learnerAddedOnDate = '2027-01-30 18:30:00') =>
  readCourse({
    learnerAddedOnDate,
    learnerProgress,
    contentsDetails: {
      5: { unitContent: 'new', subUnitDetails: { 1: item({}), 2: item({ delay: 2 }) } },
      6: {
        unitContent: 'old',
        unitMediatype: 'FILE',
        unitDelay: 1,
        subUnitDetails: { 3: item({ delay: 9 }) },
      },
      7: { unitContent: 'new', subUnitDetails: { 4: item({ delay: 1 }) } },
    },
  });

test('items are dated as the player brings them, for those who are enrolled', () => {
  expect(releaseDates(course([]))).toEqual({
    '5/1': 'Jan 30, 2027',
    '5/2': 'Feb 1, 2027',
    6: 'Feb 2, 2027',
    '7/4': 'Feb 3, 2027',
  });
  expect(releaseDates(course([], ''))).toEqual({});
});

test.each([
  [[], 0],
  [['1'], 25],
  // What is no longer there, or lies in an older unit, doesn't count.
  [['1', '2', '3', '99'], 50],
  [['1', '2', '4', '6'], 100],
])('%j completed is %s per cent', (completed, percent) => {
  expect(overviewProgress(course(completed))).toBe(percent);
});

test('a completed course is rated, and a refused rating can be sent again', async () => {
  const portal = createPortal();
  const [python] = allCourses(portal.world);
  const enrolment = python && enrolmentOf(python, '4117');
  if (!enrolment) throw new Error('Nobody studies the course.');
  enrolment.progress = itemsOf(python.units).map(({ id }) => id);
  await openApp({
    as: 'learner',
    at: 'LearningCoursePreviewLearnerScreen',
    params: { courseId: '2101' },
    portal,
  });
  await press('Mark as complete');
  await press('4 stars', 'radio');
  await write('Feedback for course..', 'Clear and short.');
  portal.switches.once('lms_updateCourseRating', {
    reply: { success: 'true', status: 'fail', message: 'Not now.' },
  });
  await press('Submit');
  await screen.findByText('Not now.');
  await pass(3000);
  await press('Submit');
  await screen.findByText('Thank you for your feedback.');
  expect(enrolment).toMatchObject({ rating: 4, comment: 'Clear and short.' });
  await pass(3000);
  expect(screen.queryByRole('button', { name: 'Mark as complete' })).toBeNull();
});

test('a learner of another institute answers the course’s questions and is enrolled', async () => {
  const portal = createPortal();
  const firstAid = allCourses(portal.world).find(({ id }) => id === '2103');
  firstAid?.enrolments.splice(0);
  await openApp({ as: 'learner', at: 'CourseDetails', params: { courseId: '2103' }, portal });
  await press('Enroll Now');
  await press('No', 'radio');
  await press('Submit');
  await screen.findByText('Information for mandatory Text question has not been filled.');
  await write('Enter answer text', 'To help.');

  // Whoever could not be enrolled is never told so, and goes on with the same answers.
  portal.switches.once('lms_assignCourse', { reply: { success: 'true', courseAssignedToCount: 0 } });
  await press('Submit');
  await screen.findByText('Course could not be assigned.');
  await press('Close');
  await press('Submit');
  await screen.findByText('The course has been assigned.');
  await pass(3000);
  await screen.findByText('Enrolled');
  const [enrolment] = firstAid?.enrolments ?? [];
  expect(JSON.parse(enrolment?.form ?? '')).toMatchObject([
    { optionData: 'To help.' },
    { optionData: [{ selected: false }, { text: 'No', selected: true }] },
  ]);
});

test('only what is stored as empty keeps a learner from enrolling', () => {
  const applicant = { designation: 'Learner', name: 'Asha', email: 'a@b.example', organization: 'SIT' };
  expect(problemOf({ ...applicant, contact: undefined })).toBeUndefined();
  expect(problemOf({ ...applicant, contact: '' })).toBe('Contact number field cannot be empty.');
});

test.each([
  ['learner', '2102'],
  ['faculty', '2101'],
] as const)('a %s of the course’s own institute is asked nothing', async (as, courseId) => {
  const portal = createPortal();
  const course = allCourses(portal.world).find(({ id }) => id === courseId);
  course?.enrolments.splice(0);
  await openApp({
    as,
    at: as === 'learner' ? 'LearningCoursePreviewLearnerScreen' : 'LearningCoursePreviewScreen',
    params: { courseId },
    portal,
  });
  await press('Enroll now');
  await press('Submit');
  await screen.findByText('The course has been assigned.');
  await pass(3000);
  await screen.findByRole('button', { name: 'Start learning' });
  expect(course?.enrolments).toMatchObject([{ form: '', type: 'self-enrolled' }]);
});
