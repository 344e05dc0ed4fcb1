import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { signOut } from '@/account';
import { questions } from '@/basics';
import { type Account, accountOf, drafts, store } from '@/storage';
import { freshDevice } from '@/testing/openApp';
import { useForm } from './useForm';
import { useKeptForm } from './useKeptForm';

const Stack = createNativeStackNavigator();
const wrapper = ({ children }: { children: ReactNode }) => (
  <NavigationContainer>
    <Stack.Navigator>
      <Stack.Screen name="Form">{() => children}</Stack.Screen>
    </Stack.Navigator>
  </NavigationContainer>
);

const open = () =>
  renderHook(
    (start: { name: string; city: string }) =>
      useForm({ start, check: ({ city }) => ({ name: '', city: city ? '' : 'Where?' }) }),
    { wrapper, initialProps: { name: 'Asha', city: 'Pune' } },
  );

test('only what was sent counts as saved, and it shows until something newer is loaded', () => {
  const { result, rerender } = open();
  const form = () => result.current;
  const sent = jest.fn();
  act(() => form().field('name').onChange('Aasha'));
  act(() => form().submit(sent));
  act(() => form().field('city').onChange('Nashik'));
  act(() => form().saved());
  expect(sent).toHaveBeenCalledWith({ name: 'Aasha', city: 'Pune' });
  expect(form()).toMatchObject({ values: { name: 'Aasha', city: 'Nashik' }, changed: true });

  rerender({ name: 'Aasha K.', city: 'Satara' });
  expect(form().values).toEqual({ name: 'Aasha K.', city: 'Nashik' });
  act(() => form().field('city').onChange('Satara'));
  expect(form().changed).toBe(false);
});

test('nothing can be typed while it is sent', async () => {
  const { result } = open();
  let end = () => {};
  act(() =>
    result.current.submit(
      () =>
        new Promise<void>((resolve) => {
          end = resolve;
        }),
    ),
  );
  expect(result.current.field('name').disabled).toBe(true);
  await act(async () => end());
  expect(result.current.field('name')).not.toHaveProperty('disabled');
});

test('the first error is called into view at each attempt, until its field is changed', () => {
  const { result } = open();
  const form = () => result.current;
  const sent = jest.fn();
  const say = jest.fn();
  act(() => form().change({ city: '' }));
  act(() => form().submit(sent, say));
  const { attempt } = form().field('city');
  act(() => form().submit(sent, say));
  expect(form().field('city').attempt).toBeGreaterThan(attempt ?? Number.POSITIVE_INFINITY);
  expect(say).toHaveBeenLastCalledWith('Where?');
  expect(sent).not.toHaveBeenCalled();

  act(() => form().showErrors({ name: 'Taken' }));
  expect([form().field('name').error, form().field('city').error]).toEqual(['Taken', undefined]);
  act(() => form().field('name').onChange('Ravi'));
  expect(form().field('name')).toMatchObject({ error: undefined, attempt: undefined });
});

test.each([{ name: 'Ravi' }, { typed: { name: 'Ravi' } }])(
  'what was written before comes back, also as an earlier version has kept it: %j',
  async (kept) => {
    await freshDevice({ as: 'learner' });
    const account = accountOf(store.now()) as Account;
    await drafts.write(account, 'person', kept);
    const open = () => useKeptForm({ name: 'person', keep: (typed) => typed, start: { name: '' } });
    const { result } = renderHook(open, { wrapper });
    await waitFor(() => expect(result.current.values.name).toBe('Ravi'));
    expect(await drafts.read(account, 'person')).toEqual({ typed: { name: 'Ravi' } });
  },
);

test('a session that ends while one is asked about a draft takes nothing away', async () => {
  await freshDevice({ as: 'learner' });
  const account = accountOf(store.now()) as Account;
  const kept = { typed: { name: 'Ravi' }, over: 'before' };
  await drafts.write(account, 'person', kept);
  renderHook(
    () => useKeptForm({ name: 'person', keep: (typed) => typed, stays: 'since', start: { name: '' } }),
    { wrapper },
  );
  await waitFor(() => expect(questions.now()).toHaveLength(1));
  await act(() => signOut({ keepsDrafts: true }));
  expect(await drafts.read(account, 'person')).toEqual(kept);
});
