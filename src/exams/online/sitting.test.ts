import { newSitting, type Progress, type SittingWork } from './sitting';

beforeEach(() => jest.useFakeTimers());

function sit(begin: Progress, save: SittingWork['save'] = async () => {}) {
  const work = {
    keep: jest.fn(),
    save: jest.fn(save),
    handIn: jest.fn(),
    read: jest.fn(async (): Promise<Partial<Progress>> => ({})),
  };
  const sitting = newSitting(begin, work);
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
  expect(leftIn(save)).toEqual(saves);
  expect(leftIn(handIn)).toEqual([0]);
});

test('what is handed in calls off the save under way and locks the answers', async () => {
  const signals: AbortSignal[] = [];
  const { sitting, keep, save, handIn } = sit({ answers: { 1: ['a'] }, left: 120 }, (_progress, signal) => {
    signals.push(signal);
    return new Promise(() => {});
  });
  await jest.advanceTimersByTimeAsync(63_000);
  expect(save).toHaveBeenCalledTimes(1);
  sitting.answer('2', ['b']);
  const answers = { 1: ['a'], 2: ['b'] };
  expect(keep).toHaveBeenLastCalledWith(expect.objectContaining({ answers, left: 57 }));
  sitting.handIn();
  sitting.answer('2', ['c']);
  sitting.handIn();
  expect(signals.map(({ aborted }) => aborted)).toEqual([true]);
  expect(handIn.mock.calls).toEqual([[expect.objectContaining({ answers, left: 57 })]]);
});

test('an exam that went on elsewhere while the phone slept goes on from there, and nothing is saved over it', async () => {
  const { sitting, save, read } = sit({ answers: { 1: ['a'], 2: ['a'] }, left: 600 });
  read.mockImplementation(
    () =>
      new Promise((found) => setTimeout(() => found({ answers: { 1: ['b'], 2: ['b'] }, left: 300 }), 90_000)),
  );
  void sitting.comeBack();
  sitting.answer('2', ['c']);
  await jest.advanceTimersByTimeAsync(89_000);
  expect(save).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1000);
  expect(sitting.now()).toMatchObject({ answers: { 1: ['b'], 2: ['c'] }, left: 300 });
  read.mockResolvedValue({ answers: {}, left: 301 });
  await sitting.comeBack();
  expect(sitting.now()).toMatchObject({ answers: { 1: ['b'], 2: ['c'] }, left: 300 });
});
