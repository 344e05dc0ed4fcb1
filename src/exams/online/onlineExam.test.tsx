import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { type OnlineExam, onlineExamPapers } from '#portal/features/exams/examPapers';
import type { Portal } from '#portal/portal';
import { renewTokens } from '@/api/renewal';
import { go, resetTo } from '@/navigation';
import { lastingValues } from '@/platform/keyValue';
import { type Account, accountOf, kept, store } from '@/storage';
import { openApp, reopenApp, screen, sent, setAppState } from '@/testing/openApp';
import { pass, press } from '@/testing/press';

const learner = '4117';
const examOf = (portal: Portal, id = '3101') =>
  onlineExamPapers(portal.world).find((exam) => exam.id === id) as OnlineExam;
const attemptOf = (portal: Portal, id?: string) => examOf(portal, id).attempts[learner];
const submissions = (portal: Portal) =>
  portal.log.filter(({ payload }) => payload.submissionType === 'submit');

async function openList() {
  await press(/Semester 5/);
  await press(/^Database Management Systems/);
  await screen.findByText('Unit test 1: the relational model');
}

async function openDetails() {
  await openList();
  const [details] = await screen.findAllByRole('button', { name: 'View Details' });
  await act(async () => void (details && fireEvent.press(details)));
}

async function startExam() {
  await openDetails();
  await press('Start');
  await screen.findByText(/^Timer:/);
}

async function sitExam(change: (exam: OnlineExam) => void = () => {}) {
  const portal = await openApp({ as: 'learner', at: 'StudentPerformance' });
  change(examOf(portal));
  await startExam();
  return portal;
}

const submit = async () => {
  await press('Submit');
  await press('YES');
};

test('answers given without a network outlive a closed application and are handed in with score and time', async () => {
  const portal = await sitExam();
  await press('False', 'radio');
  portal.switches.offline();
  await press('Next');
  await press('First name', 'radio');
  await pass(75_000);

  await reopenApp();
  portal.switches.offline(false);
  await act(() => resetTo({ name: 'StudentPerformance' }));
  await startExam();
  await screen.findByText(/^Timer:18:[45]\d Min$/);
  await press('Next');
  expect(await screen.findByRole('radio', { name: 'First name', checked: true })).toBeTruthy();
  await press('Next');
  await press('Next');
  fireEvent.changeText(await screen.findByLabelText('Please enter Answer here....'), ' sql');
  await submit();
  await screen.findByText('Your exam has been submitted successfully.');
  expect(submissions(portal)).toHaveLength(1);
  expect(attemptOf(portal)).toMatchObject({
    score: 1.75,
    remainingTime: expect.stringMatching(/^18:[45]\d$/),
    performance: [{ s: 'c' }, { s: 'i' }, { a: [], s: 'i' }, { a: [' sql'], s: 'c' }, { s: 'i' }],
    handedIn: expect.any(Date),
  });
  expect(await kept.all(accountOf(store.now()) as Account)).toEqual({});
});

test.each([{ network: 'with' }, { network: 'without' }])(
  'time that runs out $network a network hands in once and locks the answers',
  async ({ network }) => {
    const portal = await sitExam((exam) => {
      exam.duration = 1;
    });
    await press('False', 'radio');
    if (network === 'without') portal.switches.offline();
    await pass(61_000);
    expect(await screen.findByRole('radio', { name: 'False' })).toBeDisabled();
    if (network === 'without') {
      await screen.findByText('Not submitted yet');
      await pass(60_000);
      portal.switches.offline(false);
      await pass(11_000);
    }
    await waitFor(() => expect(attemptOf(portal)?.handedIn).toBeDefined());
    await pass(60_000);
    expect(submissions(portal)).toHaveLength(1);
    expect(attemptOf(portal)).toMatchObject({ score: 1, remainingTime: '0:0' });
  },
);

test('a session that ends lets an exam be finished first', async () => {
  const portal = await sitExam();
  portal.switches.refuseRenewal();
  await act(async () => void (await renewTokens('learner')));
  await pass(1000);
  await press('False', 'radio');
  await submit();
  await screen.findByText('Submitted');
  expect(submissions(portal)).toHaveLength(1);
  await act(() => go('StudentPerformance'));
  await screen.findByText('Session Expired');
});

test('an exam that arrived, though its answer was lost, is not handed in again', async () => {
  const portal = await sitExam();
  portal.switches.once('submitOnlineExam', 'lose');
  await submit();
  await pass(11_000);
  await screen.findByText('Your exam has been submitted.');
  expect(submissions(portal)).toHaveLength(1);
});

test('a refused submission says so, also on the list, until the learner sends it again', async () => {
  const portal = await sitExam();
  portal.switches.once('submitOnlineExam', 'refuse');
  await submit();
  await screen.findByText('The portal refused this request.');
  portal.switches.once('submitOnlineExam', 'refuse');
  await press('Back');
  await screen.findByText('Not submitted yet');
  await press('Submit');
  await waitFor(() => expect(attemptOf(portal)?.handedIn).toBeDefined());
  await screen.findByText('Completed');
});

