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

test.each([
  [0, [0, 1]],
  [3, [0, 1, 2, 3]],
  [34, [0, 10, 20, 30]],
  [120, [0, 50, 100]],
  [2100, [0, 1000, 2000]],
])('an axis up to %p has the numbers %p', (top, ticks) => {
  expect(ticksOf(top)).toEqual(ticks);
});
