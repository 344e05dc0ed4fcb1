import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { DateField, TimeField } from '@/components';

type Role = 'button' | 'radio' | 'checkbox' | 'option' | 'menuitem' | 'tab' | 'switch';

/** Waits for something to press, presses it and lets the application act on it. */
export async function press(name: string | RegExp, role: Role = 'button') {
  const target = await screen.findByRole(role, { name, disabled: false });
  await act(async () => void fireEvent.press(target));
}

/** The same where several are called so; the last lies on top of the others. */
export async function pressOneOf(name: string | RegExp, at = -1) {
  const target = (await screen.findAllByRole('button', { name, disabled: false })).at(at);
  if (!target) throw new Error(`there is no ${name} at ${at}`);
  await act(async () => void fireEvent.press(target));
}

/** Picks an option in the sheet that a field opens. */
export async function choose(field: string | RegExp, option: string | RegExp) {
  await press(field);
  await press(option, 'option');
}

export async function type(label: string, text: string, at = 0) {
  const field = (await screen.findAllByLabelText(label)).at(at);
  await act(async () => void fireEvent.changeText(field as never, text));
}

const pickIn =
  (kind: typeof DateField | typeof TimeField) =>
  async (label: string, value: string): Promise<void> => {
    const field = await waitFor(() => {
      const found = screen.UNSAFE_getAllByType(kind as typeof DateField);
      return found.find(({ props }) => props.label === label) ?? Promise.reject(new Error(`no ${label}`));
    });
    act(() => field.props.onChange(value));
  };

/** Picks a day ("YYYY-MM-DD") in a field; tests have no calendar. */
export const pickDay = pickIn(DateField);
/** The same for a time ("HH:mm"). */
export const pickTime = pickIn(TimeField);

/** Waits until it is said; a notice may have to wait for those before it. */
export const said = (text: string | RegExp) => screen.findByText(text, {}, { timeout: 40_000 });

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
