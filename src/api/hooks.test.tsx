import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { currentNotice, dropQuestions, questions } from '@/basics';
import { clearNotices } from '@/basics/notices';
import { network } from '@/platform/network';
import { store } from '@/storage';
import { freshDevice, signInAs } from '@/testing/openApp';
import { Problem } from './ask';
import { CommonServerLearnerAPI } from './clients';
import { allRows, findRow, firstRows, toRow } from './findRow';
import { foundNew } from './foundNew';
import { orderedRecords, recordsWithId } from './lists';
import { queryClient } from './queryClient';
import { reload } from './reload';
import type { Reply } from './result';
import { send as sendRequest } from './send';
import { notSure, useAction } from './useAction';
import { readNow, useLoad } from './useLoad';
import { usePagedList } from './usePagedList';

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

const path = 'api-app/webNotification/webNotification.php';
const action = 'webNotificationGetNotification';
const me = { iid: '21', userId: '4117' };
const page = (offset: number) =>
  CommonServerLearnerAPI.makeApiCall(path, action, { ...me, userRole: 'learner', offset, limit: 10 });
type Row = { uniqueId: string };
const ids = (rows: Row[]) => rows.map(({ uniqueId }) => Number(uniqueId.slice(-2)));
const upTo = (last: number, first = 1) =>
  Array.from({ length: last - first + 1 }, (_, place) => first + place);

const things = {
  load: ({ offset }: { offset: number }) => {
    const { value = [] } = useLoad({
      name: action,
      input: offset,
      ask: () => page(offset),
      read: (reply) => orderedRecords<Row>(reply),
    });
    return ids(value);
  },
  list: ({ offset }: { offset: number }) =>
    ids(
      usePagedList<Row>({
        name: action,
        input: offset,
        ask: (number) => page(offset + number * 10),
        rows: (reply) => orderedRecords(reply),
        keyOf: (row) => row.uniqueId,
        pageSize: 10,
      }).rows,
    ),
};

const five = { uid: '5', level: 7 };
const seven = { uid: 7, level: 1 };
test.each([
  [{ 5: five, 7: seven }, ['7', '5'], [seven, five]],
  [{ 5: five, 7: seven }, { 0: '7', 1: 5, 2: '9' }, [seven, five]],
  [{ 5: five, 7: seven }, '', []],
  [{ 5: five, 7: seven }, undefined, [five, seven]],
  [
    [five, seven],
    ['7', '5'],
    [seven, five],
  ],
  [{ 0: five, 1: seven }, ['7', '5'], [seven, five]],
  ['', '', []],
])('the rows %j in the order %j', (data, sortedIdArray, shown) =>
  expect(orderedRecords({ data, sortedIdArray })).toEqual(shown),
);

test('a record goes by its own id where no order names it, and by its key where it has none', () => {
  const ids = (reply: Reply) => recordsWithId(reply, 'uid').map(({ uid }) => uid);
  expect(ids({ data: { 0: five, 1: seven } })).toEqual(['5', '7']);
  expect(ids({ data: { 31: { level: 1 }, 32: {} } })).toEqual(['31', '32']);
  expect(ids({ data: { 31: five }, sortedIdArray: ['31'] })).toEqual(['31']);
});

test.each(['load', 'list'] as const)(
  'a slow answer to an older choice never shows under a newer one: %s',
  async (kind) => {
    const portal = await freshDevice({ as: 'learner' });
    portal.switches.once(action, { slow: 3000 });
    const hook = renderHook(things[kind], { wrapper, initialProps: { offset: 0 } });
    await waitFor(() => expect(portal.log.at(-1)?.action).toBe(action));
    hook.rerender({ offset: 15 });
    await waitFor(() => expect(hook.result.current).toEqual(upTo(25, 16)));
    await act(() => jest.advanceTimersByTimeAsync(5000));
    expect(hook.result.current).toEqual(upTo(25, 16));
  },
);

