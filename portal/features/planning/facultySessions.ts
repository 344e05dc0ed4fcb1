/*
 * Lets teachers plan, move, record, cancel and delete sessions, and lists those sessions for the
 * calendar and the course pages. Sessions live in the shared list of teaching(world); the handlers
 * look them up there and change the objects in place, so later answers show the change. Handlers
 * that change an existing session go through ofSession, which finds it and asks mayChange first.
 * On the way out, about gathers the related records, and inCalendar, inCourse and inFull write
 * them in the forms that the scripts read; update and create turn the payload back into the stored
 * form.
 */
import { type Asked, type Handlers, notAllowed, ok, only, own, type Reply, refused } from '#portal/handlers';
import { linkRecord, readLink, readRecordings, recordingsRecord } from '#portal/institute/classLinks';
import { coursesTaught, curriculum, studentsTaught, type Topic } from '#portal/institute/courses';
import { type Faculty, fullName } from '#portal/institute/people';
import {
  attendanceText,
  filesPath,
  isTaken,
  planSession,
  sessionById,
  type TeachingSession,
  teaching,
} from '#portal/institute/teachingSessions';
import { byId, sameId } from '#portal/lists';
import { clockTime, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';
import { planningEvents } from './planningCalendar';

/** Who has connected a Zoom account on the institute's pages. */
export const zoomAccounts = part(() => new Set(['311']));

const time12 = (text: string) => clockTime(text).padStart(8, '0');
/** "1:30PM" gives "13:30:00". */
function time24(text: string) {
  const [, hours, minutes, half] = /^(\d+):(\d+)(AM|PM)$/.exec(text) ?? [];
  // Taking the hour modulo 12 first makes both twelves come out right: 12:05AM gives 0 + 0, so
  // 00:05:00, and 12:30PM gives 0 + 12, so 12:30:00.
  return `${String((Number(hours) % 12) + (half === 'PM' ? 12 : 0)).padStart(2, '0')}:${minutes}:00`;
}
const noDate = '0000-00-00';
const noTime = '00:00:00';

/**
 * Walks the topic tree depth first, so names come in curriculum order whatever the order of ids,
 * and a parent stands before its subtopics. Ids that match no topic are dropped without notice.
 */
const namesOf = (topics: Topic[], ids: string[]): string[] =>
  topics.flatMap(({ id, name, subTopics }) => [
    ...(ids.includes(id) ? [name] : []),
    ...namesOf(subTopics, ids),
  ]);

function about(world: World, session: TeachingSession) {
  const { subjects, batches } = curriculum(world);
  const subject = byId(subjects, session.subjectId);
  const group = byId(world.groups, subject?.groupId);
  const owner = byId(world.faculty, session.facultyId);
  const { chosenIds, batchId, subjectId } = session;
  // The empty object lets a session whose subject isn't found pass through with undefined ids.
  // Below, a chosen list counts even when it is empty, giving 0; only a session without chosenIds
  // counts the students of the course.
  const { yearId, groupId } = subject ?? {};
  return {
    subject,
    group,
    stream: byId(world.streams, group?.streamId),
    batch: byId(batches, batchId),
    ownerName: owner && `${owner.salutation} ${fullName(owner)}`,
    students: chosenIds?.length ?? studentsTaught(world, { yearId, groupId, batchId, subjectId }).length,
  };
}

const statusOf = ({ completed, cancelled }: TeachingSession) => ({
  completionStatus: completed ? 'completed' : '',
  cancelstatus: cancelled ? 'cancel' : '',
});

/** In the teacher's calendar. */
function inCalendar(world: World, session: TeachingSession) {
  const { subject, group, stream, batch, ownerName, students } = about(world, session);
  const { held, zoomLink, onlineClass } = session;
  return {
    ...statusOf(session),
    sessionId: session.id,
    proposedDate: session.date,
    starttime: session.start,
    endtime: session.end,
    ProposedStartTime: time12(session.start),
    ProposedEndTime: time12(session.end),
    sessiontype: session.type,
    selected_students: session.chosenIds?.join(',') ?? 'all',
    absentStudentId: attendanceText(session),
    subjectName: subject?.name,
    subjectid: subject?.id,
    subjectType: subject?.type,
    subjectChoice: 'regular',
    subjectChoiceBySource: subject?.choice,
    groupName: group?.name,
    groupid: group?.id,
    batchName: batch?.name ?? '',
    batchid: batch?.id ?? '0',
    streamName: stream?.name,
    sid: stream?.id,
    facultyid: session.facultyId,
    facultyName: ownerName,
    totalStudents: String(students),
    linked_teaching_methods: session.teachingMethodIds.join(','),
    completionDate: held?.date ?? noDate,
    completionStartTime: held?.start ?? noTime,
    completionEndTime: held?.end ?? noTime,
    MeetingType: zoomLink ? 'zoom' : onlineClass ? 'gmeet' : '',
    MeetingLink: zoomLink ?? onlineClass?.link ?? '',
  };
}

/** In the list of a course. */
function inCourse(world: World, session: TeachingSession) {
  const { subject, ownerName, students } = about(world, session);
  // Noon at +05:30 is 06:30 UTC on the same date, so the day doesn't slip to the one before, as
  // midnight at +05:30 would when read in UTC.
  return {
    ...statusOf(session),
    sessionId: session.id,
    OwnerId: session.facultyId,
    Owner: ownerName,
    ProposedDateRaw: session.date,
    ProposedDate: readableDay(new Date(`${session.date}T12:00:00+05:30`)),
    ProposedStartTime: time12(session.start),
    ProposedEndTime: time12(session.end),
    ProposedEndTimeRaw: `${session.end}.000000`,
    SessionType: session.type,
    ProposedTopic: namesOf(subject?.topics ?? [], session.topicsPlanned).join(', '),
    TotalStudent: students,
    attendance: attendanceText(session),
  };
}

/** With all that its teacher has recorded. */
function inFull(world: World, session: TeachingSession) {
  const { held, remarks, onlineClass, recordings } = session;
  // Starts from the record of inCourse, which also supplies the sessionId that keyed needs. Empty
  // remarks go out as the text 'null', and a missing link or an empty list of recordings as an
  // empty string, not as JSON.
  return {
    ...inCourse(world, session),
    SessionId: session.id,
    CompletionStatus: session.completed ? 'completed' : '',
    attendanceRemark: Object.keys(remarks).length ? remarks : 'null',
    selected_students: session.chosenIds?.join(',') ?? 'all',
    completion_date: held?.date ?? '',
    CompletionStartTime: held?.start ?? '',
    CompletionEndTime: held?.end ?? '',
    customvclinkjson: onlineClass ? JSON.stringify(linkRecord(onlineClass)) : '',
    recordinglinkjson: recordings.length ? JSON.stringify(recordingsRecord(recordings)) : '',
    completionLinkedSyllabusData: {
      inprogress: session.topicsInProgress,
      completed: session.topicsCompleted,
    },
    comment: session.comment,
    contentBeyondSyllabus: session.beyondSyllabus,
    linked_teaching_methods: session.teachingMethodIds.join(','),
    revision_tutorial_session_proposed_syllabus: session.topicsPlanned.join(','),
    studyMaterialLinks: session.materialLinks,
    attachment: session.files,
    attachmentPath: world.url(filesPath(session)),
    displayAttachmentToStudent: session.filesShown ? 1 : 0,
  };
}

/**
 * toSorted returns a copy, which leaves the stored list in its own order. Comparing as text is
 * right only while dates and times are zero-padded, with the year first, so code that stores them
 * must keep that form.
 */
const inOrder = (sessions: TeachingSession[]) =>
  sessions.toSorted((one, other) => `${one.date} ${one.start}`.localeCompare(`${other.date} ${other.start}`));

/**
 * A batchId that is 0, '0', empty or missing asks for the sessions of all batches, as Number gives
 * 0 or NaN for it.
 */
const ofCourse = (world: World, subjectId: unknown, batchId: unknown) =>
  inOrder(teaching(world).sessions).filter(
    (session) =>
      sameId(session.subjectId, subjectId) && (!Number(batchId) || sameId(session.batchId, batchId)),
  );

/**
 * For a repeated sessionId the last record wins. Integer-like keys don't keep the order of
 * insertion, so getTimeTable and planningGetSubjectSessionList send a sorted list of ids beside
 * the object.
 */
const keyed = (records: { sessionId: string }[]) =>
  Object.fromEntries(records.map((record) => [record.sessionId, record]));

/** Whoever planned a session may change it, and whoever teaches the course. */
const mayChange = (world: World, { id }: Faculty, session: TeachingSession) =>
  session.facultyId === id ||
  coursesTaught(world, id, byId(curriculum(world).subjects, session.subjectId)?.yearId).some(
    ({ subject, batch }) =>
      subject.id === session.subjectId && (!session.batchId || !batch || batch.id === session.batchId),
  );

/** For the teachers of the session that the payload names. */
export const ofSession = (
  answer: (session: TeachingSession, asked: Asked<Faculty>) => Reply,
  id: (payload: Asked['payload']) => unknown = ({ sessionId }) => sessionId,
) =>
  only('faculty', (asked) => {
    const session = sessionById(asked.world, id(asked.payload));
    if (!session) return refused('There is no such session.');
    // The planner of the session passes at once. Others need a course of the same subject, in that
    // subject's year, and the batches are compared only when both the session and the course have
    // one.
    return mayChange(asked.world, asked.account, session) ? answer(session, asked) : notAllowed();
  });

const firstOf =
  (field: string) =>
  (payload: Asked['payload']): unknown =>
    payload[field]?.[0];

const ids = (text: string) => text.split(',').filter(Boolean);
/**
 * Cuts to hours and minutes and sets the seconds to zero: 14:00 and 14:00:37 both become 14:00:00.
 * The hour must have two digits.
 */
const seconds = (time: string) => `${time.slice(0, 5)}:00`;

function update(session: TeachingSession, { payload, files, world }: Asked<Faculty>) {
  const taught = JSON.parse(payload.taughtSyllabus);
  const { completionStartTime: start, completionEndTime: end } = payload;
  // Checked before a file is stored or the session is touched. Times compare as text, and equal
  // ones are refused too. The completion times are checked only if there is a start; a start with
  // an empty end is refused, since '' sorts before it.
  if (payload.proposedEndTime <= payload.proposedStartTime || (start && end <= start))
    return refused('A session ends after it has begun.');
  for (const { name, type, bytes } of files)
    world.files.set(`${filesPath(session)}/${name}`, { type, bytes });
  // The new values are all worked out before Object.assign writes one of them, so JSON that can't
  // be parsed here leaves the session's fields as they were. A completed session stays completed,
  // whatever markAsCompleted says. held turns falsy when either completion time is empty. The
  // attachment list is rebuilt from storedAttachment and the new uploads, so a name the client
  // leaves out disappears from the session.
  Object.assign(session, {
    absentIds: payload.absentStudent === 'NONE' ? undefined : ids(payload.absentStudent),
    remarks: JSON.parse(payload.attendanceRemark),
    comment: payload.comment,
    beyondSyllabus: payload.contentBeyondSyllabus,
    completed: session.completed || payload.markAsCompleted === 'completed',
    date: payload.proposedDate,
    start: seconds(payload.proposedStartTime),
    end: seconds(payload.proposedEndTime),
    held: start && end && { date: payload.CompletionDate, start: seconds(start), end: seconds(end) },
    topicsInProgress: taught.inprogress,
    topicsCompleted: taught.completed,
    teachingMethodIds: ids(payload.teachingMethods),
    onlineClass: readLink(payload.customvclinkjson),
    recordings: readRecordings(payload.recordinglinkjson),
    chosenIds: payload.selectedStudent === 'all' ? undefined : ids(payload.selectedStudent),
    files: [...(payload.storedAttachment ?? []), ...files.map(({ name }) => name)],
    filesShown: payload.displayToStudent,
    materialLinks: payload.studyMaterialArr,
  } satisfies Partial<TeachingSession>);
  return ok({ message: 'Session updated successfully.' });
}

function create({ payload, account, world }: Asked<Faculty>) {
  const all = payload.selectedStudent.includes('all');
  const planned = {
    subjectId: String(payload.subjectId),
    facultyId: account.id,
    batchId: Number(payload.batchId) ? String(payload.batchId) : undefined,
    type: payload.type === 'session' ? 'regular' : payload.type,
    date: payload.date,
    start: seconds(payload.start_time),
    end: seconds(payload.end_time),
    topicsPlanned: payload.syllabus.map(String),
    chosenIds: all ? undefined : payload.selectedStudent.map(String),
  };
  // A session that isn't created is still answered with ok; the insertUniqueId of 0 marks the
  // failure.
  const notCreated = (message: string) => ok({ insertUniqueId: 0, message });
  if (payload.allowSessionOverlap !== 'allow' && isTaken(world, planned))
    return notCreated('Another session is planned at this time.');
  // Both ends of the event count: one from the 5th to the 7th blocks the 5th, 6th and 7th. Only
  // events with noLectures matter.
  const holiday = planningEvents(world).some(
    ({ from, to, noLectures }) => noLectures && from <= planned.date && planned.date <= to,
  );
  if (payload.createSessionOnEvent !== 'allow' && holiday)
    return notCreated('The institute has an event on this day.');
  return ok({ insertUniqueId: planSession(world, planned).id, message: 'Session created successfully.' });
}

/** Sessions as their teachers plan, hold and record them. */
export const facultySessions: Handlers = {
  'api-app/academicPlanning/V1/mycalendar/mycalendar.php': {
    getTimeTable: own('facId', ({ payload, world }) => {
      const found = inOrder(teaching(world).sessions).filter(
        ({ facultyId, date }) =>
          sameId(facultyId, payload.facId) && date >= payload.from && date <= payload.till,
      );
      return ok({
        data: keyed(found.map((session) => inCalendar(world, session))),
        sorted_session_ids: found.map(({ id }) => id),
      });
    }),
  },
  'api-app/academicPlanning/session.php': {
    planningGetSubjectSessionList: only('faculty', ({ payload, world }) => {
      const found = ofCourse(world, payload.subject_id, payload.batch_id);
      return ok({
        data: keyed(found.map((session) => inCourse(world, session))),
        sortedSessions: found.map(({ id }) => id),
      });
    }),
  },
  'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php': {
    getSubjectSessionList: only('faculty', ({ payload, world }) =>
      ok({
        sessions: keyed(
          ofCourse(world, payload.subid, payload.batchid).map((session) => inFull(world, session)),
        ),
      }),
    ),
  },
  'api-app/academicPlanning/V1/managesessions/managesessions.php': {
    addFacultyCreatedAcademicSessionMakeAPI: own('facultyId', (asked) => create(asked as Asked<Faculty>)),
  },
  'api-app/instructor/academicPlaning.php': {
    updateSubjectSessionDetails: ofSession(update),
    cancelAcademicPlanningSession: ofSession((session) => {
      session.cancelled = true;
      return ok();
    }, firstOf('sessionid_array')),
    deleteAcademicPlanningSession: ofSession((session, { world }) => {
      const { sessions } = teaching(world);
      // indexOf compares by identity, so sessionById must hand out the stored object itself. For a
      // copy it would give -1, and splice(-1, 1) would remove the last session of the list.
      sessions.splice(sessions.indexOf(session), 1);
      return ok();
    }, firstOf('sessionid_array')),
    LinkSessionToZoom: ofSession((session, { account, world }) => {
      if (!zoomAccounts(world).has(account.id))
        return ok({ data: 'Please connect your Zoom account first.' });
      session.zoomLink = `https://zoom.sahyadri.example/j/${session.id}`;
      return ok({ data: 'Session linked to Zoom successfully.' });
    }, firstOf('sessionIdArray')),
  },
  'app/faculty/CreateAndUpdateSession.php': {
    '': ofSession(
      (session, { payload: { sessionDate = '', startTime, endTime } }) => {
        // Pads month and day, so 7 becomes 07, because the stored date is compared as text in
        // sorting and range checks.
        const date = sessionDate.split('-').map((part: string) => part.padStart(2, '0'));
        if (sessionDate)
          Object.assign(session, { date: date.join('-'), start: time24(startTime), end: time24(endTime) });
        return ok({ message: 'Session updated successfully.' });
      },
      ({ sessionid }) => sessionid,
    ),
  },
};
