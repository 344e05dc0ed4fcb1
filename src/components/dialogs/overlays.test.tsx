/*
 * Checks how overlays, sheets and questions open, close and stack. Timers are faked, so a test
 * moves through slides and delays with `wait`. Closing is tried along its separate ways:
 * `pressBack`, the modal's own request, and a press on the mask.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { Modal, Text } from 'react-native';
import { confirm, questions } from '@/basics';
import { pressBack } from '@/platform/backButton';
import { device } from '@/platform/device';
import { DraggableBottomSheet, type DraggableBottomSheetHandle } from './DraggableBottomSheet';
import { Overlay } from './Overlay';
import { Questions } from './Questions';
import { Sheet } from './Sheet';

beforeEach(() => jest.useFakeTimers());
// Also puts back `device.isAndroid`, which one test replaces.
afterEach(() => jest.restoreAllMocks());
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
/**
 * The mask is `aria-hidden`, so queries pass over it unless told to include hidden elements.
 */
const pressMask = () => fireEvent.press(screen.getByTestId('mask', { includeHiddenElements: true }));

test('the back button closes an overlay, or stops at one that can not be closed', () => {
  const onClose = jest.fn();
  const leave = jest.fn(() => true);
  const { rerender } = render(<Overlay open onClose={onClose} />);
  // `leave` stands for what happens when no overlay takes the press, so it must stay uncalled as
  // long as one is open.
  act(() => void pressBack(leave));
  expect(onClose).toHaveBeenCalledTimes(1);
  rerender(<Overlay open />);
  // Without `onClose` the overlay still handles the press, so the screen behind isn't left.
  act(() => void pressBack(leave));
  expect(leave).not.toHaveBeenCalled();
  rerender(<Overlay open={false} />);
  act(() => void pressBack(leave));
  expect(leave).toHaveBeenCalledTimes(1);
});

test('a dialog that opens late waits until its screen is in view again', () => {
  let inView = false;
  let tell = () => {};
  // Ignores the event's name and keeps the listener registered last, for `show` to call by hand.
  const addListener = (_: string, listener: () => void) => {
    tell = listener;
    return () => {};
  };
  render(
    <NavigationContext value={{ isFocused: () => inView, addListener } as never}>
      <Overlay open>
        <Text>Late</Text>
      </Overlay>
    </NavigationContext>,
  );
  const show = (now: boolean) =>
    act(() => {
      // Changed before `tell`, so that a listener asking `isFocused` gets the new value.
      inView = now;
      tell();
    });
  expect(screen.queryByText('Late')).toBeNull();
  show(true);
  screen.getByText('Late');
  // Being in view matters only for starting to stand; after that the dialog stays for as long as
  // `open` holds.
  show(false);
  screen.getByText('Late');
});

test('a sheet opened by its reference closes by the back button, and by the mask only when told to', () => {
  // There it slides away; in a browser it goes at once.
  jest.replaceProperty(device, 'isAndroid', true);
  const sheet = createRef<DraggableBottomSheetHandle>();
  const onClose = jest.fn();
  const draw = (closeOnPressMask?: boolean) => (
    <DraggableBottomSheet ref={sheet} onClose={onClose} closeOnPressMask={closeOnPressMask}>
      <Text>Filters</Text>
    </DraggableBottomSheet>
  );
  const { rerender } = render(draw());
  expect(screen.queryByText('Filters')).toBeNull();

  act(() => sheet.current?.openBottomSheet());
  wait(300);
  pressMask();
  // Longer than the 300 ms slide, so a sheet that the mask had wrongly closed would be gone by
  // now.
  wait(400);
  screen.getByText('Filters');

  act(() => screen.UNSAFE_getByType(Modal).props.onRequestClose());
  // Closing has only begun: `onClose` is reported after the sheet has slid away, within the next
  // wait.
  expect(onClose).not.toHaveBeenCalled();
  wait(400);
  expect(screen.queryByText('Filters')).toBeNull();
  expect(onClose).toHaveBeenCalledTimes(1);

  rerender(draw(true));
  act(() => sheet.current?.openBottomSheet());
  wait(300);
  pressMask();
  wait(400);
  expect(onClose).toHaveBeenCalledTimes(2);
});

test('a sheet mounted open shows a spinner first, one opened later its content at once', () => {
  const content = () => <Text>Content</Text>;
  const { rerender } = render(<Sheet open WrapperComponent={content} />);
  expect(screen.queryByText('Content')).toBeNull();
  wait(300);
  screen.getByText('Content');
  // No time passes between closing and opening again, so the content can only be there because the
  // sheet remembers that it was ready.
  rerender(<Sheet open={false} WrapperComponent={content} />);
  rerender(<Sheet open WrapperComponent={content} />);
  screen.getByText('Content');
});

test('questions are asked one after another, above an open dialog too', async () => {
  render(
    <>
      <Questions />
      <Overlay open>
        <Text>Dialog</Text>
      </Overlay>
    </>,
  );
  let answers: boolean[] = [];
  act(() => {
    Promise.all([confirm({ message: 'Sign out?', yes: 'Sign Out' }), confirm({ message: 'Sure?' })]).then(
      (given) => {
        answers = given;
      },
    );
  });
  // Both `Questions` are mounted, at the root and in the overlay. `getByRole` fails on two
  // matches, so this also proves that only one draws.
  fireEvent.press(screen.getByRole('button', { name: 'Sign Out' }));
  // This button belongs to the second question, which moved up once the first was answered.
  fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  await waitFor(() => expect(answers).toEqual([true, false]));
  screen.getByText('Dialog');
});

test('whoever presses twice is asked once', async () => {
  // The repeated question isn't queued: its promise gives false, so only one caller goes ahead.
  const twice = [confirm({ message: 'Leave?' }), confirm({ message: 'Leave?' })];
  expect(questions.now()).toHaveLength(1);
  questions.now()[0]?.answer(true);
  expect(await Promise.all(twice)).toEqual([true, false]);
});
