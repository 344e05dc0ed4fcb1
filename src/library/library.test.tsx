import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { library } from '#portal/features/library/libraryData';
import { createPortal } from '#portal/portal';
import { questions } from '@/basics';
import { go, goBack, goToTab, navigationRef } from '@/navigation';
import { standInCamera } from '@/platform/codeCamera';
import { files } from '@/platform/files';
import { links } from '@/platform/links';
import { type Position, position } from '@/platform/position';
import { VideoPlayer } from '@/platform/VideoPlayer';
import { openApp } from '@/testing/openApp';
import { pass, press, type } from '@/testing/press';
import type { EResource } from './eResources/requests';

const toTab = (tab: string) => act(() => goToTab(tab));
const back = () => act(async () => void goBack());
const isAt = (name: string) => waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));
const scan = (code: string) => act(async () => standInCamera.read([code]));
const sent = (portal: ReturnType<typeof createPortal>, action: string) =>
  portal.log.filter((request) => request.action === action);

const atLibrary = { latitude: 18.5204, longitude: 73.8567, accuracy: 10 };
afterEach(() => {
  position.standIn.here = undefined;
});

test('"Retry" brings the figures above the list too', async () => {
  const portal = createPortal();
  portal.switches.once('getLibraryDashboardCount', 'refuse');
  portal.switches.once('GetAllMyIssuedResourceList', 'refuse');
  await openApp({ as: 'learner', at: 'LibraryLearnerScreen', portal });
  expect(await screen.findAllByText('–')).toHaveLength(3);
  await press('Retry');
  await waitFor(() => expect(screen.queryByText('–')).toBeNull());
});

describe('at the door', () => {
  test('one scan lets in, the next one out, and from home neither', async () => {
    position.standIn.here = atLibrary;
    const portal = await openApp({ as: 'learner', at: 'LibraryLearnerScreen' });
    await press('Enter or leave the library');
    await pass(100);
    await scan('sectionId=14&iid=21');
    await screen.findByText('Invalid QR Code');
    await scan('room-4/sectionId=14?iid=21/new');
    await screen.findByText('Entry Marked as IN');
    screen.getByText(/section : Reading Hall\.$/);
    await back();

    await press('Enter or leave the library');
    await pass(100);
    await scan('sectionId=14?iid=21');
    await screen.findByText('Entry Marked as OUT');
    expect(library(portal.world).visits).toHaveLength(1);
    await back();

    position.standIn.here = { ...atLibrary, latitude: 19 };
    await press('Enter or leave the library');
    await pass(100);
    await scan('sectionId=14?iid=21');
    await screen.findByText(/too far/);
    expect(library(portal.world).visits).toHaveLength(1);
  });

  test.each([
    ['an unknown answer', { reply: { success: 'true', status: 'queued' } }, /could not record/],
    ['no answer', 'lose', /^Scan again\. If it says IN though you are leaving/],
  ] as const)('%s is no entry, and nothing is sent twice', async (_, mishap, words) => {
    position.standIn.here = atLibrary;
    const portal = await openApp({ as: 'faculty', at: 'FacultyLibraryEntryScreen' });
    await pass(100);
    portal.switches.once('library_addEntryAdmin', mishap);
    await scan('sectionId=14?iid=21');
    await screen.findByText(words);
    expect(screen.queryByText(/Entry Marked/)).toBeNull();
    await pass(10_000);
    expect(sent(portal, 'library_addEntryAdmin')).toHaveLength(1);
  });
});

test('whoever scans again at the door while the answer is awaited gets that answer', async () => {
  position.standIn.here = atLibrary;
  const portal = await openApp({ as: 'learner', at: 'LibraryLearnerScreen' });
  await press('Enter or leave the library');
  await pass(100);
  portal.switches.once('library_addEntryAdmin', { slow: 8000 });
  await scan('sectionId=14?iid=21');
  await back();
  await press('Enter or leave the library');
  await pass(4000);
  await scan('sectionId=14?iid=21');
  await screen.findByText('Entry Marked as IN', {}, { timeout: 9000 });
  expect(sent(portal, 'library_addEntryAdmin')).toHaveLength(1);
  await back();

  // Left altogether, it is said wherever one is.
  await press('Enter or leave the library');
  await pass(100);
  portal.switches.once('library_addEntryAdmin', { slow: 3000 });
  await scan('sectionId=14?iid=21');
  await back();
  await screen.findByText('Entry Marked as OUT', {}, { timeout: 9000 });
});

