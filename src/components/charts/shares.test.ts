/*
 * Tables of cases fix how shares are worked out and worded, and which numbers an axis gets.
 */
import { percentText, shareOf } from './shares';
import { ticksOf } from './ticks';

test.each([
  ['35', 70, '50%'],
  [1, 900, '< 1%'],
  [0, 900, '0%'],
  [5, 0, '0%'],
  [5, undefined, '0%'],
  [12, 10, '120%'],
])('%p of %p is %s', (value, whole, text) => {
  expect(percentText(shareOf(value, whole))).toBe(text);
});

// From -12 to 27 a quarter of the span is 9.75, so the step becomes 10.
test.each([
  [0, 0, [0, 1]],
  [0, 3, [0, 1, 2, 3]],
  [0, 34, [0, 10, 20, 30]],
  [0, 120, [0, 50, 100]],
  [0, 2100, [0, 1000, 2000]],
  [-12, 27, [-10, 0, 10, 20]],
])('an axis from %p to %p has the numbers %p', (bottom, top, ticks) => {
  expect(ticksOf(top, bottom)).toEqual(ticks);
});
