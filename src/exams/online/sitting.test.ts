import type { Answers } from '@/components';
import { beside, type Progress, startFrom, withAnswer, withOlder } from './copies';
import { newSitting, type SittingWork } from './sitting';

beforeEach(() => jest.useFakeTimers());

const saved = { success: true, APIResult: {}, expired: false };

function sit(begin: Progress, save: SittingWork['save'] = async () => saved) {
  const work = {
    keep: jest.fn(),
    save: jest.fn(save),
    handIn: jest.fn(),
    read: jest.fn<ReturnType<SittingWork['read']>, []>(async () => ({})),
  };
  const sitting = newSitting(startFrom(begin), work);
  sitting.start();
  return { ...work, sitting };
}
const leftIn = (work: jest.Mock) => work.mock.calls.map(([{ left }]: [Progress]) => left);

test.each([
  { begins: 'whole minutes', left: 180, saves: [179, 119, 59] },
  { begins: 'where a save was', left: 59, saves: [59] },
  { begins: 'no time', left: 0, saves: [] },
])('an exam that begins with $begins saves each minute and ends once', async ({ left, saves }) => {
  const { save, handIn } = sit({ answers: {}, left });
  await jest.advanceTimersByTimeAsync(left * 1000);
  expect(handIn).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(120_000);
  expect(leftIn(save).map((at, n) => Math.abs(at - (saves[n] ?? 0)) <= 1)).toEqual(saves.map(() => true));
  expect(leftIn(handIn)).toEqual([0]);
});

test('what is handed in calls off the save under way and locks the answers', async () => {
  const signals: AbortSignal[] = [];
  const { sitting, keep, save, handIn } = sit({ answers: { 1: ['a'] }, left: 120 }, (_progress, signal) => {
    signals.push(signal);
    return new Promise(() => {});
  });
  await jest.advanceTimersByTimeAsync(3000);
  expect(save).toHaveBeenCalledTimes(1);
  sitting.answer('2', ['b']);
  const answers = { 1: ['a'], 2: ['b'] };
  expect(keep).toHaveBeenLastCalledWith(expect.objectContaining({ answers, left: 117 }));
  sitting.handIn();
  sitting.answer('2', ['c']);
  sitting.handIn();
  expect(signals.map(({ aborted }) => aborted)).toEqual([true]);
  expect(handIn.mock.calls).toEqual([
    [expect.objectContaining({ answers, left: 117 }), { pressed: true, isAlone: false }],
  ]);
});

test('where a save is refused, the exam may have been handed in on another device', async () => {
  const { sitting, read, handIn } = sit({ answers: {}, left: 600 }, async () => ({
    ...saved,
    success: false,
  }));
  await jest.advanceTimersByTimeAsync(5000);
  read.mockResolvedValue('completed');
  sitting.answer('1', ['a']);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(handIn).toHaveBeenCalledTimes(1);
});

const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);

test('on a line so narrow that the paper takes half a minute, an answer is saved too', async () => {
  const { sitting, read, save } = sit({ answers: {}, left: 3600 });
  read.mockImplementation(() => new Promise((come) => setTimeout(() => come({}), 30_000)));
  await seconds(200);
  sitting.answer('1', ['a']);
  await seconds(90);
  expect(save).toHaveBeenLastCalledWith(
    expect.objectContaining({ answers: { 1: ['a'] } }),
    expect.anything(),
  );
});

/** Several devices at one portal, on a network that takes two seconds each way. `gives`: which copy it gives back. */
function devices(gives = (held: Partial<Progress>, _all: Partial<Progress>[]) => held) {
  let held: Partial<Progress> = {};
  const all: Partial<Progress>[] = [];
  let readings = 0;
  const way = () => new Promise((there) => setTimeout(there, 2000));
  let completed = false;
  const device = (left: number) => {
    const handIn = jest.fn(() => {
      completed = true;
    });
    const sitting = newSitting(beside(startFrom({ answers: {}, left }), held, Date.now()), {
      keep() {},
      handIn,
      async read() {
        readings++;
        await way();
        const found = completed ? 'completed' : gives(held, all);
        await way();
        return found;
      },
      async save({ answers, left }) {
        await way();
        held = { answers, left };
        all.push(held);
        await way();
        return saved;
      },
    });
    sitting.start();
    return { sitting, handIn };
  };
  return { device, answers: () => held.answers, saves: () => all.length, readings: () => readings };
}

test('a device that was forgotten takes over what another one saves, and saves nothing over it', async () => {
  const { device, answers } = devices();
  const first = device(300);
  first.sitting.answer('1', ['a']);
  await seconds(70);
  const second = device(300);
  second.sitting.answer('1', ['b']);
  second.sitting.answer('2', ['b']);
  await seconds(80);
  second.sitting.leave();
  await seconds(200);
  expect(answers()).toEqual({ 1: ['b'], 2: ['b'] });
  expect(first.handIn).toHaveBeenCalledWith(
    expect.objectContaining({ answers: answers(), other: expect.anything() }),
    { pressed: false, isAlone: false },
  );
});

