/*
 * Serves learners and parents their sessions, attendance and syllabus, with a few settings that
 * others ask for too. The session lists share one path: the learner is looked up, the sessions are
 * picked, `sessionRecord` shapes each and `sessionList` adds their order. Attendance figures are
 * worked out from `attendanceCounts` at each request. Most handlers only read; marking attendance
 * writes into the session itself, and a resync is handed to `startResync`.
 */
import { leaveSettings } from '#portal/features/leave/leaveData';
import { type Handlers, ok, open, own, refused } from '#portal/handlers';
import { linkRecord, recordingsRecord } from '#portal/institute/classLinks';
import { batchOf, curriculum, type Topic } from '#portal/institute/courses';
import { fullName, type Learner } from '#portal/institute/people';
import {
  attendanceCounts,
  attendanceOf,
  attendanceText,
  filesPath,
  heldSessions,
  sessionById,
  sessionsOf,
  startResync,
  type TeachingSession,
  teaching,
} from '#portal/institute/teachingSessions';
import { byId, sameId } from '#portal/lists';
import { part, type World } from '#portal/world';

/** Whether the institute hides the attendance in the lists of subjects. */
export const attendanceHidden = part(() => ({ value: false }));

/**
 * Two of three is 66.666…, which becomes 6666.67, then 6667, then 66.67.
 */
const twoDecimals = (value: number) => Math.round(value * 100) / 100;

/** A session as learners and parents get it; `ofSubject`: the lists of one name its day too, and write links as text. */
function sessionRecord(world: World, learner: Learner, session: TeachingSession, ofSubject = false) {
  // Rules are kept by group id. A group without any falls back to `open` for the display access
  // below.
  const { rules } = teaching(world);
  const { subjects, batches } = curriculum(world);
  // Subject, group and teacher may each be missing; the fields built from them then stay undefined
  // instead of failing.
  const subject = byId(subjects, session.subjectId);
  const group = byId(world.groups, subject?.groupId);
  const teacher = byId(world.faculty, session.facultyId);
  // The same record goes out as an object in the lists by date and as JSON text in those of one
  // subject. A missing one is an empty string in both.
  const write = (record: object | undefined) =>
    ofSubject && record ? JSON.stringify(record) : (record ?? '');
  // A session without a batch is sent with batch id `'0'` and an empty name, so clients needn't
  // handle a missing value there.
  return {
    sessionId: session.id,
    facultyId: session.facultyId,
    faculty_name: teacher && `${teacher.salutation} ${fullName(teacher)}`,
    ...(ofSubject && { proposed_date: session.date }),
    start_time: session.start,
    end_time: session.end,
    session_type: session.type,
    subjectId: session.subjectId,
    subjectName: subject && `${subject.name} (${subject.code})`,
    subjecttype: subject?.type,
    subjectchoice: subject?.choice,
    groupId: subject?.groupId,
    groupName: group?.name,
    sessionSid: group?.streamId,
    sid: group?.streamId,
    batchId: session.batchId ?? '0',
    batchName: byId(batches, session.batchId)?.name ?? '',
    attendanceStatus: attendanceOf(session, learner.id),
    absent_students: attendanceText(session),
    isLeaveAdded: learner.id in session.onLeave,
    session_learner_display_access:
      rules[subject?.groupId ?? '']?.session_learner_display_access.status ?? 'open',
    completionStatus: session.completed ? 'completed' : '',
    cancelstatus: session.cancelled ? 'cancel' : '',
    inprogressTopicIdArray: session.topicsInProgress,
    completedTopicIdArray: session.topicsCompleted,
    customvclinkjson: write(linkRecord(session.onlineClass)),
    zoomMeeting: session.zoomLink && { data: { join_url: session.zoomLink } },
    recordinglinkjson: write(session.recordings.length ? recordingsRecord(session.recordings) : undefined),
    attachment: session.files,
    attachmentPath: world.url(filesPath(session)),
  };
}

/**
 * The separate list of ids carries the order, since JavaScript objects put integer-like keys in
 * ascending order: records 12 and 7 come out of `data` as 7, 12, but stay 12, 7 in
 * `sorted_session_ids`.
 */
function sessionList(records: { sessionId: string }[]) {
  return {
    data: Object.fromEntries(records.map((record) => [record.sessionId, record])),
    sorted_session_ids: records.map(({ sessionId }) => sessionId),
  };
}

/**
 * Calls itself for the subtopics, handing down its own id as their parent, so the tree keeps its
 * full depth. Topics at the top have the parent `'0'`.
 */
const topicRecord = ({ id, name, hours, subTopics }: Topic, parentId = '0'): object => ({
  topic: name,
  parent_topic_id: parentId,
  hours: String(hours),
  subTopicData: Object.fromEntries(subTopics.map((one) => [one.id, topicRecord(one, id)])),
});

/**
 * An unknown subject gives an empty syllabus, not a refusal. The order puts each topic before its
 * direct subtopics: topic 1 with 2 and 3, then topic 4, gives 1, 2, 3, 4. Deeper levels appear
 * only within `data`.
 */
function syllabus(world: World, subjectId: unknown) {
  const topics = byId(curriculum(world).subjects, subjectId)?.topics ?? [];
  return ok({
    data: Object.fromEntries(topics.map((topic) => [topic.id, topicRecord(topic)])),
    order_numberwise_sorted_topic_id: topics.flatMap(({ id, subTopics }) => [
      id,
      ...subTopics.map((one) => one.id),
    ]),
  });
}

