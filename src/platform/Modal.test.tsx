/*
 * Checks with fake timers that the modal is mounted afresh at each refusal, counting the mounts of
 * its content.
 */
import { act, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Modal as NativeModal } from 'react-native';
import { Modal } from './Modal.ios';

const drawn = jest.fn();

function Content() {
  useEffect(() => void drawn(), []);
  return null;
}

const modal = (visible: boolean) => (
  <Modal visible={visible}>
    <Content />
  </Modal>
);

test('an iPhone is asked for a modal again until it stands', () => {
  jest.useFakeTimers();
  const pass = () => act(() => jest.advanceTimersByTime(500));
  const { rerender } = render(modal(true));
  pass();
  pass();
  // One mount at first and one for each 500 ms passed: 1 + 2 = 3.
  expect(drawn).toHaveBeenCalledTimes(3);
  act(() => screen.UNSAFE_getByType(NativeModal).props.onShow());
  pass();
  expect(drawn).toHaveBeenCalledTimes(3);

  rerender(modal(false));
  rerender(modal(true));
  pass();
  // Opening again mounts the fourth at once, and the next 500 ms bring the fifth.
  expect(drawn).toHaveBeenCalledTimes(5);
});
