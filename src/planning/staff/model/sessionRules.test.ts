import type { AssignedCourse } from './courses';
import {
  cancelRefusal,
  createRefusal,
  deleteRefusal,
  editRefusal,
  linkRefusal,
  type Place,
  type PlanningConfigurationRules,
  refusedAtOnce,
  updateDeadline,
} from './sessionRules';
import type { PlanningSession } from './sessions';

const session: PlanningSession = {
  sessionId: '9',
  course: {} as AssignedCourse,
  date: '2024-03-05',
  start: '13:45',
  end: '14:45',
  sessionType: 'regular',
  ownerId: '311',
  ownerName: 'Dr. Vikram Joshi',
  completionStatus: '',
  teachingMethods: '',
};
const completed = { ...session, completionStatus: 'completed' };
const at = (clock: string) => new Date(`2024-03-05T${clock}`);

/** All open, but those named. */
const blocking = (...names: (keyof PlanningConfigurationRules)[]): PlanningConfigurationRules => ({
  add_all_session_access: { status: 'open' },
  add_session_access: { status: 'open' },
  add_tutorial_access: { status: 'open' },
  add_revision_access: { status: 'open' },
  ...Object.fromEntries(names.map((name) => [name, { status: 'block' }])),
});
const afterHours = (custom_value?: string | number) => ({
  ...blocking(),
  session_updation_after_hours_access: { status: 'block', custom_value },
});

test.each([
  ['18:30', '2024-03-05T18:30'],
  ['2.5', '2024-03-05T16:30'],
  ['3', '2024-03-05T17:00'],
  ['12', '2024-03-06T02:00'],
  ['0', '2024-03-05T00:00'],
  ['', '2024-03-05T00:00'],
])('a session until 14:45 with the after-hours value "%s" can be changed until %s', (value, deadline) => {
  expect(updateDeadline(session, value)).toEqual(new Date(deadline));
});

const both: Place[] = ['dayPlan', 'courseLectures'];
const blocked = /^Editing (blocked: session access restricted|not allowed for this session as Block)/;

test.each<
  [string, Place[], PlanningSession, PlanningConfigurationRules | undefined, string, RegExp | undefined]
>([
  ['no rules for the semester', both, session, undefined, '09:00:00', undefined],
  ['all is blocked', both, session, blocking('add_all_session_access'), '09:00:00', blocked],
  ['the last moment', both, session, afterHours('2.5'), '16:30:00', undefined],
  ['a minute late', both, session, afterHours('2.5'), '16:31:00', /Block session update access/],
  ['no value bars the whole day', both, session, afterHours(), '09:00:00', /Block session update access/],
  ['an open rule needs no value', both, session, blocking(), '23:00:00', undefined],
  [
    'completed',
    ['dayPlan'],
    completed,
    blocking('session_mark_as_complete_access'),
    '09:00:00',
    /mark as complete/,
  ],
  [
    'completed, in time',
    both,
    completed,
    { ...afterHours('18:30'), ...blocking('session_mark_as_complete_access') },
    '15:00:00',
    undefined,
  ],
  ['completed, in the older list', ['courseSessionList'], completed, afterHours('0'), '23:00:00', undefined],
  [
    'older list, the last second',
    ['courseSessionList'],
    session,
    afterHours('2.5'),
    '17:15:00.500',
    undefined,
  ],
  ['older list, a second late', ['courseSessionList'], session, afterHours('2.5'), '17:15:01', blocked],
  [
    'older list, a time of the day',
    ['courseSessionList'],
    session,
    afterHours('10:00'),
    '23:00:00',
    undefined,
  ],
])('changing a session: %s', (_, places, one, rules, clock, refusal) => {
  for (const place of places) {
    const answer = editRefusal(one, rules, { place, teacherId: 311, now: at(clock), device: at(clock) });
    if (refusal) expect(answer).toMatch(refusal);
    else expect(answer).toBeUndefined();
  }
});

test("a colleague's session is changed, cancelled and deleted only as far as the rules go", () => {
  const by = { place: 'dayPlan', teacherId: '312', now: at('09:00:00') } as const;
  expect(editRefusal(session, blocking(), by)).toBeUndefined();
  expect(editRefusal(session, blocking('multiple_faculties_edit_session'), by)).toBe(
    'Editing is blocked, as this session is created by Dr. Vikram Joshi',
  );
  expect(deleteRefusal(session, '312')).toMatch(/created by Dr. Vikram Joshi/);
  expect(deleteRefusal(completed, '311')).toMatch(/web portal/);
  // In the day plan it has been taken over.
  expect(linkRefusal(session, by)).toBeUndefined();
  expect(linkRefusal(session, { ...by, place: 'courseLectures' })).toMatch(/created by Dr. Vikram Joshi/);

  const restricted = blocking('restrict_session_cancellation');
  const own = (place: Place) => cancelRefusal(session, restricted, { place, teacherId: 311 });
  expect(own('dayPlan')).toBe('Session cancellation is restricted for this group.');
  expect(own('courseLectures')).toBe('Session cancellation is restricted for this group.');
  expect(own('courseSessionList')).toBeUndefined();
  expect(cancelRefusal(session, {}, { place: 'courseLectures', teacherId: 312 })).toMatch(
    /^Cancel not allowed/,
  );
});

test('a session of tomorrow by the trusted clock is refused before the rules are asked for', () => {
  const now = new Date('2024-03-04T23:59:00');
  expect(refusedAtOnce(session, 'dayPlan', { now })).toBe('Future session cannot be updated.');
  expect(refusedAtOnce(session, 'courseSessionList', { now })).toBeUndefined();
  const cancelled = { ...session, cancelstatus: 'cancel' };
  expect(refusedAtOnce(cancelled, 'dayPlan', { now: at('09:00') })).toMatch(/^The canceled session/);
  expect(refusedAtOnce(cancelled, 'courseLectures', { now: at('09:00') })).toBeUndefined();
});

test.each([
  [
    'Tutorial',
    'add_session_access',
    { courseSelection: true, courseLectures: true, courseSessionList: false },
  ],
  [
    'Tutorial',
    'add_tutorial_access',
    { courseSelection: false, courseLectures: false, courseSessionList: false },
  ],
  [
    'Session',
    'add_revision_access',
    { courseSelection: true, courseLectures: true, courseSessionList: true },
  ],
  [
    'Revision',
    'add_all_session_access',
    { courseSelection: false, courseLectures: false, courseSessionList: false },
  ],
] as const)('adding a %s while %s is blocked', (kind, rule, allowed) => {
  const places = Object.entries(allowed) as [keyof typeof allowed, boolean][];
  for (const [place, free] of places)
    expect([place, createRefusal(kind, blocking(rule), place) === undefined]).toEqual([place, free]);
  expect(createRefusal(kind, undefined, 'courseSelection')).toBeUndefined();
});
