import { render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet, View } from 'react-native';
import { Row } from './Row';

test.each([
  ['beside its label on a small phone', 320, 1, 'row'],
  ['below it with large letters', 320, 1.3, undefined],
  ['below it with the largest letters on a usual phone', 390, 2, undefined],
])('a value stands %s', (_, width, fontScale, direction) => {
  Dimensions.set({ window: { width, fontScale, height: 700, scale: 2 } });
  render(<Row label="Fee Head Name" value="Electronics and Telecommunication" />);
  const row = screen.UNSAFE_getAllByType(View)[0];
  expect(StyleSheet.flatten(row?.props.style).flexDirection).toBe(direction);
});
