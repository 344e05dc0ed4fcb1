import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { dateText, getInitials, readDay, removeNonBasicChars, timeText, writeDay } from '@/basics';
import { Choice } from './Choice';
import { TextField } from './TextField';

test('a field says what is wrong and hides a password until asked', () => {
  render(<TextField label="Password" password value="secret" error="Too short" />);
  screen.getByText('Too short');
  const input = screen.getByLabelText('Password');
  expect(input.props.secureTextEntry).toBe(true);
  fireEvent.press(screen.getByRole('button', { name: 'Show password' }));
  expect(screen.getByLabelText('Password').props.secureTextEntry).toBe(false);
});

function Semesters({ onChange }: { onChange: (value: number) => void }) {
  const [value, setValue] = useState(0);
  const options = Array.from({ length: 12 }, (_, at) => ({ label: `Semester ${at}`, value: at }));
  return (
    <Choice
      label="Semester"
      options={options}
      value={value}
      onChange={(next) => {
        setValue(next);
        onChange(next);
      }}
    />
  );
}

test('picks one of a long list by searching it', () => {
  const onChange = jest.fn();
  render(<Semesters onChange={onChange} />);
  fireEvent.press(screen.getByRole('button', { name: 'Semester, Semester 0' }));
  fireEvent.changeText(screen.getByLabelText('Search'), ' semester 11');
  expect(screen.queryByRole('option', { name: 'Semester 1' })).toBeNull();
  fireEvent.press(screen.getByRole('option', { name: 'Semester 11' }));
  expect(onChange).toHaveBeenCalledWith(11);
  screen.getByRole('button', { name: 'Semester, Semester 11' });
});

test('dates are read as local days and shown in words', () => {
  expect(writeDay(readDay('2027-03-01') as Date)).toBe('2027-03-01');
  expect([dateText('2027-01-15'), dateText(''), timeText('00:05'), timeText('13:30')]).toEqual([
    '15 Jan 2027',
    undefined,
    '12:05 AM',
    '1:30 PM',
  ]);
});

test('names and remarks keep every language', () => {
  expect(['Asha Kulkarni', ' ravi ', 'आशा पाटील', '', null].map(getInitials)).toEqual([
    'AK',
    'R',
    'आप',
    '',
    '',
  ]);
  expect(removeNonBasicChars('घर जाना है 🙂, OK? ✅')).toBe('घर जाना है , OK? ');
});
