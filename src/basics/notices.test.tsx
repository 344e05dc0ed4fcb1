import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, StyleSheet, Text } from 'react-native';
import { Notices, Overlay } from '@/components';
import { clearNotices, show, showToastMessage, snackbar, toast } from './notices';

beforeEach(() => jest.useFakeTimers());
afterEach(() => act(() => clearNotices()));

const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test('shows notices one after another, each its own time, equal ones once', () => {
  const first = toast('First', 1000);
  render(<Notices />);
  act(() => {
    show(first);
    show(toast('First', 1000));
    show(snackbar('Second', 'long'));
  });
  screen.getByText('First');
  expect(screen.queryByText('Second')).toBeNull();
  wait(1000);
  screen.getByText('Second');
  wait(3499);
  screen.getByText('Second');
  wait(1);
  expect(screen.queryByText('Second')).toBeNull();
  act(() => show(first));
  screen.getByText('First');
  wait(1000);
  expect(screen.queryByText('First')).toBeNull();
});

test('what is said again while it is in view is shown anew', () => {
  const spoken = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockClear();
  render(<Notices />);
  act(() => show(toast('Saved', 1000)));
  wait(900);
  act(() => show(toast('Saved', 1000)));
  wait(900);
  screen.getByText('Saved');
  expect(spoken).toHaveBeenCalledTimes(2);
  wait(100);
  expect(screen.queryByText('Saved')).toBeNull();
});

test('a notice that has been read gives way to the next one at once', () => {
  render(<Notices />);
  act(() => show(snackbar('Long', 'long')));
  wait(1400);
  act(() => show(toast('Answer')));
  screen.getByText('Long');
  wait(100);
  screen.getByText('Answer');
});

test('a long sentence stays as long as it takes to read, and one to be closed until then or the next one', () => {
  render(<Notices />);
  const long = 'Please choose the department before you choose the semester, the subject and the lecture.';
  act(() => show(toast(long)));
  wait(5000);
  screen.getByText(long);
  wait(1000);
  expect(screen.queryByText(long)).toBeNull();

  const posted = { kind: 'snackbar', text: 'Posted', close: { word: 'CLOSE' } } as const;
  act(() => show(posted));
  wait(60_000);
  fireEvent.press(screen.getByRole('button', { name: 'CLOSE' }));
  expect(screen.queryByText('Posted')).toBeNull();
  act(() => show(posted));
  wait(2000);
  act(() => show(toast('Next')));
  expect(screen.queryByText('Posted')).toBeNull();
  screen.getByText('Next');
});

test('keeps a notice that comes before the application is drawn', () => {
  show(toast('Early', 500));
  wait(2000);
  render(<Notices />);
  screen.getByText('Early');
});

test('draws a notice above an open dialog, once, and no longer than without it', () => {
  const withDialog = (open: boolean) => (
    <>
      <Notices />
      <Overlay open={open}>
        <Text>Dialog</Text>
      </Overlay>
    </>
  );
  render(withDialog(true));
  act(() => showToastMessage('fail', 'Failed', 'Not approved'));
  expect(screen.getAllByText('Not approved')).toHaveLength(1);
  wait(3000);
  screen.rerender(withDialog(false));
  screen.getByText('Not approved');
  wait(500);
  expect(screen.queryByText('Not approved')).toBeNull();
});

test('a message at the foot of the page moves up, off the buttons of a dialog that opens', () => {
  const isAtTop = () => {
    let element = screen.getByText('Saved');
    while (element.parent && element.props.role !== 'status') element = element.parent;
    return 'top' in StyleSheet.flatten(element.props.style);
  };
  const withDialog = (open: boolean) => (
    <>
      <Notices />
      <Overlay open={open} />
    </>
  );
  render(withDialog(false));
  act(() => show(toast('Saved')));
  expect(isAtTop()).toBe(false);
  screen.rerender(withDialog(true));
  expect(isAtTop()).toBe(true);
});
