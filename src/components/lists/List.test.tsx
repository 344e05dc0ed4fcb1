import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from '../text/Text';
import { List, type ListProps } from './List';

const retry = jest.fn();
const draw = (props: Partial<ListProps<string>>) =>
  render(
    <List
      rows={[]}
      keyOf={(row) => row}
      renderRow={(row) => <Text>{row}</Text>}
      emptyText="No notices found"
      retry={retry}
      {...props}
    />,
  );

test('says that it is empty only once it knows', () => {
  draw({ loading: true });
  expect(screen.queryByText('No notices found')).toBeNull();
  draw({});
  screen.getByText('No notices found');
});

test('a failed answer can be asked for again', () => {
  draw({ failed: true });
  expect(screen.queryByText('No notices found')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  expect(retry).toHaveBeenCalledTimes(1);
});

test('a refused list reads as empty, and can be asked for again', () => {
  draw({ failed: true, refused: true });
  screen.getByText('No notices found');
  screen.getByRole('button', { name: 'Refresh' });
});

test('a failed next page keeps the rows and offers to try again', () => {
  draw({ rows: ['One'], failed: true, endText: 'That is all' });
  screen.getByText('One');
  expect(screen.queryByText('That is all')).toBeNull();
  screen.getByRole('button', { name: 'Retry' });
});

test('a row that can’t be drawn leaves the others on the list, and comes back with the next answer', () => {
  jest.spyOn(console, 'error').mockReturnValue();
  const renderRow = (row: string) => <Text>{row === 'Two' ? ({} as string) : row}</Text>;
  draw({ rows: ['One', 'Two', 'Three'], renderRow });
  for (const text of ['One', "This record can't be shown.", 'Three']) screen.getByText(text);
  screen.rerender(<List rows={['One', 'Deux']} keyOf={String} renderRow={renderRow} />);
  screen.getByText('Deux');
});
