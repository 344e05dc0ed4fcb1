import { readRupees, rupeesText, toPaise, toRupees } from './money';

test.each([
  [19.99, 1999],
  [1.15, 115],
  ['12.345', 1235],
  [1.005, 101],
  [0.1 + 0.2, 30],
  ['1,25,000.5', 12_500_050],
  ['1,500', 150_000],
  ['12,50', 1250],
  ['.5', 50],
  ['12.', 1200],
  ['-20.25', -2025],
  ['0', 0],
])('%s rupees are %i paise', (rupees, paise) => {
  expect(readRupees(rupees)).toBe(paise);
});

test.each([['', '.', '-', '0:00', 'abc', '1.2.3', null, undefined, {}, Number.NaN]].flat())(
  '%p is no amount',
  (value) => {
    expect(readRupees(value)).toBeUndefined();
    expect(toPaise(value)).toBe(0);
  },
);

test('paise go back to the rupees that they came from', () => {
  for (const paise of [0, 1, 5, 115, 1999, 100_000_001]) {
    expect(toPaise(toRupees(paise))).toBe(paise);
    expect(toPaise(rupeesText(paise))).toBe(paise);
  }
});