test('opened again, a screen shows what it knew and asks anew', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const open = () => renderHook(things.load, { wrapper, initialProps: { offset: 0 } });
  const first = open();
  await waitFor(() => expect(first.result.current).toEqual(upTo(10)));
  first.unmount();
  portal.world.notifications.shift();
  const second = open();
  expect(second.result.current).toEqual(upTo(10));
  await waitFor(() => expect(second.result.current).toEqual(upTo(11, 2)));
});

test.each(['load', 'list'] as const)(
  'a %s that found no connection asks again when it is back',
  async (kind) => {
    await freshDevice({ as: 'learner' });
    network.set({ connected: false, kind: 'unknown' });
    const { result } = renderHook(things[kind], { wrapper, initialProps: { offset: 0 } });
    await act(() => jest.advanceTimersByTimeAsync(10_000));
    expect(result.current).toEqual([]);
    network.set({ connected: true, kind: 'wifi' });
    await waitFor(() => expect(result.current).toEqual(upTo(10)));
  },
);

const mayBeRefused = {
  name: action,
  ask: (number: number) => page(number * 10),
  refusedIfEmpty: true,
  rows: (reply: Reply) => orderedRecords<Row>(reply),
  keyOf: (row: Row) => row.uniqueId,
  pageSize: 10,
};

test('a list that the portal refuses is empty, whatever it held, unless that turns away who asks', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const { result } = renderHook(() => usePagedList(mayBeRefused), { wrapper });
  await waitFor(() => expect(ids(result.current.rows)).toEqual(upTo(10)));
  portal.switches.once(action, { reply: { success: 'false', errorCode: '403' } });
  await act(() => reload(action));
  await waitFor(() => expect(result.current).toMatchObject({ failed: true, refused: false }));
  expect(ids(result.current.rows)).toEqual(upTo(10));
  portal.switches.once(action, 'refuse');
  await act(() => reload(action));
  await waitFor(() => expect(result.current).toMatchObject({ rows: [], failed: false, refused: true }));
});

test('a list that nothing leaves keeps its rows when the portal refuses it, and is empty until it has some', async () => {
  const portal = await freshDevice({ as: 'learner' });
  portal.switches.once(action, 'refuse');
  const { result } = renderHook(() => usePagedList({ ...mayBeRefused, onlyGrows: true }), { wrapper });
  await waitFor(() => expect(result.current).toMatchObject({ rows: [], failed: false, refused: true }));
  await act(() => reload(action));
  await waitFor(() => expect(result.current.rows).toHaveLength(10));
  for (const again of [() => reload(action), () => result.current.refresh()]) {
    portal.switches.once(action, 'refuse');
    await act(again);
    await waitFor(() => expect(result.current).toMatchObject({ failed: true, refused: false }));
    expect(result.current.rows).toHaveLength(10);
    await act(async () => result.current.retry());
    await waitFor(() => expect(result.current.failed).toBe(false));
  }
});

test('a list without a total ends where the portal refuses the next page', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const { result } = renderHook(() => usePagedList(mayBeRefused), { wrapper });
  await waitFor(() => expect(result.current.rows).toHaveLength(10));
  portal.switches.once(action, 'refuse');
  await act(async () => result.current.more());
  await waitFor(() => expect(result.current).toMatchObject({ complete: true, failed: false }));
  expect(result.current.rows).toHaveLength(10);
});

test('a refused list tells neither that a row has gone nor that a new one is missing', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const added = foundNew({
    rows: () => firstRows(mayBeRefused),
    idOf: mayBeRefused.keyOf,
    isSent: () => false,
  });
  const before = await added.before(undefined);
  portal.switches.once(action, 'refuse', 2);
  await expect(added.arrived(undefined, before)).rejects.toMatchObject({ kind: 'refused' });
  await expect(findRow(mayBeRefused, () => true)).rejects.toMatchObject({ kind: 'refused' });
});

