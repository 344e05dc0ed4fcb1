import { act, screen, waitFor } from '@testing-library/react-native';
import { teaching } from '#portal/institute/teachingSessions';
import { createPortal, type Portal } from '#portal/portal';
import { goBack, navigationRef, resetTo } from '@/navigation';
import { openApp, reopenApp, sent } from '@/testing/openApp';
import { pickDay, pickTime, press } from '@/testing/press';
import { emptySession, errorsOf, payloadOf } from './newSession';

const action = 'addFacultyCreatedAcademicSessionMakeAPI';
const current = () => navigationRef.getCurrentRoute()?.name;

const open = (sessionType: 'Session' | 'Tutorial' | 'Revision', portal?: Portal) =>
  openApp({ as: 'faculty', at: 'SubjectSelection', params: { items: { sessionType } }, portal });

async function fillIn(date: string, start: string, end: string) {
  await screen.findByRole('button', { name: 'Create Session' });
  await pickDay('Date', date);
  await pickTime('Start Time', start);
  await pickTime('End Time', end);
}

test('a revision for chosen students keeps what was entered until it is created', async () => {
  const portal = await open('Revision');
  await press(/^CS501/);
  await fillIn('2027-03-01', '10:00', '09:45');
  await screen.findByText('End Date should be grater than start Date');
  await pickTime('End Time', '11:00');
  await press('Create Session');
  await screen.findByText('Please select students');
  await press(/^Syllabus/);
  await press('Keys and constraints', 'checkbox');
  await press('Done');
  await press(/^Students/);
  await press(/^Asha Kulkarni/, 'checkbox');
  await press('Done');

  const refusal = { success: 'false', message: 'The semester has ended.' };
  portal.switches.once(action, { reply: refusal });
  await press('Create Session');
  await screen.findByText(refusal.message, {}, { timeout: 8000 });

  await reopenApp();
  await act(() => resetTo({ name: 'SubjectSelection', params: { items: { sessionType: 'Revision' } } }));
  await press(/^CS501/);
  await screen.findByText('What you wrote before is here again.');
  portal.switches.once(action, 'lose');
  await press('Create Session');
  await waitFor(() => expect(current()).toBe('SubjectSelection'));
  expect(sent(portal, action)).toHaveLength(2);
  expect(sent(portal, action)[1]).toMatchObject({
    sid: '51',
    groupId: '503',
    batchId: 0,
    type: 'revision',
  });
  expect(teaching(portal.world).sessions.at(-1)).toMatchObject({
    date: '2027-03-01',
    start: '10:00:00',
    chosenIds: ['4117'],
    topicsPlanned: ['812'],
  });
});

test('a session over another one is created only when that is allowed', async () => {
  const portal = createPortal();
  const lecture = teaching(portal.world).sessions.find(({ subjectId }) => subjectId === '7101');
  await open('Session', portal);
  await press(/^CS501/);
  await fillIn(lecture?.date ?? '', '10:30', '11:30');
  await press('Create Session');
  await screen.findByText('Another session is planned at this time.');
  await act(async () => void goBack());
  await press('Stay');
  await press('Allow overlap with another session', 'switch');
  await press('Create Session');
  await waitFor(() => expect(current()).toBe('SubjectSelection'));
  expect(sent(portal, action)).toHaveLength(2);
});

test('the rules of the course decide what may be added to it', async () => {
  const portal = createPortal();
  const rules = teaching(portal.world).rules['503'];
  if (rules) rules.add_tutorial_access.status = 'block';
  await open('Tutorial', portal);
  await press(/^CS501/);
  await screen.findByText(/^You don't have access to add tutorial for selected course/);
  await press(/^CS302/);
  await waitFor(() => expect(current()).toBe('CreateNewSession'));
});

test('a tutorial needs a syllabus, and says whether there is one', () => {
  const filled = { ...emptySession, date: '2027-03-01', start: '10:00', end: '10:00' };
  const errors = (sessionType: 'Session' | 'Tutorial', hasSyllabus: boolean) =>
    Object.values(errorsOf(filled, { sessionType, hasSyllabus }));
  expect(errors('Session', false)).toEqual([]);
  expect(errors('Tutorial', true)).toEqual(['Please select syllabus']);
  expect(errors('Tutorial', false)).toEqual([expect.stringMatching(/^Before adding tutorials/)]);
});

test.each([
  ['Session', [], ['all']],
  ['Revision', ['1'], ['1']],
  ['Revision', ['1', '2'], ['all']],
] as const)('a %s for %j is sent for %j', (sessionType, students, selectedStudent) => {
  const form = { ...emptySession, students: [...students] };
  expect(payloadOf(form, sessionType, ['1', '2'])).toMatchObject({ selectedStudent });
});