test('the scanner at the door opens over nothing else that was opened meanwhile', async () => {
  let found = (_: Position) => {};
  jest.spyOn(position, 'current').mockReturnValueOnce(
    new Promise((resolve) => {
      found = resolve;
    }),
  );
  await openApp({ as: 'learner', at: 'LibraryLearnerScreen' });
  await press('Enter or leave the library');
  await screen.findByRole('button', { name: 'Enter or leave the library', busy: true });
  await act(() => go('StudentLibraryRulesScreen'));
  await act(async () => found(atLibrary));
  await pass(500);
  await isAt('StudentLibraryRulesScreen');
});

test('a fine is what is still owed; a failed request never makes it 0', async () => {
  const portal = createPortal();
  portal.switches.once('getLibraryDashboardCount', 'refuse', 2);
  await openApp({ as: 'learner', at: 'LibraryLearnerScreen', portal });
  await toTab('StudentIssuedBookTabNavigator');
  await screen.findByText('Applicable Fine 50. Collected Fine 20');
  expect(screen.queryByText('₹ 0')).toBeNull();
  await press(/^Balance Amount/);
  await screen.findByText('₹ 30');
});

test('a book of another institute is found with its copies', async () => {
  await openApp({ as: 'faculty', at: 'LibraryManagement' });
  await toTab('SearchBookTabNavigator');
  await press(/^Institute/);
  await press('Vidya Sagar High School', 'option');
  fireEvent.changeText(screen.getByPlaceholderText('Search by title or author'), 'theory');
  await press(/^Operating Systems: Theory and Practice/);
  await screen.findByText('School Library');
  screen.getByText(/V10007/);
});

test('a library that is linked to no other has its catalogue all the same', async () => {
  const portal = createPortal();
  portal.switches.once('library_GetLinkedInstituteStatus', { reply: { success: 'true' } }, 9);
  await openApp({ as: 'learner', at: 'LibraryLearnerScreen', portal });
  await toTab('StudentSearchBookTabNavigator');
  await press(/^Operating Systems: Theory and Practice/);
  await screen.findByText('Book Details');
});

test('staff see what a copy that is out costs by now', async () => {
  const portal = createPortal();
  const loan = { status: 'issued', issued_date: '2027-01-05', fine_amount: 0, late_fine: 28 };
  portal.switches.once('GetAllMyIssuedResourceList', {
    reply: {
      success: 'true',
      data: {
        1: { ...loan, uniqueId: 1, title: 'Algebra' },
        2: { ...loan, uniqueId: 2, renewal_date: '' },
        3: { ...loan, uniqueId: 3, renewal_date: '2027-01-08', fine_amount: 4 },
      },
      sortedIdArray: [1, 2, 3],
      totalRecords: 3,
    },
  });
  await openApp({ as: 'faculty', at: 'FacultyIssuedBookList', portal });
  await screen.findByText('Applicable Fine 28. Collected Fine 0');
  screen.getByText('Fines are not applicable for this book.');
  screen.getByText('Renewal');
});

test('pulled down, the e-resources of all linked libraries are there; opening one counts one viewing', async () => {
  const portal = createPortal();
  portal.switches.once('library_GetLinkedInstituteStatus', 'refuse', 2);
  await openApp({ as: 'learner', at: 'LibraryLearnerScreen', portal });
  await toTab('StudentEResourceTabNavigator');
  await screen.findByText('21 Entries');
  await act(() => screen.UNSAFE_getAllByType(RefreshControl).at(-1)?.props.onRefresh());
  await screen.findByText('25 Entries');
  await press('PDF', 'radio');
  await screen.findByText('23 Entries');
  await press(/^Operating Systems, Lecture 1/);
  await waitFor(() => expect(library(portal.world).eResources[0]?.viewers).toEqual(['4117']));
  expect(sent(portal, 'library_addEResourceView')).toHaveLength(1);
});

