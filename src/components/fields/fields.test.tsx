import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { dateText, getInitials, readDay, removeNonBasicChars, timeText, writeDay } from '@/basics';
import { files, type PickedFile } from '@/platform/files';
import { FilesField, type FilesFieldProps } from '../attachments/FilesField';
import { type AskedAnswer, AskedField } from './AskedField';
import { Choice } from './Choice';
import { Choices } from './Choices';
import { SearchField } from './SearchField';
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

const staff = Array.from({ length: 25 }, (_, at) => ({ label: `Teacher ${at}`, value: at }));

/** Ten more with each page; searches like the portal. */
function Staff({ onChange }: { onChange: (ids: (number | string)[]) => void }) {
  const [search, setSearch] = useState('');
  const [pages, setPages] = useState(1);
  const found = staff.filter(({ label }) => label.includes(search));
  return (
    <Choices<number | string>
      label="Posted By"
      options={found.slice(0, pages * 10)}
      complete={found.length <= pages * 10}
      more={() => setPages(pages + 1)}
      onSearch={setSearch}
      value={['3', 'retired']}
      onChange={onChange}
    />
  );
}

test('several are chosen across searches and pages; ids that are known as texts stay so', () => {
  jest.useFakeTimers();
  const onChange = jest.fn();
  render(<Staff onChange={onChange} />);
  const open = () => fireEvent.press(screen.getByRole('button', { name: 'Posted By, 2 selected' }));
  const press = (name: string, role: 'button' | 'checkbox' = 'checkbox') =>
    fireEvent.press(screen.getAllByRole(role, { name }).at(-1) ?? screen.root);

  open();
  press('Teacher 3');
  fireEvent.changeText(screen.getByLabelText('Search'), 'Teacher 24');
  act(() => jest.advanceTimersByTime(500));
  press('Teacher 24');
  press('2 selected', 'button');
  screen.getByText('1 more, chosen earlier');
  press('Done', 'button');
  expect(onChange).toHaveBeenLastCalledWith(['retired', 24]);
  act(() => jest.advanceTimersByTime(500));

  open();
  press('Select All');
  press('Done', 'button');
  const others = staff.map(({ value }) => value).filter((id) => id !== 3);
  expect(onChange).toHaveBeenLastCalledWith(['3', 'retired', ...others]);
});

test('a search is told once when typing pauses, and follows a change from outside', () => {
  jest.useFakeTimers();
  const onChange = jest.fn();
  const { rerender } = render(<SearchField value="" onChange={onChange} />);
  const input = () => screen.getByLabelText('Search');
  for (const text of ['e', 'ex', 'exam ']) {
    fireEvent.changeText(input(), text);
    act(() => jest.advanceTimersByTime(300));
  }
  expect(onChange).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(300));
  rerender(<SearchField value="exam" onChange={onChange} />);
  act(() => jest.advanceTimersByTime(2000));
  expect(onChange.mock.calls).toEqual([['exam']]);
  expect(input().props.value).toBe('exam ');
  rerender(<SearchField value="" onChange={onChange} />);
  expect(input().props.value).toBe('');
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

function Talks({ onChange }: { onChange: (answer: AskedAnswer) => void }) {
  const [value, setValue] = useState<AskedAnswer>();
  const options = ['Robots', 'Rockets', 'Roses'].map((talk) => ({ value: talk, label: talk }));
  return (
    <AskedField
      asked={{ id: '7', kind: 'several', label: 'Talks', options }}
      value={value}
      onChange={(answer) => {
        setValue(answer);
        onChange(answer);
      }}
    />
  );
}

test('answers what was ticked in the order of ticking', () => {
  const onChange = jest.fn();
  render(<Talks onChange={onChange} />);
  for (const talk of ['Roses', 'Robots', 'Roses', 'Roses'])
    fireEvent.press(screen.getByRole('checkbox', { name: talk }));
  expect(onChange.mock.calls).toEqual([
    [['Roses']],
    [['Roses', 'Robots']],
    [['Robots']],
    [['Robots', 'Roses']],
  ]);
});

function Papers(props: Partial<FilesFieldProps>) {
  const [value, setValue] = useState<FilesFieldProps['value']>([]);
  return <FilesField label="Papers" value={value} onChange={setValue} {...props} />;
}

test.each([
  ['one file takes the latest', { single: true }, 'second.pdf'],
  ['at most one file keeps the first', { rules: { most: 1, largest: 1000 } }, 'first.pdf'],
])('chosen again while the phone still copies, a field for %s', async (_, rules, kept) => {
  const copied: ((picked: PickedFile[]) => void)[] = [];
  const copy = () => new Promise<PickedFile[]>((done) => copied.push(done));
  jest.spyOn(files, 'pickDocument').mockImplementationOnce(copy).mockImplementationOnce(copy);
  render(<Papers {...rules} />);
  const add = screen.getByRole('button', { name: 'Add Attachment' });
  fireEvent.press(add);
  fireEvent.press(add);
  const names = ['first.pdf', 'second.pdf'];
  for (const [at, name] of names.entries())
    await act(async () => copied[at]?.([{ uri: `file:///${name}`, name, type: 'application/pdf', size: 1 }]));
  expect(names.filter((name) => screen.queryByText(name))).toEqual([kept]);
});
