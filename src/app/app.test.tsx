import { openApp, screen } from '@/testing/openApp';

test('learner home', async () => {
  await openApp({ as: 'learner' });
  expect(await screen.findByText('Hi Asha !')).toBeTruthy();
});
