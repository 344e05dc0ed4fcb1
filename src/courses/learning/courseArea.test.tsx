/*
 * Drives the learner's course lists in the opened app and checks both what the screen shows and
 * what the portal was last asked. A test opens the dashboard, works it by visible names and roles,
 * and lets a second pass before it looks at a request. Pulling the list down is the turning point
 * in both tests: it drops some choices and keeps others.
 */
import { act, fireEvent } from '@testing-library/react-native';
import type { Portal } from '#portal/portal';
import { List } from '@/components';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press } from '@/testing/press';

/**
 * Earlier requests carry older choices, so only the newest counts; with none sent this is
 * undefined and the match fails.
 */
const lastSent = (portal: Portal, wanted: string) => sent(portal, wanted).at(-1);

const openArea = () => openApp({ as: 'learner', at: 'DashboardLearnerScreen' });
const search = (text: string) =>
  act(async () => fireEvent.changeText(screen.getByPlaceholderText('Search by course name'), text));
/** The list of the tab opened last. */
const pull = () => act(async () => screen.UNSAFE_getAllByType(List).at(-1)?.props.refresh());

test('a learner finds an own course by its name and status, and goes on with it', async () => {
  const portal = await openArea();
  await press(/My Courses/);
  await screen.findByRole('button', { name: /First Aid/ });
  await press('Completed', 'radio');
  await screen.findByText('Courses Not Found.');
  await press('In-Progress', 'radio');
  await search('python');
  await pass(1000);
  expect(screen.queryByRole('button', { name: /First Aid/ })).toBeNull();

  // The pull drops the chosen status but keeps the searched name.
  await pull();
  await pass(1000);
  expect(lastSent(portal, 'getMyCoursesDetails')).toMatchObject({ selectedStatus: '', courseName: 'python' });
  await press(/Python for Data Work/);
  await screen.findByText('33.33% Completed');
});

test('the catalogue is narrowed by level, instructor, syllabus topics and category until it is pulled down', async () => {
  const portal = await openArea();
  await press('Filters');
  await press('Level, Select');
  await press('Local', 'option');
  await press('Instructor, Select');
  await press(/Sunita Rao/, 'checkbox');
  await press('Done');
  // The order matters: groups need a year and department, subjects a group, and topics a subject.
  for (const [field, option] of [
    ['Academic Year', '2026-27'],
    ['Department', 'Computer Engineering'],
    ['Group', 'Semester 5'],
    ['Subject', 'Database Management Systems'],
  ] as const) {
    await press(`${field}, Select`);
    await press(option, 'option');
  }
  await press('Normal forms', 'checkbox');
  await press('Apply Filters');
  await screen.findByText('Courses Not Found.');
  await press('Design', 'radio');
  await pass(1000);
  expect(lastSent(portal, 'getAllCourseDetails')).toMatchObject({
    selectedLevel: 'local',
    instructorIds: ['312'],
    syllabusIds: [expect.any(String)],
    selectedCategory: 'Design',
    limit: 25,
  });
  // Level, instructor and topic were set behind this button; the ticks must still be there when it
  // is opened again.
  await press('Filters (3)');
  await screen.findByRole('checkbox', { checked: true });
  await press('Close');

  // Now the filters go as well, the limit falls from 25 to 10, and the button loses its count.
  await pull();
  await pass(1000);
  expect(lastSent(portal, 'getAllCourseDetails')).toMatchObject({
    selectedLevel: '',
    syllabusIds: [],
    selectedCategory: '',
    limit: 10,
  });
  await screen.findByRole('button', { name: 'Filters' });
});