const eResource = { uniqueId: '3301', resourceTitle: 'Lecture 1', resourceAuthor: '' };
const opened = (more: Partial<EResource> & Pick<EResource, 'resourceType'>) =>
  openApp({
    as: 'learner',
    at: 'FacultyEResourceViewScreen',
    params: { resourceData: { ...eResource, ...more } },
  });
const stored = (name: string) => [
  { attachmentName: `https://files.sahyadri.example/library/${name}?X-Signature=5f2c` },
];

test('a stored document is shown where the application can, and kept under its own name', async () => {
  await opened({ resourceType: 'Doc', attachmentDetails: stored('Plan%20A.png') });
  await screen.findByLabelText('Plan A.png');
  await opened({ resourceType: 'Doc', attachmentDetails: stored('report.docx') });
  await screen.findByText('This document opens in another application.');
  await press('Download');
  await waitFor(() => expect(files.standIn.saved.at(-1)?.name).toMatch(/report\.docx$/));
});

test('a film that can’t be loaded says so and goes on when it is asked to, and a typed address opens', async () => {
  await opened({ resourceType: 'Video', attachmentDetails: stored('film.mp4') });
  const film = () => screen.UNSAFE_getByType(VideoPlayer);
  await act(async () => film().props.onError(70));
  await screen.findByText('This could not be loaded. Please try again.');
  await press('Retry');
  expect(film().props.from).toBe(70);
  await opened({ resourceType: 'URL', URL: ' www.example.org/page' });
  await press('View On Browser');
  expect(links.standIn.opened.at(-1)).toBe('https://www.example.org/page');
});

test('the stock is counted over two visits; each copy counts once, and each verdict names its code', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LibraryManagement' });
  await toTab('FacultyStockVerification');
  await press('Start Verification');
  await press('Start');
  await screen.findByText('Please enter a name.');
  fireEvent.changeText(screen.getByLabelText('Name'), 'Shelf A');
  portal.switches.once('addLibraryResourceStockVerification', 'lose');
  await press('Start');
  await isAt('ScannerScreen');
  await pass(100);
  portal.switches.once('addScannedResourceInStockVerification', { slow: 3000 });
  await scan('10001');
  await scan('10002');
  await screen.findByText('10002 is verified.');
  await pass(3000);
  await screen.findByText('10001 is verified.');
  await pass(4100);
  await scan('10002');
  await screen.findByText('10002 is already scanned.');
  await back();
  await press('Continue');
  await screen.findByText('2 Entries');
  await press('Scan');
  await pass(100);
  await scan('stray');
  await screen.findByText('stray is newly found.');
  await back();
  await screen.findByText('3 Entries');
  await press(/^Title, author/);
  await type('Title', 'operating');
  await press('Apply');
  await screen.findByText('2 Entries');
  await press('Mark as In Process');
  await screen.findByText('Marked as in process.');
  await press('Complete');
  await screen.findByText('Complete this stock verification?');
  await act(async () => questions.now()[0]?.answer(true));
  await screen.findByText('The stock verification is completed.');
  const counted = library(portal.world).verifications.at(-1);
  expect(counted?.scans.map(({ code, status }) => `${code} ${status}`)).toEqual([
    '10001 Verified',
    '10002 Verified',
    'stray Newly Found',
  ]);
  expect(counted?.completed).toBe(true);
});

test('a count of the stock is renamed, and removed only by the typed word', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LibraryManagement' });
  const { verifications } = library(portal.world);
  await toTab('FacultyStockVerification');
  await press('Annual count 2025');
  await press('Edit', 'menuitem');
  fireEvent.changeText(screen.getByLabelText('Name'), 'Hall');
  await press('Save');
  await screen.findByText('Stock verification updated.');
  await pass(3500);
  await press('Hall');
  await press('Remove', 'menuitem');
  const word = screen.getByPlaceholderText(/^Please type/);
  fireEvent.changeText(word, 'delete permanently');
  await press('Yes');
  await screen.findByText("Please type 'DELETE PERMANENTLY'.");
  expect(verifications).toHaveLength(1);
  fireEvent.changeText(word, 'DELETE PERMANENTLY ');
  await press('Yes');
  await screen.findByText('Stock verification removed.');
  expect(verifications).toEqual([]);
});