test('a second tap does nothing while the first is under way, a tap on another row does', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const markRead = 'webNotificationUpdateNotification';
  const done = jest.fn();
  const { result } = renderHook(() =>
    useAction({
      rowOf: String,
      ask: (row: number) =>
        CommonServerLearnerAPI.makeApiCall(path, markRead, { ...me, uniqueId: `41170${row}` }),
      done: (_reply, row) => done(row),
    }),
  );
  const answers = await act(() => Promise.all([1, 1, 2].map(result.current.run)));
  expect(answers).toEqual([true, false, true]);
  expect(done.mock.calls.flat().sort()).toEqual([1, 2]);
  expect(portal.log.filter(({ action }) => action === markRead)).toHaveLength(2);
});

test('a load whose answer gets lost is asked again; an action is not, but what it changes is', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const markRead = 'webNotificationUpdateNotification';
  const times = (name: string) => portal.log.filter((request) => request.action === name).length;
  portal.switches.once(action, 'lose', 2);
  const load = renderHook(things.load, { wrapper, initialProps: { offset: 0 } });
  await waitFor(() => expect(load.result.current).toEqual(upTo(10)), { timeout: 5000 });
  expect(times(action)).toBe(3);

  portal.switches.once(markRead, 'lose');
  const failed = jest.fn();
  const { result } = renderHook(() =>
    useAction({
      ask: () => CommonServerLearnerAPI.makeApiCall(path, markRead, { ...me, uniqueId: '411701' }),
      changes: [action],
      failed: (_reply, _input, kind) => failed(kind),
    }),
  );
  await act(() => result.current.run());
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect([times(markRead), times(action), failed.mock.calls]).toEqual([1, 4, [['unanswered']]]);
  expect(currentNotice()?.text).toMatch(/^No answer came/);
});

test('a list is read on without a gap, and coming back asks for its first page only, unless rows have come or gone', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const list = renderHook(
    () =>
      usePagedList<Row>({
        name: action,
        ask: (number) => page(number * 10),
        rows: (reply) => orderedRecords(reply),
        keyOf: (row) => row.uniqueId,
        total: (reply) => Number(reply.totalCount),
        pageSize: 10,
      }),
    { wrapper },
  );
  const rows = () => ids(list.result.current.rows);
  const { notifications } = portal.world;
  const take = (gone: string) => {
    portal.log.length = 0;
    const at = notifications.findIndex(({ id }) => id === gone);
    expect(notifications.splice(at, 1)).toMatchObject([{ id: gone }]);
  };
  const offsets = () => portal.log.map(({ payload }) => payload.offset);
  await waitFor(() => expect(rows()).toEqual(upTo(10)));
  take('411701');
  await act(async () => list.result.current.more());
  await waitFor(() => expect(rows()).toEqual(upTo(21, 2)));

  portal.log.length = 0;
  const before = list.result.current.rows;
  await act(() => queryClient.refetchQueries());
  expect(offsets()).toEqual([0]);
  // Only for new ones a `List` whose end is in view asks for more.
  expect(list.result.current.rows).not.toBe(before);
  take('411703');
  await act(() => queryClient.refetchQueries());
  expect(rows()).toEqual([2, ...upTo(22, 4)]);
  expect(offsets()).toEqual([0, 10]);
  for (let times = 0; times < 2; times++) await act(async () => list.result.current.more());
  await waitFor(() => expect(rows()).toEqual([2, ...upTo(25, 4)]));
  expect(list.result.current.complete).toBe(true);

  take('411715');
  portal.switches.once(action, { slow: 3000 });
  const ticked = { uniqueId: '411702', isRead: 'here' };
  await act(async () => {
    const reading = reload(action);
    await jest.advanceTimersByTimeAsync(1000);
    list.result.current.replace(ticked);
    await jest.advanceTimersByTimeAsync(5000);
    await reading;
  });
  expect(rows()).toEqual([2, ...upTo(14, 4), ...upTo(25, 16)]);
  expect(offsets()).toEqual([0, 10, 20]);
  expect(list.result.current.rows[0]).toEqual(ticked);

  portal.switches.once(action, 'refuse');
  await act(() => list.result.current.refresh());
  expect(list.result.current.failed).toBe(true);
  await act(async () => list.result.current.retry());
  await waitFor(() => expect(list.result.current.failed).toBe(false));
  expect(rows()).toEqual([2, ...upTo(14, 4), ...upTo(25, 16)]);
});

