import { commonFunction } from './commonFunction';

test.each([
  [12_345_678, 'One Crore Twenty Three Lakh Forty Five Thousand Six Hundred and Seventy Eight Rupees Only'],
  ['1,234.05', 'One Thousand Two Hundred and Thirty Four Rupees and Five Paisa Only'],
  ['2500.5', 'Two Thousand Five Hundred Rupees and Fifty Paisa Only'],
  ['2500.00', 'Two Thousand Five Hundred Rupees Only'],
  [0, 'Rupees Only'],
  [1_000_000_000, 'overflow'],
  [-5, 'Invalid number'],
])('%s in words', (amount, words) => expect(commonFunction.toWordsConvert(amount)).toBe(words));

test('clock times between the 12-hour and the 24-hour form', () => {
  const { convertTimeTo12HourFormat, convertTimeTo24HourFormat } = commonFunction;
  expect(['', '14:05:00', '00:30', '12:00', '9:5 PM'].map(convertTimeTo12HourFormat)).toEqual([
    '',
    '02:05 pm',
    '12:30 am',
    '12:00 pm',
    '09:05 pm',
  ]);
  expect(['', '12:15 AM', '12:15 PM', '7:05 pm', '08:00'].map(convertTimeTo24HourFormat)).toEqual([
    '',
    '00:15',
    '12:15',
    '19:05',
    '08:00',
  ]);
});

test('working hours, also of work that begins after midnight', () => {
  const { calculateWorkingHours } = commonFunction;
  expect(calculateWorkingHours('09:00 AM', '05:30 PM')).toEqual({ hours: 8, minutes: 30 });
  expect(calculateWorkingHours('12:30 AM', '06:00 AM')).toEqual({ hours: 5, minutes: 30 });
  expect(calculateWorkingHours('09:00 AM', '')).toEqual({ hours: 0, minutes: 0 });
});

test('names in any script survive Base64', () => {
  const name = 'आशा कुलकर्णी';
  expect(commonFunction.decodeToUTF8(commonFunction.encodeToBase64(name))).toBe(name);
});
