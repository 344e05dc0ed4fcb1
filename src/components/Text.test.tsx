/*
 * Checks that a `Text` draws its words on the screen.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from './Text';

test('trial', () => {
  render(<Text kind="title">Hi</Text>);
  screen.getByText('Hi');
});
