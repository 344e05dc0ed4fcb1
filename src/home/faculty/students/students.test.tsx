import { FlashList } from '@shopify/flash-list';
import { act, fireEvent } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { goBack } from '@/navigation';
import { store } from '@/storage';
import { openApp, screen } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { streamOptions } from '../../settings/streams';

const press = async (name: string | RegExp) => {
  fireEvent.press(await screen.findByRole('button', { name }));
  await pass(500);
};
const choose = async (field: RegExp, option: string) => {
  await press(field);
  fireEvent.press(await screen.findByLabelText(option));
  await pass(500);
};

type Log = Awaited<ReturnType<typeof openApp>>['log'];
const semesterRequests = (log: Log) =>
  log
    .filter(({ path }) => path === 'app/faculty/InstituteSemesterBatchList.php')
    .map(({ payload }) => payload);
const studentRequests = (log: Log) =>
  log
    .filter(({ action }) => action === 'studentDetailsGetStudentsAssignedToGroup')
    .map(({ payload }) => payload);

test('semesters and students are of the same year, from a new sign-in on', async () => {
  const { log } = await openApp({ as: 'faculty', at: 'StudentDetails' });
  await press(/Semester 5/);
  await screen.findByText('17 - Asha Sanjay Kulkarni');
  expect(semesterRequests(log)).toEqual([{ faculty_id: 'faculty', stream_id: '51', aca_year: '12' }]);
  expect(studentRequests(log)[0]).toMatchObject({
    sid: '51',
    aca_yr: '12',
    group_id: '503',
    page_index: 1,
    limit: 10,
  });

  await act(async () => void goBack());
  await choose(/Academic Year/, '2025-26');
  expect(store.now()).toMatchObject({ acaYear: '11', acaYearLabel: '2025-26' });
  await press(/Semester 4/);
  expect(semesterRequests(log).at(-1)).toMatchObject({ aca_year: '11' });
  expect(studentRequests(log).at(-1)).toMatchObject({ aca_yr: '11', group_id: '502' });
});

test('a stream picked here goes along to the students, and back here the stored one counts again', async () => {
  const { log } = await openApp({ as: 'faculty', at: 'StudentDetails' });
  await choose(/Stream/, 'Mechanical Engineering');
  await press(/Semester 1/);
  expect(studentRequests(log)).toMatchObject([{ sid: '61', group_id: '601' }]);
  await act(async () => void goBack());
  await screen.findByRole('button', { name: /Semester 5/ });
  expect(store.now().facultyStreamDetails?.streamId).toBe('51');
});

test('pages come one at a time, and a failed one is asked for again', async () => {
  const { log, switches } = await openApp({
    as: 'faculty',
    at: 'FacultyStudentDetailsScreen',
    params: { groupId: '503', selectedStreamId: '51' },
  });
  const students = 'studentDetailsGetStudentsAssignedToGroup';
  const scrollToEnd = async () => {
    act(() => screen.UNSAFE_getByType(FlashList).props.onEndReached());
    await pass(100);
  };
  const pages = () => studentRequests(log).map(({ page_index }) => page_index);
  await screen.findByText('17 - Asha Sanjay Kulkarni');

  switches.once(students, 'refuse');
  await scrollToEnd();
  await screen.findByText('Something went wrong, please try again');
  screen.getByText('17 - Asha Sanjay Kulkarni');
  await press('Retry');
  await scrollToEnd();
  await scrollToEnd();
  await scrollToEnd();
  expect(pages()).toEqual([1, 2, 3, 3, 4]);
  expect(screen.UNSAFE_getByType(FlashList).props.data).toHaveLength(34);
  screen.getByText('Dhruv Suresh Fernandes');
});

test.each([
  ['an empty list', []],
  ['an empty text', ''],
])('a missing stream, no semesters as %s and a failed answer are told apart', async (_, none) => {
  const portal = createPortal();
  portal.switches.once('', { reply: {} });
  portal.switches.once('', { reply: { InstituteGropus: none } });
  await openApp({ as: 'faculty', at: 'StudentDetails', portal });
  await screen.findByText('Semesters Not Found.');
  await press('Retry');
  await screen.findByText('No Semester details available. Please connect with Team ORVASTINE.');
  await act(() => store.update('facultyData', (record) => ({ ...record, streamList: [] })));
  await screen.findByText('Please select a Stream to see the Student details.');
});

test('streams of the same name are told apart by their institutes', () => {
  const stream = (Id: string, Name: string, instituteShortName: string) => ({
    Id,
    iid: 1,
    Name,
    instituteShortName,
    plStreamName: '',
  });
  const streams = [
    stream('7', 'Sports', 'VSHS'),
    stream('8', 'Sports', 'SIT'),
    stream('9', 'Physics', 'SIT'),
  ];
  expect(streamOptions(streams).map(({ label }) => label)).toEqual([
    'Sports | VSHS',
    'Sports | SIT',
    'Physics',
  ]);
});
