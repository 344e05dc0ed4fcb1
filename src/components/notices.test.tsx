import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Notices } from './NoticeHost';
import { clearNotices, show, showToastMessage, snackbar, toast } from './notices';
import { Overlay } from './Overlay';

beforeEach(() => jest.useFakeTimers());
afterEach(() => act(() => clearNotices()));

const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test('shows notices one after another, each its own time, equal ones once', () => {
  render(<Notices />);
  act(() => {
    show(toast('First', 1000));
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
  act(() => show(toast('First')));
  screen.getByText('First');
});

test('keeps a notice that comes before the application is drawn', () => {
  show(toast('Early', 500));
  wait(2000);
  render(<Notices />);
  screen.getByText('Early');
});

test('draws a notice above an open dialog, once', () => {
  render(
    <>
      <Notices />
      <Overlay open>
        <Text>Dialog</Text>
      </Overlay>
    </>,
  );
  act(() => showToastMessage('fail', 'Failed', 'Not approved'));
  expect(screen.getAllByText('Not approved')).toHaveLength(1);
});