test('on a device that is full, everything that was answered is still handed in', async () => {
  const portal = await sitExam();
  await press('False', 'radio');
  jest.spyOn(lastingValues, 'write').mockRejectedValue(new Error('The device is full.'));
  await press('Next');
  await press('First name', 'radio');
  portal.switches.once('submitOnlineExam', 'refuse');
  await submit();
  await screen.findByText('The portal refused this request.');
  await press('Submit');
  await waitFor(() => expect(attemptOf(portal)?.handedIn).toBeDefined());
  expect(attemptOf(portal)?.performance?.[1]?.a).toHaveLength(1);
  jest.restoreAllMocks();
});

test('what was handed in before a crash is sent at the next start', async () => {
  const portal = await sitExam();
  portal.switches.offline();
  await submit();
  await screen.findByText('Not submitted yet');
  portal.switches.offline(false);
  await reopenApp();
  await waitFor(() => expect(attemptOf(portal)?.handedIn).toBeDefined());
  expect(submissions(portal)).toHaveLength(1);
});

test('an exam whose time was up is sent at the next start, also where the clock was set back', async () => {
  const portal = await sitExam((exam) => {
    exam.duration = 1;
  });
  portal.switches.offline();
  await pass(62_000);
  await screen.findByText('Not submitted yet');
  portal.switches.offline(false);
  jest.setSystemTime(Date.now() - minutes(5));
  await reopenApp();
  await waitFor(() => expect(attemptOf(portal)?.handedIn).toBeDefined());
});

const minutes = (count: number) => count * 60_000;
const fromNow = (count: number) => new Date(Date.now() + minutes(count));

/** Sits an exam until the application crashes, and opens the list once nobody can start the exam any more. */
async function leaveBehind(change: (exam: OnlineExam) => void, answer = 'False') {
  const portal = await sitExam(change);
  await press(answer, 'radio');
  portal.switches.offline();
  await reopenApp();
  examOf(portal).closes = fromNow(-1);
  return portal;
}

async function openListAgain(portal: Portal) {
  portal.switches.offline(false);
  await act(() => resetTo({ name: 'StudentPerformance' }));
  await openList();
}

test.each([
  { kind: 'An exam', change: { opens: fromNow(-30) } },
  { kind: 'A strict exam', change: { opens: fromNow(-10), strict: true } },
])('$kind that a crash has ended is saved, and handed in when its time is up', async ({ change }) => {
  const portal = await leaveBehind((exam) => Object.assign(exam, change));
  await openListAgain(portal);
  await screen.findByText('Your answers are saved.');
  expect(attemptOf(portal)?.score).toBe(1);
  expect(attemptOf(portal)?.handedIn).toBeUndefined();
  await pass(minutes(change.strict ? 11 : 20));
  await reopenApp();
  await waitFor(() => expect(attemptOf(portal)).toMatchObject({ score: 1, handedIn: expect.any(Date) }));
  await act(() => resetTo({ name: 'StudentPerformance' }));
  await openList();
  await screen.findByText('The time was up, so your answers were submitted.');
});

test('an exam goes on where another phone has saved it', async () => {
  const empty = [{ q: '10', a: [], s: 'i' }];
  const performance: { q: string; a: string[]; s: string }[] = [];
  const portal = await sitExam(({ questions: [first], attempts }) => {
    performance[0] = { q: String(first?.id), a: [String(first?.options[0]?.id)], s: 'c' };
    attempts[learner] = { performance, score: 1, remainingTime: '7:30' };
  });
  await screen.findByText(/^Timer:7:[23]\d Min$/);
  expect(await screen.findByRole('radio', { name: 'False', checked: true })).toBeTruthy();
  // That phone goes on while this one sleeps.
  Object.assign(attemptOf(portal) ?? {}, { performance: empty, remainingTime: '3:0' });
  await setAppState('background');
  await pass(90_000);
  await setAppState('active');
  await screen.findByText(/^Timer:[23]:\d\d Min$/);
  expect(screen.getByRole('radio', { name: 'False', checked: false })).toBeTruthy();
});

test('an answer is saved as soon as the application goes to the background', async () => {
  const portal = await sitExam();
  await pass(20_000);
  await press('False', 'radio');
  await setAppState('background');
  await pass(3000);
  expect(attemptOf(portal)?.score).toBe(1);
});

/** Another device saves everything right. */
function saveElsewhere(portal: Portal, remainingTime: string) {
  const performance = examOf(portal).questions.map(({ id, kind, options }) => ({
    q: id,
    a: kind === 'ONE-WORD' ? ['SQL'] : options.filter(({ right }) => right).map((option) => option.id),
    s: 'c',
  }));
  return Object.assign(attemptOf(portal) as object, { performance, score: 7, remainingTime });
}

