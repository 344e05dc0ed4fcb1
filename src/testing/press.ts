import { act, fireEvent, screen } from '@testing-library/react-native';
import { DateField } from '@/components';

type Role = 'button' | 'radio' | 'checkbox' | 'option' | 'menuitem' | 'tab' | 'switch';

/** Waits for something to press, presses it and lets the application act on it. */
export async function press(name: string | RegExp, role: Role = 'button') {
  const target = await screen.findByRole(role, { name, disabled: false });
  await act(async () => void fireEvent.press(target));
}

/** Picks a day ("YYYY-MM-DD") in a field; tests have no calendar. */
export const pickDay = (label: string, day: string) =>
  act(() =>
    screen
      .UNSAFE_getAllByType(DateField)
      .find(({ props }) => props.label === label)
      ?.props.onChange(day),
  );

/** Lets time go by. */
export const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/** What a screen reader calls it: its label, or all the words in it. */
export function nameOf({ props, children }: typeof screen.UNSAFE_root): string {
  if (props['aria-hidden']) return '';
  const label = props.accessibilityLabel ?? props['aria-label'];
  if (label) return label;
  return children
    .map((child: typeof screen.UNSAFE_root | string) => (typeof child === 'string' ? child : nameOf(child)))
    .filter(Boolean)
    .join(' ');
}
