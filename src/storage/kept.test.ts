import { act, renderHook, waitFor } from '@testing-library/react-native';
import { currentNotice } from '@/basics/notices';
import { freshDevice, signInAs } from '@/testing/openApp';
import { type Account, accountOf, drafts, forgetDrafts, kept, noRoom, store, useKept } from '.';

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

test('what a parent writes for one child never shows for another, and all of it goes at the sign-out', async () => {
  await freshDevice({ as: 'parent' });
  const one = signedIn();
  const other = { ...one, learnerId: 'another' };
  await drafts.write(one, 'feedback.3', 'Asha likes it');
  expect(await drafts.read(other, 'feedback.3')).toBeUndefined();
  await forgetDrafts(other);
  expect(await drafts.read(one, 'feedback.3')).toBeUndefined();
});

test('where the browser has no room left, whoever writes is told and the older draft stays', async () => {
  await freshDevice({ as: 'learner' });
  let full = false;
  const browser: Record<string, string> = Object.create({
    getItem: (key: string) => browser[key] ?? null,
    setItem(key: string, text: string) {
      if (full) throw Object.assign(new Error(), { name: 'QuotaExceededError' });
      browser[key] = text;
    },
  });
  Object.defineProperty(globalThis, 'localStorage', { configurable: true, value: browser });
  try {
    await drafts.write(signedIn(), 'reply.1', 'first');
    full = true;
    const { result } = renderHook(() => useKept(signedIn(), 'reply.1', ''));
    await waitFor(() => expect(result.current.read).toBe(true));
    await act(async () => result.current.change('first and more'));
    expect(currentNotice()?.text).toBe(noRoom);
    expect(Object.values(browser)).toEqual(['"first"']);
  } finally {
    Reflect.deleteProperty(globalThis, 'localStorage');
  }
});