test('after a change far down a long list its row shows, and the pages don’t wait for one another', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const { notifications } = portal.world;
  const [first] = notifications;
  if (!first) throw new Error('nothing to read');
  const more = Array.from({ length: 110 }, (_, at) => ({ ...first, id: String(900_000 + at) }));
  notifications.push(...more);
  const list = renderHook(
    () =>
      usePagedList<Row>({
        name: action,
        ask: (number) => page(number * 10),
        rows: (reply) => orderedRecords(reply),
        keyOf: (row) => row.uniqueId,
        total: (reply) => Number(reply.totalCount),
        pageSize: 10,
      }),
    { wrapper },
  );
  const last = () => list.result.current.rows.at(-1)?.uniqueId;
  await waitFor(() => expect(last()).toBeDefined());
  for (let times = 0; times < 14; times++)
    await act(async () => {
      list.result.current.more();
      await jest.advanceTimersByTimeAsync(100);
    });
  expect(last()).toBe('900109');

  notifications.pop();
  portal.log.length = 0;
  portal.switches.once(action, { slow: 1000 }, 14);
  await act(async () => {
    void reload(action);
    await jest.advanceTimersByTimeAsync(4000);
  });
  expect(portal.log).toHaveLength(14);
  expect(last()).toBe('900108');
});

test.each([
  { again: 'the same', overwrites: false, sent: ['1'], told: undefined },
  { again: 'corrected', overwrites: false, sent: ['1'], told: 'Saved without your latest changes' },
  { again: 'corrected', overwrites: true, sent: ['1', 'corrected'], told: undefined },
  { again: 'the same', restarted: true, sent: ['1'], told: undefined },
  { again: 'corrected', restarted: true, sent: ['1'], told: 'Saved without your latest changes' },
  { again: 'the same', restarted: true, ended: true, sent: ['1'], told: undefined },
])(
  'after a lost answer $again text is judged anew (overwrites: $overwrites, restarted: $restarted, session ended: $ended)',
  async (attempt) => {
    const portal = await freshDevice({ as: 'learner' });
    const markRead = 'webNotificationUpdateNotification';
    const stored: string[] = [];
    const done = jest.fn();
    let reachable = false;
    const action = () =>
      useAction({
        draft: 'text',
        ask: ({ text }: { text: string }) => {
          stored.push(text);
          if (attempt.ended) void store.clear();
          return CommonServerLearnerAPI.makeApiCall(path, markRead, { ...me, uniqueId: '411701' });
        },
        overwrites: attempt.overwrites,
        arrived: async ({ text }) => {
          if (!reachable) throw new Problem('unanswered');
          return stored.includes(text) ? {} : undefined;
        },
        done: (_reply, { text }) => done(text),
      });
    let { result, unmount } = renderHook(action);
    portal.switches.once(markRead, 'lose');
    await act(() => result.current.run({ text: '1' }));
    if (attempt.ended) await signInAs('learner');
    reachable = true;
    if (attempt.restarted) {
      unmount();
      ({ result } = renderHook(action));
    }
    const text = attempt.again === 'corrected' ? 'corrected' : '1';
    await act(() => result.current.run({ text }));
    expect(stored).toEqual(attempt.sent);
    expect(questions.now()[0]?.title).toBe(attempt.told);
    expect(done.mock.calls).toEqual(attempt.told ? [] : [[text]]);
    dropQuestions();
  },
);

