import { percentText, shareOf } from './shares';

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
