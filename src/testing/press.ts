import { act, fireEvent, screen } from '@testing-library/react-native';

type Role = 'button' | 'radio' | 'checkbox' | 'option' | 'menuitem' | 'tab' | 'switch';

/** Waits for something to press, presses it and lets the application act on it. */
export async function press(name: string | RegExp, role: Role = 'button') {
  const target = await screen.findByRole(role, { name });
  await act(async () => void fireEvent.press(target));
}

/** Lets time go by. */
export const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