/** Lectures, tutorials and revisions with attendance, as learners and their parents see them. */
export const lectures: Handlers = {
  'api-app/academicPlanning/session.php': {
    getLearnerAssignedDateWiseSessionDetails: own(
      'studentid',
      ({ payload, world }) => {
        // The cast drops the undefined case, so the code after it relies on the learner existing.
        const learner = byId(world.learners, payload.studentid) as Learner;
        // Both ends of the range count, so equal dates ask for a single day.
        const found = sessionsOf(world, learner).filter(
          ({ date }) => date >= payload.fromDate && date <= payload.toDate,
        );
        return ok(sessionList(found.map((session) => sessionRecord(world, learner, session))));
      },
      'parents',
    ),
  },
  'api-app/instructor/academicPlaning.php': {
    getPlanningConfigurationRules: ({ payload, world }) => {
      const { rules } = teaching(world);
      // Groups of the stream that have no rules are left out, rather than sent with an empty set.
      const groups = world.groups.filter(({ id, streamId }) => sameId(streamId, payload.sid) && rules[id]);
      // Each rule is copied before its group id is added, which keeps that id out of the shared
      // rules.
      const rulesOf = (groupid: string) =>
        Object.fromEntries(
          Object.entries(rules[groupid] ?? {}).map(([name, rule]) => [name, { ...rule, groupid }]),
        );
      return ok({ data: Object.fromEntries(groups.map(({ id }) => [id, rulesOf(id)])) });
    },
  },
  'api-app/instructor/subject.php': {
    getSubjectSyllabus: open(({ payload, world }) => syllabus(world, payload.subjectid)),
  },
  'api-app/learner/subject_api.php': {
    getSubjectSyllabus: ({ payload, world }) => syllabus(world, payload.subjectid),
    getLearnerAssignedSubjectSessionList: own(
      'studentId',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.studentId) as Learner;
        // The totals come from the same learner and subject as the list, but are counted apart
        // from it, not from its records.
        const counts = attendanceCounts(world, learner, payload.subjectid);
        return ok({
          ...sessionList(
            heldSessions(world, learner, payload.subjectid).map((session) =>
              sessionRecord(world, learner, session, true),
            ),
          ),
          totalSession: counts.total,
          totalAbsentSession: counts.absent,
          totalNotYetUpdatedSession: counts.notUpdated,
        });
      },
      'parents',
    ),
    planning_GetStudentSubjectwiseAttendance: own(
      'studentId',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.studentId) as Learner;
        // The subjects arrive as JSON text, and each one asked for gets a row, even with no
        // attendance taken.
        const wanted: { subject_id: string }[] = JSON.parse(payload.subjectData);
        const rows = wanted.map(({ subject_id }) => {
          const { present, absent } = attendanceCounts(world, learner, subject_id);
          // Sessions not yet updated stay out of the total: 3 present, 1 absent and 2 not updated
          // make 3 of 4, or 75 percent.
          const total = present + absent;
          return {
            id: subject_id,
            present,
            total,
            percent: total ? twoDecimals((present / total) * 100) : 0,
          };
        });
        // The average is taken over subjects, not sessions, and skips those with nothing recorded,
        // which would pull it down as 0. With 3 of 4 and 1 of 1 it is (75 + 100) / 2 = 87.5,
        // though 4 of 5 sessions would be 80.
        const taken = rows.filter(({ total }) => total > 0);
        const sum = taken.reduce((before, { percent }) => before + percent, 0);
        return ok({
          averageAttendance: taken.length ? twoDecimals(sum / taken.length) : 0,
          data: Object.fromEntries(
            rows.map(({ id, present, total, percent }) => [
              id,
              { presentSessionsCount: present, totalsessions: total, percentage: percent },
            ]),
          ),
        });
      },
      'parents',
    ),
  },
  'api-app/learner/academicplanning.php': {
    MarkStudentAttendance: own(
      'studentId',
      ({ payload, world }) => {
        const session = sessionById(world, payload.sessionId);
        const learner = byId(world.learners, payload.studentId) as Learner;
        // `includes` compares by identity, so `sessionById` and `sessionsOf` have to hand out the
        // same session objects; copies from either would have every mark refused.
        if (!session || !sessionsOf(world, learner).includes(session))
          return refused('This session is not one of yours.');
        // The first mark stands. A learner already marked, by QR code for instance, keeps that
        // mark, and asking again still succeeds.
        session.markedBy[learner.id] ??= 'online';
        return ok();
      },
      'parents',
    ),
  },
  'api-app/accessRequest/accessRequest.php': {
    // The kind of account decides the answer: faculty get the leave settings, all others the
    // switch for showing attendance.
    getManagementModuleWiseAccessList: ({ account, world }) =>
      ok({
        data:
          account.kind === 'faculty'
            ? { leave_management: leaveSettings(world) }
            : { academic_planning: { display_student_attendance: attendanceHidden(world).value } },
      }),
  },
  'api-app/learner/resyncStudentAttendance.php': {
    AcademicPlanning_resyncStudentAttendance: own('studentId', ({ payload, world }) => {
      const batches = Object.entries(payload.subjectWiseBatchIdObject ?? {});
      // Every batch sent must be the learner's own for that subject; where the learner has none,
      // the sent id is compared with 0. An empty or missing object has nothing to check and
      // passes.
      const wrong = batches.find(
        ([subjectId, batchId]) => !sameId(batchOf(world, subjectId, payload.studentId)?.id ?? 0, batchId),
      );
      // Refusing comes before `startResync`, so a single wrong batch keeps the whole resync from
      // starting.
      if (wrong) return refused('One of the batches is not yours.');
      startResync(world, payload.studentId, payload.groupId);
      return ok();
    }),
  },
};
