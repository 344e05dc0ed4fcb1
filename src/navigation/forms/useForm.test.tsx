import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { signOut } from '@/account';
import { questions } from '@/basics';
import { currentNotice } from '@/basics/notices';
import { type Account, accountOf, drafts, store } from '@/storage';
import { freshDevice, settled } from '@/testing/openApp';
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

test('what was typed on while its field was saved is compared with what was saved', () => {
  const { result } = open();
  act(() => result.current.change({ name: 'Asha K' }));
  act(() => result.current.change({ name: 'Asha Kulkarni' }));
  act(() => result.current.savedField('name', 'Asha K'));
  expect(result.current).toMatchObject({ typed: { name: 'Asha Kulkarni' }, stood: { name: 'Asha K' } });
});

test('what is typed on while the record is read takes away nothing that others have saved', () => {
  const { result } = renderHook(() => useForm({ start: { ticks: ['a'] } }), { wrapper });
  const sent = jest.fn();
  const submit = (now: string[], meanwhile = () => {}) =>
    act(() =>
      result.current.submit(() => {
        meanwhile();
        sent(result.current.onTop({ ticks: now }).ticks);
      }),
    );
  act(() => result.current.change({ ticks: ['a', 'mine'] }));
  submit(['a', 'theirs'], () => result.current.change({ ticks: ['a', 'mine', 'later'] }));
  act(() => result.current.saved());
  submit(['a', 'theirs', 'mine']);
  expect(sent.mock.calls).toEqual([[['a', 'theirs', 'mine']], [['a', 'theirs', 'mine', 'later']]]);
});

