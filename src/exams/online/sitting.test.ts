import { onlineExamPapers } from '#portal/features/exams/examPapers';
import type { Portal } from '#portal/portal';
import { wait } from '@/api';
import { type Account, accountOf, store } from '@/storage';
import { answerFrom, freshDevice, sent } from '@/testing/openApp';
import { type Standing, withCopy, withSent } from './copies';
import { deliveryOf, keyOf } from './handIn';
import { answersOf } from './paper';
import { askPaper, type ExamPlace, findExam } from './requests';
import { newSitting } from './sitting';

const place: ExamPlace = { studentId: '4117', acayr: '12', sid: '1', groupId: '1', courseId: '7101' };
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);

/** The exam on one more device. */
async function sit(minutes = 60) {
  const exam = await findExam(place, '3101');
  if (!exam) throw new Error('there is no such exam');
  const paper = await askPaper(place, exam);
  const begin = withCopy({ answers: {}, left: minutes * 60 }, paper.saved);
  const sitting = newSitting(accountOf(store.now()) as Account, { exam, place, paper }, begin);
  sitting.start();
  return sitting;
}

const savedAt = (portal: Portal) => {
  const { performance = [] } = onlineExamPapers(portal.world)[0]?.attempts['4117'] ?? {};
  return Object.fromEntries(Object.entries(answersOf(performance)).filter(([, given]) => given.length > 0));
};

test('an exam is saved each minute, first at :59 and then after a look at the portal; the time that is over hands it in', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const sitting = await sit(5);
  for (let minute = 0; minute < 5; minute++) {
    await seconds(30);
    sitting.answer('10', [String(minute)]);
    await seconds(30);
  }
  await seconds(10);
  expect(
    sent(portal, 'submitOnlineExam').map(({ submissionType, remainingTime }) => [
      submissionType,
      remainingTime,
    ]),
  ).toEqual([
    ...['4:59', '3:58', '2:58', '1:58', '0:58'].map((left) => ['Auto-save', left]),
    ['submit', '0:0'],
  ]);
});

test.each([5, 20, 35, 50])(
  'who goes on with a laptop %s seconds after a save, and comes back to the phone, loses nothing',
  async (pause) => {
    const portal = await freshDevice({ as: 'learner' });
    const phone = await sit();
    await seconds(61);
    phone.answer('10', ['phone']);
    await seconds(pause);
    const laptop = await sit();
    await seconds(20);
    laptop.answer('20', ['laptop']);
    await seconds(70);
    laptop.answer('10', ['laptop']);
    laptop.answer('30', ['laptop']);
    await seconds(20);
    phone.answer('40', ['phone']);
    await seconds(180);
    const all = { 10: ['laptop'], 20: ['laptop'], 30: ['laptop'], 40: ['phone'] };
    expect(savedAt(portal)).toEqual(all);
    phone.handIn();
    await seconds(60);
    expect(savedAt(portal)).toEqual(all);
    expect(laptop.now().over).toBe(true);
  },
);

test('a phone whose time is up waits for the laptop, though nothing was changed there until then', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit(5);
  await seconds(20);
  phone.answer('10', ['phone']);
  await seconds(80);
  const laptop = await sit(5);
  while (laptop.now().left > 10) {
    await seconds(10);
    laptop.touch();
  }
  expect(phone.now().over).toBe(true);
  expect(
    sent(portal, 'submitOnlineExam').filter(({ submissionType }) => submissionType === 'submit'),
  ).toEqual([]);
});

test('the last answer, given back at the phone, outlives what the laptop saves after that', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  await seconds(70);
  const laptop = await sit();
  for (let answers = 0; answers < 5; answers++) {
    await seconds(42);
    laptop.answer('10', [String(answers)]);
  }
  await seconds(15);
  phone.answer('20', ['phone']);
  await seconds(180);
  expect(savedAt(portal)).toEqual({ 10: ['4'], 20: ['phone'] });
});

test('one answer at the laptop, while the phone is locked for a minute, isn’t saved over', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  await seconds(100);
  phone.answer('10', ['phone']);
  phone.goAway();
  await seconds(25);
  const laptop = await sit();
  await seconds(15);
  laptop.answer('20', ['laptop']);
  laptop.goAway();
  await seconds(10);
  phone.touch();
  phone.answer('30', ['phone']);
  await seconds(180);
  expect(savedAt(portal)).toEqual({ 10: ['phone'], 20: ['laptop'], 30: ['phone'] });
});

