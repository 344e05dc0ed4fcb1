import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { goBack } from '@/navigation';
import { openApp, screen, scrollToEnd, sent, setAppState } from '@/testing/openApp';

const list = 'webNotificationGetNotification';
const markRead = 'webNotificationUpdateNotification';
const marks = () => screen.getAllByLabelText(/^(Read|Unread)$/);

test('25 notifications come in three pages, and one that failed is asked for again', async () => {
  const portal = createPortal();
  // The unread count and the first page arrive, the second page doesn't.
  for (const fate of [{ slow: 0 }, { slow: 0 }, 'refuse'] as const) portal.switches.once(list, fate);
  await openApp({ as: 'faculty', at: 'NotificationScreen', portal });
  await screen.findByText(/^Something went wrong while getting notification data/);
  expect(marks().length).toBe(10);

  fireEvent.press(await screen.findByRole('button', { name: 'Retry' }));
  await waitFor(() => expect(marks().length).toBe(25));
  await scrollToEnd();
  const pages = portal.log.filter(({ action, payload }) => action === list && payload.limit === 10);
  expect(pages.map(({ payload }) => payload.offset)).toEqual([0, 10, 10, 20]);
});

test('what the portal writes as HTML reads as words', async () => {
  const portal = createPortal();
  for (const one of portal.world.notifications) one.text = 'Arts &amp; <b>Science</b>: new notice';
  await openApp({ as: 'faculty', at: 'NotificationScreen', portal });
  await screen.findAllByText('Arts & Science: new notice');
});

test('the bell counts again when the application comes back to the front', async () => {
  const portal = await openApp({ as: 'learner' });
  await screen.findByRole('button', { name: /^Notifications, \d+ unread$/ });
  await setAppState('background');
  for (const notification of portal.world.notifications) notification.isRead = true;
  await setAppState('active');
  await screen.findByRole('button', { name: 'Notifications' });
});

test.each(['learner', 'faculty', 'parent'] as const)(
  'a tap of a %s marks a notification read, and the badge counts it once',
  async (as) => {
    const portal = await openApp({ as });
    const unread = portal.world.notifications.filter(
      ({ accountId, isRead }) => accountId === portal.world.accountNamed(as)?.id && !isRead,
    ).length;
    const bell = (count: number) => screen.findByRole('button', { name: `Notifications, ${count} unread` });
    fireEvent.press(await bell(unread));
    await screen.findAllByLabelText('Unread');
    for (const times of [1, 2]) {
      fireEvent.press(marks()[0] as never);
      await waitFor(() => expect(sent(portal, markRead)).toHaveLength(times));
      await waitFor(() => expect(marks()[0]?.props['aria-label']).toBe('Read'));
    }
    await act(async () => goBack());
    await bell(unread - 1);
  },
);
