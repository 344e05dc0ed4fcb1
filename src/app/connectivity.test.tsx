import { act, fireEvent, renderHook } from '@testing-library/react-native';
import { goBack, useStaysInView } from '@/navigation';
import { links } from '@/platform/links';
import { network } from '@/platform/network';
import { openApp, screen } from '@/testing/openApp';

const setConnected = (connected: boolean) => act(async () => network.set({ connected, kind: 'wifi' }));
const offline = 'No Internet Connection';

test('a half-typed form outlives the loss of the connection, every time', async () => {
  await openApp();
  fireEvent.press(await screen.findByRole('button', { name: 'Skip' }, { timeout: 5000 }));
  const field = () => screen.findByLabelText('User Name/Email Id');
  fireEvent.changeText(await field(), 'ash');
  for (const _ of ['once', 'twice']) {
    await setConnected(false);
    await screen.findByText(offline);
    expect(screen.queryByRole('button', { name: 'Login' })).toBeNull();
    await setConnected(true);
    expect((await field()).props.value).toBe('ash');
  }
});

test('only the offline screen goes when the connection returns, not what was opened above it', async () => {
  await openApp({ as: 'learner' });
  await setConnected(false);
  await screen.findByText(offline);
  await act(async () => links.standIn.receive('orvastineapp://event/12/345'));
  await setConnected(true);
  await screen.findByText('Event Details');
  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await screen.findByText('Hi Asha !');
});

test('a screen that closes itself below the offline page is gone when the connection returns', async () => {
  await openApp({ as: 'learner', at: 'StudentSettings' });
  await setConnected(false);
  await screen.findByText(offline);
  await act(async () => void goBack());
  await screen.findByText(offline);
  await setConnected(true);
  await screen.findByText('Hi Asha !');
});

test('what must stay in view is not covered, for as long as it must', async () => {
  await openApp({ as: 'learner' });
  const { findByText, findByRole, getByText } = screen;
  await findByText('Hi Asha !');
  const exam = renderHook(({ running }: { running: boolean }) => useStaysInView(running), {
    initialProps: { running: true },
  });
  await setConnected(false);
  await findByText(offline);
  getByText('Hi Asha !');
  exam.rerender({ running: false });
  await findByRole('button', { name: 'Retry' });
  exam.rerender({ running: true });
  await findByText('Hi Asha !');
  await setConnected(true);
});
