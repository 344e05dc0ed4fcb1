import { act, fireEvent } from '@testing-library/react-native';
import { allCourses, type Course } from '#portal/features/courses/courseData';
import type { Portal } from '#portal/portal';
import { clipboard } from '@/platform/clipboard';
import { files } from '@/platform/files';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press, type } from '@/testing/press';
import { earlierYear } from './linkedSyllabus';

const courseOf = (portal: Portal, id: string) =>
  allCourses(portal.world).find((one) => one.id === id) as Course;

test('the list opens with the status that was counted, and is narrowed from there', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LMSDashboardScreen' });
  await press(/Requested for change/);
  await screen.findByText('Clear Technical Writing');
  expect(screen.queryByText('Machine Learning by Hand')).toBeNull();

  await press('Filters (1)');
  await press('Status, Requested for Change');
  await press('In progress', 'checkbox');
  await press('Done');
  await type('Tags', 'data');
  await press('Apply Filters');
  await screen.findByText('Machine Learning by Hand');
  expect(sent(portal, 'lms_getMyCoursesList').at(-1)).toMatchObject({
    status: 'in-progress,requested-for-change',
    course_tag: 'data',
    course_type: '',
    level: '',
    syllabusIds: [],
  });

  await press('Filters (2)');
  await press('Clear');
  expect(screen.getByLabelText('Tags').props.value).toBe('');
  await pass(1000);
  expect(sent(portal, 'lms_getMyCoursesList').at(-1)).toMatchObject({
    status: 'requested-for-change',
    course_tag: '',
    course_type: 'my courses',
    level: 'local',
  });
});

test('an invitation says in plain words who offers the course', async () => {
  await openApp({ as: 'faculty', at: 'CourseListScreen' });
  await press('Share Clear Technical Writing');
  await press('Copy Course Invitation');
  await screen.findByText('Invitation copied to clipboard !!!');
  expect(clipboard.standIn.text).toMatch(
    /^Clear Technical Writing\n\nCourse created by:\nVikram Joshi\n\nSponsored by:\n[^<\n]+\n\nCourseId:\nCOURSE-2102$/,
  );
});

test('a course whose creation was confirmed by nobody is there once, and what was typed survives a refusal', async () => {
  const portal = await openApp({ as: 'faculty', at: 'CreateCourse' });
  await type('Course Name', '   ');
  await press('Create Course');
  await screen.findByText('Course name cannot be empty.');
  await screen.findByText('Select a thumbnail for course.');
  await type('Course Name', 'Knots');
  await type('Course Overview', 'Twelve that hold.');
  await press('Science');
  files.standIn.picked = [files.standIn.make('moving.gif', 'image/gif', 'GIF89a')];
  await press('My picture');
  await screen.findByText('Unsupported image format');
  await pass(3000);
  portal.switches.once('lms_addCourse', 'refuse');
  await press('Create Course');
  await screen.findByText('Something went wrong while creating the course, please try again later');
  expect(screen.getByLabelText('Course Name').props.value).toBe('Knots');
  await pass(3000);

  // Nobody can say whether it was created, until the next try asks.
  portal.switches.once('lms_addCourse', 'lose');
  portal.switches.once('lms_getMyCoursesList', { slow: 1 }, 2);
  portal.switches.once('lms_getMyCoursesList', 'refuse');
  await press('Create Course');
  await screen.findByText(/^No answer came/);
  await pass(3000);
  await press('Create Course');
  await screen.findByText('The course "Knots" has been created.');
  expect(allCourses(portal.world).filter(({ title }) => title === 'Knots')).toHaveLength(1);
  expect(sent(portal, 'lms_addCourse')[0]).toMatchObject({ extension: 'png' });
  await pass(2000);
  expect(screen.queryByText('Leave without saving?')).toBeNull();
});

test('topics are linked to a unit and taken away again', async () => {
  const portal = await openApp({
    as: 'faculty',
    at: 'LinkUnitToSyllabusScreen',
    params: { courseId: '2104' },
  });
  const { units } = courseOf(portal, '2104');
  await screen.findByText('1.1 Squared paper');
  await press('Link A line through points');
  await press('Update');
  await screen.findByText('Please select a syllabus before updating');
  for (const [field, option] of [
    ['Department', 'Computer Engineering'],
    ['Group', 'Semester 5'],
    ['Subject', 'Database Management Systems'],
  ] as const) {
    await press(`${field}, Select`);
    await press(option, 'option');
  }
  const topics = await screen.findAllByRole('checkbox');
  for (const at of [0, 1, 0]) await act(async () => void fireEvent.press(topics[at] as (typeof topics)[0]));
  portal.switches.once('lms_linkUnitToSyllabus', 'lose');
  await press('Update');
  await screen.findByText('The syllabus has been linked.');
  expect(units[0]?.topicIds).toHaveLength(1);
  expect(sent(portal, 'lms_linkUnitToSyllabus')).toHaveLength(1);

  await pass(3000);
  await press(/^Unlink .* from A line through points$/);
  await press('Yes');
  await screen.findByText('The syllabus has been unlinked.');
  expect(units[0]?.topicIds).toEqual([]);
});

test('a topic of a year that is no longer listed still names it', () => {
  expect(['1', '6', '11', '12'].map(earlierYear)).toEqual(['2015-16', '2020-21', '2025-26', '']);
});

test('answers stay open as they were left', async () => {
  const question = 'How do I create a course?';
  await openApp({ as: 'faculty', at: 'FAQScreen' });
  await press('Expand All');
  await press('Collapse All');
  await press(question);
  await screen.findByText(/^Open "My Courses"/);
  await openApp({ as: 'faculty', at: 'FAQScreen' });
  await screen.findByText(/^Open "My Courses"/);
  await screen.findByRole('button', { name: 'Expand All' });
});