test('a new record that was corrected after a lost answer is added once, also after a restart', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const markRead = 'webNotificationUpdateNotification';
  const stored: string[] = [];
  const earlier = jest.fn();
  let reachable = false;
  const action = () =>
    useAction({
      draft: 'text',
      ask: ({ text }: { text: string }) => {
        stored.push(text);
        return CommonServerLearnerAPI.makeApiCall(path, markRead, { ...me, uniqueId: '411701' });
      },
      arrived: async ({ text }) => {
        if (!reachable) throw new Problem('unanswered');
        return stored.includes(text) ? { found: '7' } : undefined;
      },
      earlier: ({ found }) => earlier(found),
    });
  const { result, unmount } = renderHook(action);
  portal.switches.once(markRead, 'lose');
  await act(() => result.current.run({ text: 'new' }));
  reachable = true;
  await act(() => result.current.run({ text: 'corrected' }));
  await act(async () => questions.now()[0]?.answer(true));
  // The application was closed before the form could change it.
  unmount();
  const reopened = renderHook(action).result;
  await act(() => reopened.current.run({ text: 'corrected' }));
  await act(async () => questions.now()[0]?.answer(true));
  expect(stored).toEqual(['new']);
  expect(earlier.mock.calls).toEqual([['7'], ['7']]);
});

test.each([
  { refused: 'after an attempt', lists: [['1'], 'refused', 'refused'], asked: true },
  { refused: 'before it, where others stand', lists: ['refused', ['1', '2'], ['1', '2']], asked: true },
  { refused: 'before it, while it was empty', lists: ['refused', ['1']], asked: false },
])('what the portal refuses to list $refused is neither sent again nor called done unasked', async (plan) => {
  const portal = await freshDevice({ as: 'learner' });
  const markRead = 'webNotificationUpdateNotification';
  const lists = [...plan.lists];
  const done = jest.fn();
  const { result } = renderHook(() =>
    useAction<void, string[]>({
      ask: () => CommonServerLearnerAPI.makeApiCall(path, markRead, { ...me, uniqueId: '411701' }),
      ...foundNew({
        rows: async () => {
          const list = lists.shift();
          if (!Array.isArray(list)) throw new Problem('refused');
          return list;
        },
        idOf: (row) => row,
        isSent: (row) => row === '1',
      }),
      done,
    }),
  );
  portal.switches.once(markRead, 'lose');
  await act(() => result.current.run());
  expect(done).toHaveBeenCalledTimes(plan.asked ? 0 : 1);
  if (!plan.asked) return;
  await act(async () => {
    const again = result.current.run();
    await waitFor(() => expect(questions.now()[0]?.title).toBe('Send it once more?'));
    questions.now()[0]?.answer(false);
    await again;
  });
  expect(portal.log.filter((request) => request.action === markRead)).toHaveLength(1);
});

test('what may have arrived is asked about, what was read before is read for each attempt, and a stalled one ends', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const markRead = 'webNotificationUpdateNotification';
  const times = () => portal.log.filter((request) => request.action === markRead).length;
  const send = (signal?: AbortSignal) =>
    sendRequest({
      account: 'learner',
      path,
      action: markRead,
      payload: { ...me, uniqueId: '411701' },
      signal,
    });
  const done = jest.fn();
  let found: typeof notSure | undefined = notSure;
  const adding = renderHook(() =>
    useAction({ ask: (_: string, _before, signal) => send(signal), arrived: async () => found, done }),
  );
  portal.switches.once(markRead, 'lose');
  await act(() => adding.result.current.run('a'));
  expect([times(), done.mock.calls.length]).toEqual([1, 0]);
  await act(async () => {
    const again = adding.result.current.run('a');
    await waitFor(() => expect(questions.now()[0]?.title).toBe('Send it once more?'));
    questions.now()[0]?.answer(false);
    await again;
  });
  expect(times()).toBe(1);

  found = undefined;
  clearNotices();
  portal.switches.once(markRead, { slow: 600_000 });
  await act(async () => {
    const stalled = adding.result.current.run('a');
    await jest.advanceTimersByTimeAsync(1000);
    adding.result.current.callOff();
    expect(await stalled).toBe(false);
  });
  expect(currentNotice()).toBeUndefined();

  let there = 0;
  const sentOnTop: number[] = [];
  const changing = renderHook(() =>
    useAction({
      latest: async () => ++there,
      ask: (latest: number) => {
        sentOnTop.push(latest);
        return send();
      },
      mayRepeat: true,
    }),
  );
  portal.switches.once(markRead, 'lose');
  await act(async () => {
    const saving = changing.result.current.run(0);
    await jest.advanceTimersByTimeAsync(5000);
    await saving;
  });
  expect(sentOnTop).toEqual([1, 2]);
});

