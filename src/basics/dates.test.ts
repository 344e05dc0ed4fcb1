import { atInstitute, dateText, formatDate, momentText, readDay, readMoment, timeText } from './dates';

test.each([
  ['2027-01-31 14:05:30', '2027-01-31 14:05:30'],
  ['2027-01-31 02:05 PM', '2027-01-31 14:05:00'],
  ['31-01-2027 12:05 am', '2027-01-31 00:05:00'],
  ['31/1/2027', '2027-01-31 00:00:00'],
  ['31 Jan, 2027 12:30 pm', '2027-01-31 12:30:00'],
  ['31st January 2027', '2027-01-31 00:00:00'],
  ['Sun, Jan 31, 2027 9:05 AM', '2027-01-31 09:05:00'],
  ['0000-00-00 00:00:00', ''],
  ['NA', ''],
  [null, ''],
])('the portal writes %s', (text, moment) =>
  expect(formatDate(readMoment(text), 'YYYY-MM-DD HH:mm:ss')).toBe(moment),
);

test('a moment with its zone is that moment, its day alone is the day as written', () => {
  expect(readMoment('2027-03-05T00:00:00.000Z')?.toISOString()).toBe('2027-03-05T00:00:00.000Z');
  expect(formatDate(readDay('2027-03-05T00:00:00.000Z'), 'D')).toBe('5');
});

test('the institute has its own day and time, wherever the phone is', () =>
  expect(formatDate(atInstitute(new Date('2027-01-14T20:05:00Z')), 'YYYY-MM-DD HH:mm')).toBe(
    '2027-01-15 01:35',
  ));

test('times stand alone, and plain words stay in a form', () => {
  expect(formatDate('05:30 pm', 'HH:mm')).toBe('17:30');
  expect(formatDate('2027-01-02 00:07', 'dddd, Do MMMM [at] h:mm a')).toBe(
    'Saturday, 2nd January at 12:07 am',
  );
});

test('a moment is shown as far as it is known', () => {
  const written = ['2026-12-26 11:20:00', '2026-12-26', 'Yesterday', '', '0000-00-00 00:00:00'];
  expect(written.map(momentText)).toEqual(['26 Dec 2026, 11:20 AM', '26 Dec 2026', 'Yesterday', '', '']);
});

test.each(['0000-00-00', '0000-00-00 00:00:00', 101, 0, [], {}, true, undefined, new Date(Number.NaN)])(
  '%s is no date',
  (value) =>
    expect([dateText(value), timeText(value), readDay(value)]).toEqual([undefined, undefined, undefined]),
);
