import { act, renderHook, waitFor } from '@testing-library/react-native';
import { freshDevice, signInAs } from '@/testing/openApp';
import { type Account, accountOf, drafts, kept, store, useKept } from '.';

const signedIn = () => accountOf(store.now()) as Account;

test('what is kept outlives a sign-out, and no other account finds it', async () => {
  await freshDevice({ as: 'learner' });
  const learner = signedIn();
  await kept.write(learner, 'exam.7', { answers: ['b'] });
  await store.clear();
  await signInAs('faculty');
  expect(await kept.all(signedIn())).toEqual({});
  expect(await kept.all(learner, 'exam.')).toEqual({ 'exam.7': { answers: ['b'] } });
  await kept.remove(learner, 'exam.7');
  expect(await kept.read(learner, 'exam.7')).toBeUndefined();
});

test('a draft of one thing never shows under another', async () => {
  await freshDevice({ as: 'learner' });
  const learner = signedIn();
  await drafts.write(learner, 'reply.2', 'second');
  const { result, rerender } = renderHook(({ name }: { name: string }) => useKept(learner, name, ''), {
    initialProps: { name: 'reply.1' },
  });
  await waitFor(() => expect(result.current.read).toBe(true));
  act(() => result.current.change('first'));
  rerender({ name: 'reply.2' });
  expect(result.current).toMatchObject({ value: '', read: false });
  await waitFor(() => expect(result.current).toMatchObject({ value: 'second', read: true }));
});
