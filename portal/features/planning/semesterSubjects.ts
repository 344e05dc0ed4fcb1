/*
 * Tells which streams, semesters, subjects and batches a learner has in a year, without changing
 * anything. `semestersByStream` serves both requests for the semesters, and `subjectsByGroup` both
 * for the subjects, where `countsOf` can be passed in to add attendance. Practical batches take a
 * path of their own through `batchRecord`. Some handlers refuse an unknown learner, while the
 * semester lists just come back empty.
 */
import { type Handlers, ok, open, own, refused } from '#portal/handlers';
import { batchOf, type Subject, subjectsOf } from '#portal/institute/courses';
import type { Learner } from '#portal/institute/people';
import { attendanceCounts } from '#portal/institute/teachingSessions';
import { byId, sameId } from '#portal/lists';
import type { World } from '#portal/world';

/** The learner's streams in a year with the semesters in each. */
function semestersByStream(world: World, learner: Learner | undefined, yearId: unknown) {
  // An unknown learner or year leaves this undefined; no group then matches, and the result is an
  // empty list.
  const year = learner?.years.find((one) => sameId(one.yearId, yearId));
  const groups = world.groups.filter(({ id }) => year?.groupIds.includes(id));
  // Starting from the world's streams names each one once, however many of the learner's semesters
  // it holds, and keeps the world's order.
  const streams = world.streams.filter(({ id }) => groups.some(({ streamId }) => streamId === id));
  return streams.map(({ id, name, programme }) => ({
    streamid: id,
    streamname: name,
    plStream: programme,
    groups: groups
      .filter(({ streamId }) => streamId === id)
      .map((group) => ({
        streamid: id,
        groupid: group.id,
        groupname: group.name,
        default_group: group.id === year?.defaultGroupId ? 'default' : '',
      })),
  }));
}

/** The subjects of the semesters asked for, by stream and semester. */
function subjectsByGroup(
  world: World,
  learner: Learner,
  { acayr, groupIdArray }: Record<string, string>,
  more: (subjectId: string) => object = () => ({}),
) {
  // Nested by stream id, then group id, each group holding a list of subjects.
  const data: Record<string, Record<string, object[]>> = {};
  // The ids arrive as JSON text. Without them nothing is wanted, so the answer is empty rather
  // than every semester.
  const wanted: unknown[] = JSON.parse(groupIdArray ?? '[]');
  for (const subject of subjectsOf(world, learner, acayr)) {
    if (!wanted.some((id) => sameId(id, subject.groupId))) continue;
    const streamid = byId(world.groups, subject.groupId)?.streamId ?? '';
    const batch = batchOf(world, subject.id, learner.id);
    // Both levels are created at the first subject that needs them, so a semester without subjects
    // has no key. Two subjects of group 3 in stream 51 end up together in `data['51']['3']`.
    data[streamid] ??= {};
    data[streamid][subject.groupId] ??= [];
    // What `more` returns is spread last, so a field of the same name there would replace the one
    // set here.
    data[streamid][subject.groupId]?.push({
      subjectid: subject.id,
      subject_name: subject.name,
      course_code: subject.code,
      subject_type: subject.type,
      subject_choice: subject.choice,
      batch_name: batch?.name ?? '',
      batchId: batch?.id,
      uniqueBatchId: batch?.id,
      streamid,
      groupid: subject.groupId,
      subjectGroupId: subject.groupId,
      ...more(subject.id),
    });
  }
  return data;
}

/**
 * Electives repeat the stream and group under two further names; regular subjects go without those
 * keys, so their presence tells the two apart.
 */
function batchRecord(world: World, learner: Learner, { id, groupId, choice }: Subject) {
  const batch = batchOf(world, id, learner.id);
  const streamId = byId(world.groups, groupId)?.streamId;
  return {
    subjectid: id,
    batchid: batch?.id,
    batchname: batch?.name,
    sid: streamId,
    groupid: groupId,
    ...(choice === 'elective' && { student_is_from_sid: streamId, student_is_from_groupid: groupId }),
  };
}

/**
 * Takes the world and learner first and returns a function of the subject id alone, which is the
 * shape `subjectsByGroup` expects for `more`. The counts are sent as text.
 */
const countsOf = (world: World, learner: Learner) => (subjectId: string) => {
  const { total, present, absent, notUpdated } = attendanceCounts(world, learner, subjectId);
  return {
    TotalSession: String(total),
    presentSession: String(present),
    absentSession: String(absent),
    notUpdatedSession: String(notUpdated),
  };
};

/** A learner's semesters in a year, and the subjects of each. Exams ask for them without saying who asks. */
export const semesterSubjects: Handlers = {
  'api-app/learner/StudentStreamAndGroupSetting.php': {
    getLearnerYearStreamGroupList: own(
      'studentId',
      ({ payload, world }) => {
        // The learner may be undefined here, which `semestersByStream` accepts.
        const streams = semestersByStream(world, byId(world.learners, payload.studentId), payload.yearId);
        return ok({ data: Object.fromEntries(streams.map((stream) => [stream.streamid, stream])) });
      },
      'parents',
      'staff',
    ),
  },
  'api-app/learner/generic_api.php': {
    getLearnerAcayrStreamGroupList: open(({ payload, world }) => {
      const streams = semestersByStream(world, byId(world.learners, payload.studentid), payload.acayr);
      return ok({
        assigned_streams_count: streams.length,
        data: Object.fromEntries(streams.map((stream) => [stream.streamid, stream])),
      });
    }),
    getLearnersAssignedBatches: open(({ payload, world }) => {
      const learner = byId(world.learners, payload.studentid);
      if (!learner) return refused('There is no such learner.');
      const practicals = subjectsOf(world, learner, payload.acayr).filter(({ type }) => type === 'Practical');
      // Called once for each choice, so electives and regular practicals are kept apart, each set
      // keyed by batch id.
      const batchesOf = (choice: Subject['choice']) => ({
        data: Object.fromEntries(
          practicals
            .filter((subject) => subject.choice === choice)
            .map((subject) => batchRecord(world, learner, subject))
            .map((batch) => [batch.batchid, batch]),
        ),
      });
      // Both kinds are present even when the learner has none; their `data` is then an empty
      // object.
      return ok({
        data: { elective_practical: batchesOf('elective'), regular_practical: batchesOf('regular') },
      });
    }),
  },
  'api-app/learner/subject_api.php': {
    getLearnerAssignedSubjectList: open(({ payload, world }) => {
      const learner = byId(world.learners, payload.learnerid);
      return learner
        ? ok({ data: subjectsByGroup(world, learner, payload) })
        : refused('There is no such learner.');
    }),
    getLearnerAssignedSubjectListWithAttendance: own(
      'learnerid',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.learnerid) as Learner;
        // The same subjects as in the plain list, with four attendance counts added to each
        // record.
        return ok({ data: subjectsByGroup(world, learner, payload, countsOf(world, learner)) });
      },
      'parents',
    ),
  },
};
