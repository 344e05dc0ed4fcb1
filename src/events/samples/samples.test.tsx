import { act, fireEvent } from '@testing-library/react-native';
import { openApp, screen } from '@/testing/openApp';
import { press } from '@/testing/press';

test('the sample pages lead from an event to its ticket', async () => {
  await openApp({ as: 'parent', at: 'ParentEvent' });
  const cards = await screen.findAllByRole('button', { name: /Robotics Seminar/ });
  await act(async () => void fireEvent.press(cards.at(-1) as never));
  await press('Register');
  await press('Proceed to Pay');
  await press('Pay');
  await screen.findByText('Reg ID: SEM20417');
});
