import { act, render, screen } from '@testing-library/react-native';
import { getCurrentServerTime } from '@/api';
import { Countdown } from './Countdown';
import { Text } from './Text';

test.each([
  [7390, true, '02:03:10', 'green'],
  [7390, undefined, '02:03:10', 'green'],
  [299, true, '00:04:59', 'amber'],
  [59, undefined, '00:59', 'red'],
])('%d seconds are left, hours: %s', (seconds, hours, text, tone) => {
  jest.useFakeTimers();
  const onOver = jest.fn();
  const to = new Date(getCurrentServerTime().getTime() + seconds * 1000);
  render(<Countdown {...{ to, hours, onOver }} tone="green" endText="Over" />);
  expect(screen.getByText(text)).toBeTruthy();
  expect(screen.UNSAFE_getByType(Text).props.tone).toBe(tone);
  act(() => jest.advanceTimersByTime((seconds - 1) * 1000));
  expect(onOver.mock.calls).toEqual([[false]]);
  act(() => jest.advanceTimersByTime(2000));
  screen.getByText('Over');
  expect(onOver).toHaveBeenLastCalledWith(true);
});