test.each([10, 30, 50])(
  'who goes on with a laptop %s seconds after the last answer on the phone loses none, and the phone ends too',
  async (pause) => {
    const { device, answers } = devices();
    const phone = device(3600);
    await seconds(80);
    phone.sitting.answer('1', ['a']);
    phone.sitting.answer('2', ['a']);
    await seconds(pause);
    const laptop = device(3600);
    for (const id of ['2', '3', '4', '5']) {
      laptop.sitting.answer(id, ['b']);
      await seconds(25);
    }
    const all = { 1: ['a'], 2: ['b'], 3: ['b'], 4: ['b'], 5: ['b'] };
    expect(answers()).toEqual(all);
    laptop.sitting.handIn();
    expect(laptop.sitting.now().answers).toEqual(all);
    expect(phone.handIn).not.toHaveBeenCalled();
    await seconds(60);
    expect(phone.handIn).toHaveBeenCalled();
  },
);

test('what was left behind unsaved is older than what another device has changed since', () => {
  const begin = startFrom({ answers: {}, left: 60 });
  const here = withOlder(withAnswer(withAnswer(begin, '1', ['old']), '2', ['a']));
  expect(beside(here, { answers: { 1: ['new'], 2: [] }, left: 50 }, 0).answers).toEqual({
    1: ['new'],
    2: ['a'],
  });
});

test('who goes on with another phone, and comes back when that has died, finds and keeps what was answered there', async () => {
  const { device, answers } = devices();
  const first = device(1200);
  first.sitting.answer('1', ['a']);
  await seconds(130);
  const second = device(1200);
  second.sitting.answer('1', []);
  second.sitting.answer('2', ['b']);
  await seconds(65);
  second.sitting.leave();
  first.sitting.answer('3', ['a']);
  await seconds(65);
  expect(answers()).toEqual({ 1: [], 2: ['b'], 3: ['a'] });
  expect(first.sitting.now().answers).toEqual(answers());
});

test('what a copy doesn’t tell stays as it is here', () => {
  const here = startFrom({ answers: { 1: ['a'], 2: ['a'] }, left: 60 });
  expect(beside(here, { answers: { 2: [] }, left: 50 }, 0)).toMatchObject({
    answers: { 1: ['a'], 2: [] },
    left: 50,
  });
});

test.each([
  { what: 'different questions', other: '2', ends: { 1: ['a'], 2: ['b'] } },
  { what: 'the same question', other: '1', ends: { 1: [expect.any(String)] } },
])('saves that cross lose nothing of $what, and come to rest', async ({ other, ends }) => {
  const { device, answers, saves } = devices();
  const first = device(300);
  const second = device(300);
  first.sitting.answer('1', ['a']);
  second.sitting.answer(other, ['b']);
  await seconds(55);
  expect(answers()).toEqual(ends);
  const soFar = saves();
  expect(soFar).toBeLessThan(5);
  await seconds(180);
  expect(answers()).toEqual(ends);
  expect([first, second].map(({ sitting }) => sitting.now().answers)).toEqual([answers(), answers()]);
});

const rounded = (to: (minutes: number) => number) => (held: Partial<Progress>) => ({
  ...held,
  left: held.left && to(held.left / 60) * 60,
});

test.each([
  { how: 'as they were', gives: undefined },
  { how: 'with the time rounded down', gives: rounded(Math.floor) },
  { how: 'with the time rounded up', gives: rounded(Math.ceil) },
  {
    how: 'in other letters',
    gives: ({ answers, left }: Partial<Progress>) => ({
      left,
      answers:
        answers &&
        Object.fromEntries(
          Object.entries(answers).map(([id, given]) => [id, given.map((one) => one.trim().toUpperCase())]),
        ),
    }),
  },
  { how: 'never', gives: () => ({}) },
  {
    how: 'on no reading',
    gives: () => {
      throw new Error('No answer came.');
    },
  },
  { how: 'late', gives: (_: Partial<Progress>, all: Partial<Progress>[]) => all.at(-12) ?? {} },
])(
  'one device alone loses no time, reads little and keeps each answer where copies come back $how',
  async ({ gives }) => {
    for (const { pause, times, most } of [
      { pause: 60, times: 58, most: 10 },
      { pause: 100, times: 35, most: 120 },
    ]) {
      const { device, answers, saves, readings } = devices(gives);
      const { sitting } = device(3600);
      const given: Answers = {};
      for (let at = 0; at < times; at++) {
        await seconds(pause);
        const id = String(at % 40);
        // Some answers are taken back.
        given[id] = at % 7 === 6 ? [] : [`Answer ${at} `];
        sitting.answer(id, given[id]);
      }
      await seconds(55);
      expect(sitting.now()).toMatchObject({ answers: given, left: 3600 - times * pause - 55 });
      expect(answers()).toEqual(given);
      expect(saves()).toBeLessThan(75);
      expect(readings()).toBeLessThan(most);
    }
  },
);
