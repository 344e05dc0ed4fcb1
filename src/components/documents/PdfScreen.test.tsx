import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { files } from '@/platform/files';
import { PdfView } from '@/platform/PdfView';
import { PdfScreen } from './PdfScreen';

const plain = '%PDF-1.7 trailer << /Size 5 >>';
const locked = 'This PDF is password protected and cannot be opened.';
const failed = 'Failed to load PDF. The file might be corrupted or inaccessible.';

const portal = createPortal();
const onPortal = (name: string, type: string, content: string) =>
  portal.world.url(portal.world.keepFile({ name, type, bytes: new TextEncoder().encode(content) }));
const onDevice = (content: string) => files.standIn.make('a.pdf', 'application/pdf', content).uri;

const toCache = jest.spyOn(files, 'toCache');
/**
 * A copy that failed left no file to look for, so rejected calls are dropped.
 */
const copies = async () =>
  (await Promise.allSettled(toCache.mock.results.map(({ value }) => value))).flatMap((copy) =>
    copy.status === 'fulfilled' ? [copy.value.uri] : [],
  );

beforeEach(() => {
  // Left real so that promise and stream work can finish while the clock stands still.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  // The spy is made once for all tests, so its earlier calls must be cleared.
  toCache.mockClear();
  jest.spyOn(globalThis, 'fetch').mockImplementation((...asked) => portal.fetch(new Request(...asked)));
});

// The last column is the message expected; undefined means that the document opens.
test.each([
  ['a document on the portal', () => onPortal('a.pdf', 'application/pdf', plain), undefined],
  ['a path without "file://"', () => onDevice(plain).replace('file://', ''), undefined],
  ['a protected document', () => onDevice(`${plain} /Encrypt 5 0 R`), locked],
  ['an address that is gone', () => portal.world.url('files/none.pdf'), failed],
  ['a sign-in page in its place', () => onPortal('a.html', 'text/html', '<p>Sign in</p>'), failed],
  ['a missing file', () => 'file:///none.pdf', failed],
])('%s', async (_, source, message) => {
  const { unmount } = render(<PdfScreen pdfUrl={source()} />);
  screen.getByText('Preparing PDF...');
  // Covers the 300 ms that `judge` waits after a good check before it gives out the copy.
  await act(() => jest.advanceTimersByTimeAsync(400));
  expect(screen.queryByRole('alert')?.props.children).toBe(message);
  expect(screen.UNSAFE_queryAllByType(PdfView)).toHaveLength(message ? 0 : 1);

  unmount();
  // Moves no time, but lets the promises that remove the copy finish.
  await act(() => jest.advanceTimersByTimeAsync(0));
  for (const uri of await copies()) await expect(files.readBase64(uri)).rejects.toThrow();
});

test('a document that was out of reach is opened again', async () => {
  // Fails only the first call; Retry mounts the document anew under another key, and the real
  // `toCache` runs.
  toCache.mockRejectedValueOnce(new TypeError('No connection'));
  render(<PdfScreen pdfUrl={onDevice(plain)} />);
  await act(() => jest.advanceTimersByTimeAsync(400));
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  await act(() => jest.advanceTimersByTimeAsync(400));
  expect(screen.UNSAFE_queryAllByType(PdfView)).toHaveLength(1);
});

test('two documents opened together have copies of their own; a phone finds the password on opening', async () => {
  render(
    <>
      <PdfScreen pdfUrl={onDevice(plain)} />
      <PdfScreen pdfUrl={onDevice(plain)} />
    </>,
  );
  await act(() => jest.advanceTimersByTimeAsync(400));
  // The faked clock gives both the same time, so the second name is stamped one millisecond later.
  expect(new Set(toCache.mock.calls.map(([, name]) => name)).size).toBe(2);
  const [first] = screen.UNSAFE_getAllByType(PdfView);
  act(() => first?.props.onError('protected'));
  // Finds exactly one message, so the other document is untouched.
  screen.getByText(locked);
});
