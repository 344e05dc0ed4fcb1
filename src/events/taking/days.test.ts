import { daysUntil, periodsAround } from './days';

const at = (text: string) => new Date(text);

test.each([
  ['2027-03-05', '2027-03-05T23:30', 0],
  ['2027-03-06', '2027-03-05T23:30', 1],
  ['2027-03-04', '2027-03-05T00:10', -1],
  ['Monday 1st Mar,2027', '2027-03-05T09:00', -4],
  ['', '2027-03-05T09:00', undefined],
])('"%s" seen at %s is %p days away', (day, now, days) => expect(daysUntil(day, at(now))).toBe(days));

const week = (from: string, to: string) => ({ label: 'This week', from, to });
const month = (from: string, to: string) => ({ label: 'This month', from, to });

test.each([
  ['a Sunday', '2027-03-07', false, [week('2027-03-01', '2027-03-07'), month('2027-03-01', '2027-03-31')]],
  [
    'over, on a Friday',
    '2027-03-05',
    true,
    [week('2027-03-01', '2027-03-04'), month('2027-03-01', '2027-03-04')],
  ],
  ['over, on a Monday', '2027-03-15', true, [month('2027-03-01', '2027-03-14')]],
  ['over, on a first', '2027-04-01', true, [week('2027-03-29', '2027-03-31')]],
])('the usual periods: %s', (_, day, over, periods) =>
  expect(periodsAround(at(`${day}T10:00`), over)).toEqual(periods),
);
