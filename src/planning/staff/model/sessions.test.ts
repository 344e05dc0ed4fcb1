import { assignedCourses, coursesFound } from './courses';
import { courseSession, sessionRecord, timetableSession } from './sessions';

const subject = (subjectName: string, more = {}) => ({
  subjectName,
  subjectType: 'Theory',
  subjectChoice: 'regular',
  ...more,
});

test('courses come stream by stream, theory first, and a practical once for each batch', () => {
  const networks = { 7102: subject('Networks', { courseCode: 'CS502' }) };
  const practical = {
    A: { batchName: 'Batch A', subjects: networks },
    B: { batchName: 'Batch B', subjects: networks },
  };
  const theory = {
    7101: subject('Databases', { subjectChoiceBySource: 'ELECTIVE' }),
    7100: subject('Basics1'),
  };
  const groups = { 503: { groupname: 'Semester 5', practical, theory } };
  const data = {
    12: { streamName: 'Computing', groups },
    3: { streamName: 'Arts', groups: { 9: { groupname: 'I' } } },
  };
  const courses = assignedCourses({ data });
  expect(courses.map(({ subjectName, batchName, batchId }) => [subjectName, batchName, batchId])).toEqual([
    ['Basics1', '', 0],
    ['Databases', '', 0],
    ['Networks', 'Batch A', 'A'],
    ['Networks', 'Batch B', 'B'],
  ]);
  expect(courses[1]?.subjectChoice).toBe('ELECTIVE');
  expect(coursesFound(courses, ' cs5 ')).toHaveLength(2);
  expect(coursesFound(courses, 'BASICS')).toHaveLength(1);
});

test('a session reads the same out of the timetable, the list of its course and its own record', () => {
  const planned = timetableSession({
    sessionId: '9001',
    proposedDate: '2024-03-05',
    starttime: '14:30:00',
    endtime: '15:30:00',
    sessiontype: 'regular',
    completionStatus: 'complete',
    facultyid: '311',
    facultyName: 'Dr. Vikram Joshi',
    absentStudentId: '4117',
    subjectid: '7101',
    subjectChoice: 'regular',
    subjectChoiceBySource: 'elective',
  });
  const record = {
    ProposedDateRaw: '2024-03-05',
    ProposedStartTime: '02:30 PM',
    ProposedEndTime: '03:30 PM',
    SessionType: 'regular',
    completionStatus: 'completed',
    OwnerId: '311',
    Owner: 'Dr. Vikram Joshi',
    attendance: '4117',
  };
  expect(planned.course).toMatchObject({ subjectId: '7101', subjectChoice: 'elective', batchId: 0 });
  expect(courseSession(planned.course, ['9001', record])).toEqual(planned);
  const fresh = sessionRecord(planned.course, '9001', { sessions: { 9001: record } });
  expect(fresh).toMatchObject(JSON.parse(JSON.stringify(planned)));
  expect(sessionRecord(planned.course, 9002, { sessions: { 9001: record } })).toBeUndefined();
});

test('one unreadable link takes nothing else with it, and a session not held yet has its planned times', () => {
  const record = {
    ProposedDateRaw: '2024-03-05',
    ProposedStartTime: '02:30 PM',
    ProposedEndTime: '03:30 PM',
    completion_date: '',
    CompletionStartTime: '14:35:00',
    CompletionEndTime: '00:00:00',
    completionLinkedSyllabusData: { inprogress: { 2: 814 }, completed: [] },
    customvclinkjson: '{"link":',
    recordinglinkjson: '{"1":{"recodingLink":"https://video.example/1"}}',
    attendanceRemark: 'null',
    comment: 'Board work',
  };
  expect(sessionRecord(timetableSession({}).course, 1, { sessions: { 1: record } })).toMatchObject({
    onlineClass: undefined,
    recordings: [{ link: 'https://video.example/1' }],
    comment: 'Board work',
    remarks: undefined,
    taughtSyllabus: { inprogress: ['814'], completed: [] },
    completion: { date: '2024-03-05', start: '14:35', end: '15:30' },
  });
});

test('one absent student, one chosen and one method come as numbers, and flags as texts', () => {
  const record = {
    attendance: 5002,
    selected_students: 5002,
    linked_teaching_methods: 3,
    completion_date: '0000-00-00',
    ProposedDateRaw: '2024-03-05',
    attendanceRemark: '{"5002":{"isLate":"false","isExcused":"true","remark":[]}}',
  };
  const { course } = timetableSession({});
  const found = sessionRecord(course, 1, { sessions: { 1: record } });
  expect(found).toMatchObject({
    attendance: '5002',
    selectedStudents: '5002',
    teachingMethods: '3',
    completion: { date: '2024-03-05' },
    remarks: { 5002: { isLate: false, isExcused: true, remark: '' } },
  });
  expect(sessionRecord(course, 1, { sessions: { 1: { attendance: '' } } })?.attendance).toBe('');
  expect(sessionRecord(course, 1, { sessions: { 1: {} } })?.attendance).toBeUndefined();
});
