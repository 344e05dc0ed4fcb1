/*
 * Checks the rules behind the learner's screens with small hand-made records: attendance averages,
 * running lectures, absence lists, session order, poll deadlines, the spread of topics, class
 * links and short times. The cases sit mostly at the edges, such as nothing taken yet, the exact
 * end of a lecture, duplicate ids and broken JSON. Each test calls the rule directly and renders
 * nothing.
 */
import { onlineClass, recordings } from '../shared/classLinks';
import { sessionsInOrder } from '../shared/sessionsInOrder';
import { proposedSyllabus } from './details/syllabus';
import { attendanceAmong } from './marks';
import { endOf, type SessionPoll } from './polls/polls';
import { isRunning, type LearnerSession } from './sessions';
import { attendanceIn, semesterAttendance } from './subjects/attendance';
import type { LearnerSubject } from './subjects/subjects';
import { shortTime } from './times';

/**
 * The cast lets a test name just the fields its rule reads; the others are undefined at run time
 * in spite of the type.
 */
const session = (more: Partial<LearnerSession>) => more as LearnerSession;

/**
 * Mixes texts and numbers on purpose of the rule under test, which parses each count through a
 * text first.
 */
const subject = (present: number, absent: number, total: number, notUpdated: number) =>
  ({
    presentSession: String(present),
    absentSession: absent,
    TotalSession: String(total),
    notUpdatedSession: notUpdated,
  }) as unknown as LearnerSubject;

test('a subject without attendance leaves the average alone, one of absences lowers it', () => {
  // The percentages are 62.50 and 100.00; the third subject has 2 lectures, both not updated, so
  // it is left out and the average is 162.5 / 2 = 81.25.
  const subjects = [subject(5, 3, 10, 2), subject(4, 0, 4, 0), subject(0, 0, 2, 2)];
  expect(semesterAttendance(subjects)).toEqual({
    total: 16,
    present: 9,
    absent: 3,
    notUpdated: 4,
    average: '81.25',
  });
  // Two absences and no presence count as 0%, so the divisor grows to three: 162.5 / 3 = 54.17.
  expect(semesterAttendance([...subjects, subject(0, 2, 2, 0)]).average).toBe('54.17');
  // 1 of 32 is exactly 3.125, which rounds up to two decimals.
  expect(attendanceIn(subject(1, 31, 32, 0)).percent).toBe('3.13');
});

test.each([
  ['2027-01-15', true],
  ['2027-01-16', false],
  ['2027-01-14', false],
])('at half past ten on the 15th a lecture of %s is running: %s', (date, running) => {
  // Neither the lecture's times nor the dates below name a zone, so both are local; the month 0 is
  // January.
  const lecture = session({ date, start: '10:00:00', end: '11:00:00' });
  const canceled = { ...lecture, cancelstatus: 'cancel' };
  expect(isRunning(lecture, new Date(2027, 0, 15, 10, 30))).toBe(running);
  // The end is exclusive: at 11:00 sharp the lecture no longer runs unless extra minutes are
  // allowed.
  expect(isRunning(lecture, new Date(2027, 0, 15, 11, 0))).toBe(false);
  expect(isRunning(canceled, new Date(2027, 0, 15, 10, 30))).toBe(false);
});

test.each([
  ['NONE', undefined],
  ['', 'Present'],
  ['112,120', 'Present'],
  ['120,12', 'Absent'],
])('the absent learners "%s" tell of learner 12: %s', (absent, attendance) => {
  // Ids must match as a whole: 12 is not found in "112,120" although its digits are. An empty list
  // means nobody was absent, unlike "NONE".
  expect(attendanceAmong(absent, 12)).toBe(attendance);
});

test('lists each session once, in the order given', () => {
  // Session 8 is missing from the order and 5 has no record, so neither appears; the repeated 9 is
  // listed once, with its id still a text.
  const data = { 7: { sessionId: 7 }, 9: { sessionId: '9' }, 8: { sessionId: 8 } };
  const sessions = sessionsInOrder({ data, sorted_session_ids: ['9', 7, 9, 5] });
  expect(sessions.map(({ sessionId }) => sessionId)).toEqual(['9', 7]);
});

test.each([
  ['2027-01-02 10:30:00', '05:00'],
  ['02 Jan 2027 02:30 PM', '09:00'],
  ['2027-01-02T10:30:00Z', '10:30'],
  ['soon', undefined],
])('a poll until "%s" closes at %s in London', (pollValidTillFormatted, time) => {
  // Times without a zone are expected five and a half hours ahead of UTC, so 10:30 becomes 05:00,
  // while a trailing Z is kept as UTC. For "soon" both sides are undefined.
  const end = endOf({ pollValidTillFormatted } as SessionPoll);
  expect(end?.toISOString()).toBe(time && `2027-01-02T${time}:00.000Z`);
});

test('spreads topics over the regular sessions by their length', () => {
  const times = [
    ['A', 'regular', '10:00:00', '11:00:00'],
    ['T', 'tutorial', '10:00:00', '11:00:00'],
    ['B', 'regular', '11:00:00', '10:00:00'],
    ['C', 'regular', '10:00:00', '11:30:00'],
  ];
  const sessions = times.map(([sessionId, sessionType, start, end]) =>
    session({ sessionId, sessionType, start, end }),
  );
  // Topic 1 has subtopics, so these are planned in its place and its own 9 hours don't appear in
  // the result.
  const topic = (hours: string, subTopicData = {}) => ({ topic: '', hours, subTopicData });
  const topics = {
    1: topic('9', { 11: topic('0.5'), 12: topic('1') }),
    2: topic('0'),
    3: topic('2'),
  };
  // Topic 2 has zero hours and "gone" has no record, so both drop out. The tutorial T gets no
  // topics, and topic 3 is spread over two sessions.
  const order = ['1', '11', '12', '2', '3', 'gone'];
  expect(proposedSyllabus(sessions, { topics, order, completed: [] })).toEqual({
    A: ['11', '12'],
    B: ['3'],
    C: ['3'],
  });
});

test('reads links as records and as JSON text, and leaves out what is empty or broken', () => {
  // The one detail has neither title nor value, so the expected list of details is empty.
  const record = { link: 'javascript:alert(1)', requiredjson: { 1: { title: '', value: '' } } };
  const live = onlineClass({ customvclinkjson: JSON.stringify(record) });
  expect(live).toEqual({ link: 'javascript:alert(1)', details: [] });
  expect(onlineClass({ customvclinkjson: '{"link":' })).toBeUndefined();
  const recordinglinkjson = { 1: { recodingLink: '' }, 2: { recodingLink: 'https://video.example/2' } };
  expect(recordings({ recordinglinkjson }).map(({ link }) => link)).toEqual(['https://video.example/2']);
  expect(recordings({ recordinglinkjson: 'null' })).toEqual([]);
});

test.each([
  ['14:05:00', '2:05 PM'],
  ['12:30:00', '12:30 PM'],
  ['09:05:00', '09:05 AM'],
])('%s is shown as %s', (time, shown) => {
  expect(shortTime(time)).toBe(shown);
});