test('an old save that reaches the portal late takes no answer away', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  await seconds(30);
  phone.answer('10', ['old']);
  await seconds(40);
  const attempt = onlineExamPapers(portal.world)[0]?.attempts['4117'] ?? {};
  const late = { ...attempt };
  phone.answer('10', ['new']);
  phone.answer('20', ['new']);
  await seconds(60);
  phone.answer('30', ['new']);
  await seconds(60);
  Object.assign(attempt, late);
  phone.touch();
  await seconds(70);
  expect(savedAt(portal)).toEqual({ 10: ['new'], 20: ['new'], 30: ['new'] });
});

test('a save that is long on its way brings no earlier answer back', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  phone.answer('10', ['a']);
  await seconds(70);
  phone.answer('10', ['b']);
  answerFrom({ fetch: (request) => wait(25_000).then(() => portal.fetch(request)) });
  await seconds(80);
  answerFrom(portal);
  await seconds(15);
  phone.answer('10', ['a']);
  await seconds(150);
  expect(savedAt(portal)).toEqual({ 10: ['a'] });
});

test('the last answer before the phone is put away follows a save that is still under way', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  await seconds(70);
  phone.answer('10', ['a']);
  answerFrom({ fetch: (request) => wait(5000).then(() => portal.fetch(request)) });
  await seconds(58);
  phone.answer('20', ['b']);
  phone.goAway();
  await seconds(15);
  expect(savedAt(portal)).toEqual({ 10: ['a'], 20: ['b'] });
});

test('a learner who hands in doesn’t wait for long for what another device may have saved', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  phone.answer('10', ['a']);
  portal.switches.once('getStudentAssignedOnlineExamQuestionList', { slow: 50_000 });
  phone.handIn();
  await seconds(20);
  expect(onlineExamPapers(portal.world)[0]?.attempts['4117']).toHaveProperty('handedIn');
});

test('on a slow line, too, a learner hears that the exam has arrived though the answer got lost', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  portal.switches.once('submitOnlineExam', 'lose');
  answerFrom({ fetch: (request) => wait(20_000).then(() => portal.fetch(request)) });
  phone.handIn();
  await seconds(120);
  expect(deliveryOf(keyOf('3101'))).toMatchObject({ state: 'done' });
});

test('where the portal’s copy can’t be read, the answers are saved all the same', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const phone = await sit();
  portal.switches.once('getStudentAssignedOnlineExamQuestionList', 'fail', 10);
  for (let minute = 0; minute < 5; minute++) {
    await seconds(60);
    phone.answer('10', ['phone']);
  }
  expect(savedAt(portal)).toEqual({ 10: ['phone'] });
});

describe('the portal’s copy', () => {
  const asked: Standing = { answers: { 1: ['a'] }, left: 60, copy: { 1: ['a'] }, arrived: true };
  const here: Standing = { ...asked, answers: { 1: ['b'] } };

  test.each([
    { what: 'from before a save that got lost', standing: withSent(here), theirs: ['a'], counts: 'b' },
    {
      what: 'of a save whose answer got lost',
      standing: { ...withSent(here), answers: { 1: ['c'] } },
      theirs: ['b'],
      counts: 'c',
    },
    { what: 'of another device', standing: withSent(here), theirs: ['d'], counts: 'd' },
    { what: 'in other letters', standing: withSent(here), theirs: [' B'], counts: 'b' },
  ])('$what', ({ standing, theirs, counts }) => {
    expect(withCopy(standing, { answers: { 1: theirs }, left: 90 })).toMatchObject({
      answers: { 1: [counts] },
      left: 60,
    });
  });

  test('counts with its time where it holds no answers, and takes no time that was only rounded away', () => {
    expect(withCopy({ answers: {}, left: 90 }, { left: 60 }).left).toBe(60);
    expect(withCopy({ ...asked, left: 100, copyLeft: 110 }, { answers: { 1: ['a'] }, left: 60 }).left).toBe(
      100,
    );
  });

  test('yields to what was answered here since, and keeps what it doesn’t tell', () => {
    expect(withCopy(here, { answers: { 1: ['d'], 2: ['d'] } }, true).answers).toEqual({ 1: ['b'], 2: ['d'] });
    expect(withCopy(here, { answers: { 2: ['d'] } }).answers).toEqual({ 1: ['b'], 2: ['d'] });
  });
});