test('an action that was turned away for its token, and can’t be made ready again, was not sent', async () => {
  const portal = await freshDevice({ as: 'learner' });
  portal.switches.expireTokens('learner');
  const latest = jest.fn(async () => {
    if (latest.mock.calls.length > 1) throw new Problem('unanswered');
  });
  const failed = jest.fn();
  const { result } = renderHook(() =>
    useAction({ latest, ask: () => page(0), failed: (_reply, _input, kind) => failed(kind) }),
  );
  await act(async () => {
    const running = result.current.run();
    await jest.advanceTimersByTimeAsync(10_000);
    await running;
  });
  expect([latest.mock.calls.length, failed.mock.calls]).toEqual([2, [['unsent']]]);
  expect(currentNotice()?.text).toMatch(/nothing was sent/);
});

test('a row is not looked for endlessly where the portal gives the same page again and again', async () => {
  await freshDevice({ as: 'learner' });
  const list = {
    name: action,
    ask: (asked: number) => (asked < 5 ? page(0) : Promise.reject(new Error('asked again and again'))),
    rows: (reply: Reply) => orderedRecords<Row>(reply),
    keyOf: (row: Row) => row.uniqueId,
    pageSize: 10,
  };
  expect(await findRow(list, () => false)).toBeUndefined();
  expect(ids(await allRows(list))).toEqual(upTo(10));
});

test('a record is looked for in the next list where the portal refuses the first, but never gone by a refusal', async () => {
  await freshDevice({ as: 'learner' });
  const full = {
    name: action,
    ask: () => page(0),
    rows: (reply: Reply) => orderedRecords<Row>(reply),
    keyOf: (row: Row) => row.uniqueId,
    pageSize: 10,
  };
  const refused = { ...full, ask: async () => ({ success: false, expired: false, APIResult: {} }) };
  expect(await readNow(toRow('411701', refused, full))).toMatchObject({ uniqueId: '411701' });
  await expect(readNow(toRow('411701', refused))).rejects.toMatchObject({ kind: 'refused' });
});

test('a question to the portal gives up soon, and nothing opens for an older choice', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const markRead = 'webNotificationUpdateNotification';
  const opens = jest.fn();
  const { result } = renderHook(() =>
    useAction({
      rowOf: String,
      ask: (row: number) =>
        CommonServerLearnerAPI.makeApiCall(path, markRead, { ...me, uniqueId: `41170${row}` }),
      isQuestion: true,
      opens: (_reply, row) => opens(row),
    }),
  );
  portal.switches.once(markRead, { slow: 3000 });
  await act(async () => {
    const first = result.current.run(1);
    await Promise.all([result.current.run(2), jest.advanceTimersByTimeAsync(5000), first]);
  });
  expect(opens.mock.calls).toEqual([[2]]);

  portal.switches.once(markRead, { slow: 50_000 });
  await act(async () => void result.current.run(3));
  expect(result.current.runs('3')).toBe(true);
  await act(() => jest.advanceTimersByTimeAsync(16_000));
  expect(result.current.running).toBe(false);
});