test.each([
  { end: 'hands in what a second device had saved before it died, once its time has passed', pressed: false },
  { end: 'hands it in at once when the learner wants it', pressed: true },
])('a device that is offline when its time is up $end', async ({ pressed }) => {
  const portal = await sitExam((exam) => {
    exam.duration = 1;
  });
  await press('True', 'radio');
  await pass(15_000);
  portal.switches.offline();
  const attempt = saveElsewhere(portal, '0:50');
  await pass(60_000);
  await screen.findByText('Not submitted yet');
  portal.switches.offline(false);
  await screen.findByText(/^This exam was continued on another device\./, {}, { timeout: 12_000 });
  await pass(30_000);
  expect(attempt).not.toHaveProperty('handedIn');
  if (pressed) await press('Submit');
  else await pass(50_000);
  await screen.findByText('Submitted');
  expect(attempt).toMatchObject({ score: 7, handedIn: expect.any(Date) });
});

test.each([
  { copy: 'with more answers', change: (portal: Portal) => saveElsewhere(portal, '3:0') },
  {
    copy: 'with the same answers',
    change: (portal: Portal) => Object.assign(attemptOf(portal) as object, { remainingTime: '3:0' }),
  },
])(
  'an exam that was handed in on another device $copy ends here too, and nothing more is sent',
  async ({ change }) => {
    const portal = await sitExam();
    await press('True', 'radio');
    await pass(25_000);
    Object.assign(change(portal), { handedIn: new Date() });
    const saves = sent(portal, 'submitOnlineExam').length;
    await screen.findByText(/This exam has been submitted on another device\.$/, {}, { timeout: 61_000 });
    expect(sent(portal, 'submitOnlineExam')).toHaveLength(saves);
  },
);

test.each([
  { fails: 5, score: 7, what: 'hands in what was answered on another device since' },
  { fails: 50, score: 1, what: 'hands in after two minutes what is here, where nothing can be read' },
])('a phone that was left on a dead line $what', async ({ fails, score }) => {
  const portal = await sitExam((exam) => {
    exam.duration = 2;
  });
  await press('False', 'radio');
  await pass(minutes(1.9));
  const attempt = saveElsewhere(portal, '0:10');
  portal.switches.once('getStudentAssignedOnlineExamQuestionList', 'fail', fails);
  await pass(minutes(2.1));
  expect(attempt).toMatchObject({ score, handedIn: expect.any(Date) });
});

test('who comes back to a phone that had died finds what was answered on another device since', async () => {
  const portal = await sitExam();
  portal.switches.offline();
  await press('True', 'radio');
  await reopenApp();
  saveElsewhere(portal, '5:0');
  portal.switches.offline(false);
  await act(() => resetTo({ name: 'StudentPerformance' }));
  await startExam();
  expect(await screen.findByRole('radio', { name: 'False', checked: true })).toBeTruthy();
});

test('what was answered on another device since is never overwritten, and counts in the end', async () => {
  const portal = await leaveBehind((exam) => Object.assign(exam, { opens: fromNow(-30) }), 'True');
  const attempt = saveElsewhere(portal, '5:0');
  const later = attemptOf(portal)?.performance;
  await openListAgain(portal);
  await screen.findByText('Your answers are saved.');
  expect(attempt).toMatchObject({ performance: later });
  expect(attempt).not.toHaveProperty('handedIn');
  await pass(minutes(6));
  await press('Back');
  await openList();
  await waitFor(() =>
    expect(attempt).toMatchObject({ score: 7, performance: later, handedIn: expect.any(Date) }),
  );
});

test('the time of a strict exam runs for all at once, wherever the phone is and however late the exam opens', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPerformance' });
  const exam = examOf(portal);
  Object.assign(exam, { strict: true, duration: 30, opens: fromNow(-5) });
  await openDetails();
  await screen.findByText('25 Minutes');
  portal.switches.once('getStudentAssignedOnlineExamQuestionList', 'refuse');
  await press('Start');
  await screen.findByText(/^Exam details are not available/);
  await pass(minutes(10));
  await press('Retry');
  await screen.findByText(/^Timer:1[45]:/);
});

test('an exam that has ended while its details were open is not started', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPerformance' });
  await openDetails();
  examOf(portal).closes = fromNow(-1);
  await press('Start');
  await screen.findByText(/^The exam ended on/);
  expect(attemptOf(portal)?.startedAt).toBeUndefined();
});

test('a completed exam can be gone through with its solution', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPerformance' });
  await openList();
  await screen.findByText('Score: 5.75');
  portal.switches.once('getOnlineExamLearnerPerformance', { reply: { success: 'false' } });
  await press('View performance');
  await press('Retry');
  await screen.findByText('Entry test');
  expect(screen.getAllByText('Answer status: Correct')).toHaveLength(4);
  screen.getByText('Answer status: Incorrect');
  screen.getByText('Your answer: SQL');
  expect(screen.getByRole('radio', { name: 'First name' })).toBeChecked();
});

test('an exam that is sat stays until it is handed in; one that cannot be loaded lets go', async () => {
  await sitExam();
  await press('Back');
  await screen.findByText('Please complete the exam before leaving.');
  await press('OK');
  await screen.findByText(/^Timer:/);

  const portal = await openApp({ as: 'learner', at: 'StudentPerformance' });
  examOf(portal).questions = [];
  await openDetails();
  await press('Start');
  await screen.findByText(/^Questions not available for this exam\./);
  await press('Back');
  await screen.findByText('Unit test 1: the relational model');
});
