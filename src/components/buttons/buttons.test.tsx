import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { Chips } from '../lists/Chips';
import { CardView } from '../page/Card';
import { ButtonComponent, type ButtonComponentProps } from './ButtonComponent';
import { CustomOptionsMenu } from './OptionsMenus';

const cases: [string, ButtonComponentProps, { presses: number; opacity?: number; caption: boolean }][] = [
  ['as it is', {}, { presses: 1, caption: true }],
  ['disabled', { disabled: true }, { presses: 0, opacity: 0.5, caption: true }],
  ['loading', { loading: true }, { presses: 0, caption: false }],
  ['loading and disabled', { loading: true, disabled: true }, { presses: 0, caption: false }],
];

test.each(cases)('a button %s', (_, props, expected) => {
  const onPress = jest.fn();
  render(<ButtonComponent label="Apply" borderRadius={0} onPress={onPress} {...props} />);
  const button = screen.getByRole('button', { name: 'Apply' });
  fireEvent.press(button);
  expect(onPress).toHaveBeenCalledTimes(expected.presses);
  const style = StyleSheet.flatten(button.props.style);
  expect(style).toMatchObject({ borderRadius: 12, borderWidth: 1 });
  expect(style.opacity).toBe(expected.opacity);
  expect(!!screen.queryByText('Apply')).toBe(expected.caption);
});

test('a card without an action is no button; a chip takes its default caption', () => {
  render(
    <>
      <CardView disabled={false}>
        <Text>Card</Text>
      </CardView>
      <Chips title="" defaultValue="All" isSelected backgroundColor="#fff" />
    </>,
  );
  expect(screen.getAllByRole('button')).toHaveLength(1);
  expect(StyleSheet.flatten(screen.getByText('All').props.style).color).toBe('#FFF');
});

test('an option runs the action at its place, and one without an action does nothing', () => {
  const actions = [jest.fn(), null, jest.fn()];
  render(<CustomOptionsMenu options={['Update', 'Read', 'Delete', 'Cancel']} actions={actions} />);
  for (const option of ['Cancel', 'Read', 'Delete']) {
    fireEvent.press(screen.getByRole('button', { name: 'More' }));
    fireEvent.press(screen.getByRole('menuitem', { name: option }));
  }
  expect(actions.map((action) => action?.mock.calls.length)).toEqual([0, undefined, 1]);
});