test('what was refused and is put back is no loss', () => {
  const { result } = open();
  act(() => result.current.change({ name: 'Ravi' }));
  act(() => result.current.submit(() => void result.current.onTop({ name: 'Asha' })));
  act(() => result.current.change({ name: 'Asha' }));
  expect(result.current.changed).toBe(false);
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

test('what is sent takes up what others have saved, and asks before it writes over the same', async () => {
  const { result } = renderHook(
    () =>
      useForm({
        start: { from: '10:00', to: '11:00', rows: [{ id: 1, text: 'a' }] },
        check: ({ from, to }) => ({ from: '', to: to > from ? '' : 'Too early' }),
      }),
    { wrapper },
  );
  const form = () => result.current;
  type Values = ReturnType<typeof form>['values'];
  const sent: Values[] = [];
  let now: Partial<Values> = {};
  const send = () => {
    try {
      sent.push(form().onTop(now));
    } catch {}
  };
  const submit = () => act(async () => form().submit(send));
  const rows = [{ id: 1, text: 'a' }];

  act(() => form().change({ from: '10:30', rows: [...rows, { id: 2, text: 'mine' }] }));
  now = { to: '12:00', rows: [...rows, { id: 3, text: 'theirs' }] };
  await submit();
  expect(sent).toEqual([
    { from: '10:30', to: '12:00', rows: [...rows, { id: 3, text: 'theirs' }, { id: 2, text: 'mine' }] },
  ]);

  // Its answer was lost: what it has left there is one's own.
  now = { ...sent[0] };
  act(() => form().change({ from: '10:45' }));
  await submit();
  expect(sent[1]?.rows).toEqual(sent[0]?.rows);

  now = { ...now, from: '09:00' };
  await submit();
  expect(sent).toHaveLength(2);
  expect(questions.now()[0]?.message).toContain('“09:00”');
  await act(async () => questions.now()[0]?.answer(true));
  expect(sent[2]).toMatchObject({ from: '10:45', to: '12:00' });

  now = { ...now, to: '10:00' };
  await submit();
  expect(sent).toHaveLength(3);
  expect(form().field('to')).toMatchObject({ value: '10:00', error: 'Too early' });
});

test('what was written before comes back', async () => {
  await freshDevice({ as: 'learner' });
  const account = accountOf(store.now()) as Account;
  await drafts.write(account, 'person', { typed: { name: 'Ravi' }, stood: { name: '' } });
  const open = () => useKeptForm({ name: 'person', keep: (typed) => typed, start: { name: '' } });
  const { result } = renderHook(open, { wrapper });
  await waitFor(() => expect(result.current.values.name).toBe('Ravi'));
  expect(await drafts.read(account, 'person')).toMatchObject({ typed: { name: 'Ravi' } });
});

test('what was put back after a lost answer goes out after a restart too', async () => {
  await freshDevice({ as: 'learner' });
  const kept = { typed: { name: 'Asha' }, stood: { name: 'Asha' }, out: { name: 'Ravi' } };
  await drafts.write(accountOf(store.now()) as Account, 'person', kept);
  const { result } = renderHook(
    () => useKeptForm({ name: 'person', keep: (typed) => typed, start: { name: 'Ravi' } }),
    { wrapper },
  );
  await waitFor(() => expect(result.current.values.name).toBe('Asha'));
  const sent = jest.fn();
  act(() => result.current.submit(() => sent(result.current.onTop({ name: 'Ravi' }))));
  expect(sent).toHaveBeenCalledWith({ name: 'Asha' });
});

test('what was ticked before a restart stands beside what others have ticked since, unasked', async () => {
  await freshDevice({ as: 'learner' });
  const kept = { typed: { ticks: ['a', 'b'] }, stood: { ticks: ['a'] } };
  await drafts.write(accountOf(store.now()) as Account, 'ticks', kept);
  const { result } = renderHook(
    () => useKeptForm({ name: 'ticks', keep: (typed) => typed, start: { ticks: ['a', 'c'] } }),
    { wrapper },
  );
  await waitFor(() => expect([...result.current.values.ticks].sort()).toEqual(['a', 'b', 'c']));
  expect(questions.now()).toEqual([]);
});

test('a session that ends while one is asked about a draft takes nothing away', async () => {
  await freshDevice({ as: 'learner' });
  const account = accountOf(store.now()) as Account;
  const kept = { typed: { name: 'Ravi' }, stood: { name: 'Asha' } };
  await drafts.write(account, 'person', kept);
  renderHook(
    () => useKeptForm({ name: 'person', keep: (typed) => typed, stays: true, start: { name: '' } }),
    { wrapper },
  );
  await waitFor(() => expect(questions.now()).toHaveLength(1));
  await act(() => signOut({ keepsDrafts: true }));
  expect(await drafts.read(account, 'person')).toEqual(kept);
});

const mine = { uri: 'blob:1', name: 'image.jpg', type: 'image/jpeg' };
const stored = { uri: 'stored/1/image.jpg', name: 'image.jpg' };

interface Tried {
  what: string;
  from: unknown;
  /** What is sent, then what the portal holds, then what is sent after that, and what has to go out. */
  first: unknown;
  stored: unknown;
  next: unknown;
  goesOut: unknown;
}

test.each<Tried & { isSaved: boolean }>(
  [
    { what: 'a text put back', from: 'old', first: 'new', stored: 'new', next: 'old', goesOut: 'old' },
    {
      what: 'a tick taken off',
      from: ['a'],
      first: ['a', 'b'],
      stored: ['a', 'b'],
      next: ['a'],
      goesOut: ['a'],
    },
    {
      what: 'a rewritten text',
      from: '',
      first: ' Tea & milk',
      stored: 'Tea &amp; milk',
      next: 'Tea',
      goesOut: 'Tea',
    },
    {
      what: 'a row that has got an id',
      from: [],
      first: [{ text: 'x' }],
      stored: [{ id: 7, text: 'x' }],
      next: [{ text: 'x' }, { text: 'y' }],
      goesOut: [{ id: 7, text: 'x' }, { text: 'y' }],
    },
    {
      what: 'another file of the same name',
      from: [],
      first: [mine],
      stored: [stored],
      next: [{ ...mine, uri: 'blob:2' }],
      goesOut: [{ ...mine, uri: 'blob:2' }],
    },
  ].flatMap((tried) => [
    { ...tried, isSaved: false },
    { ...tried, isSaved: true },
  ]),
)('$what goes out after an attempt (its answer came: $isSaved)', async (tried) => {
  const { result } = renderHook(() => useForm({ start: { value: tried.from } }), { wrapper });
  const sent: unknown[] = [];
  const submit = (value: unknown, now: unknown) => {
    act(() => result.current.change({ value }));
    act(() => result.current.submit(() => sent.push(result.current.onTop({ value: now }).value)));
  };
  submit(tried.first, tried.from);
  if (tried.isSaved) act(() => result.current.saved());
  submit(tried.next, tried.stored);
  expect(sent).toEqual([tried.first, tried.goesOut]);
});

test.each([
  ['has arrived is there', [stored], undefined],
  ['did not arrive has to be chosen again', [], 'Your file has to be chosen again.'],
])('after a restart a file that %s', async (_, files, said) => {
  await freshDevice({ as: 'learner' });
  const open = async (start: { files: typeof files }) => {
    const form = renderHook(() => useKeptForm({ name: 'files', keep: () => ({}), start }), { wrapper });
    await settled(new Promise((read) => setTimeout(read, 100)));
    return form;
  };
  const { result, unmount } = await open({ files: [] });
  act(() => result.current.change({ files: [mine] }));
  await act(async () => result.current.submit(() => result.current.onTop({ files: [] })));
  unmount();
  expect((await open({ files })).result.current.values).toEqual({ files });
  expect(currentNotice()?.text).toBe(said);
});

type Files = { uri: string }[];
const asTheyAre = (files: Files) => files;
const withoutMine = (files: Files) => files.filter(({ uri }) => uri !== mine.uri);

test.each([
  ['sent again beside a colleague’s when it was lost', [], [stored], asTheyAre, [stored, mine]],
  [
    'taken off beside a colleague’s when it has arrived',
    [],
    [stored, { ...stored, uri: 'stored/2/image.jpg' }],
    withoutMine,
    [stored],
  ],
  ['sent again in the place of an older one when it was lost', [stored], [stored], asTheyAre, [mine]],
])('of two files called the same one is %s', (_, start, now, next, goesOut) => {
  const { result } = renderHook(() => useForm<{ files: Files }>({ start: { files: start } }), { wrapper });
  const sent: Files[] = [];
  const submit = (change: (files: Files) => Files, now: Files) => {
    act(() => result.current.change(({ files }) => ({ files: change(files) })));
    act(() => result.current.submit(() => sent.push(result.current.onTop({ files: now }).files)));
  };
  submit(() => [mine], [stored]);
  submit(next, now);
  expect(sent.at(-1)).toEqual(goesOut);
});

test('what had arrived before a restart can be taken back', () => {
  const { result } = renderHook(() => useForm({ start: { ticks: [] as string[] } }), { wrapper });
  act(() => result.current.takeUp({}, { ticks: ['a'] }));
  act(() => result.current.change({ ticks: [] }));
  const sent = jest.fn();
  act(() => result.current.submit(() => sent(result.current.onTop({ ticks: ['a'] }))));
  expect(sent).toHaveBeenCalledWith({ ticks: [] });
});
