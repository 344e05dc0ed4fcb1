/*
 * Answers which streams and groups a learner has in a year, and which subjects belong to chosen
 * groups. The first request narrows the world's groups to those of the year and nests them under
 * their streams; the second takes group ids and looks them up in the fixed table below. Both let
 * through only groups that the learner's year names. An unknown learner or year therefore gives
 * empty data, not an error.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';

/**
 * The optional fields are left out for the common case, and shown fills in 'Theory', 'regular' and
 * an empty batch.
 */
interface Subject {
  id: string;
  groupId: string;
  name: string;
  type?: 'Practical';
  choice?: 'elective';
  batch?: string;
}

/**
 * The groupId must match an id in world.groups, as the stream of a subject is found through its
 * group.
 */
const subjects: Subject[] = [
  { id: '7001', groupId: '501', name: 'Discrete Mathematics' },
  { id: '7002', groupId: '502', name: 'Data Structures' },
  { id: '7101', groupId: '503', name: 'Database Management Systems' },
  {
    id: '7102',
    groupId: '503',
    name: 'Data Communication and Computer Networks Laboratory',
    type: 'Practical',
    batch: 'Batch A',
  },
  { id: '7103', groupId: '503', name: 'Machine Learning', choice: 'elective', batch: 'Elective 1' },
  { id: '7300', groupId: '600', name: 'Workshop Practice', type: 'Practical', batch: 'Batch C' },
  { id: '7301', groupId: '601', name: 'Engineering Drawing' },
  { id: '7801', groupId: '900', name: 'Science' },
  { id: '7901', groupId: '901', name: 'Mathematics' },
  { id: '7902', groupId: '901', name: 'Marathi' },
];

/**
 * Subject 7001 comes out as 'Theory', 'regular' and no batch; 7103 as 'Theory', 'elective' and
 * 'Elective 1'. The stream is handed in because a subject doesn't know it.
 */
const shown = (subject: Subject, streamid: string) => ({
  subjectid: subject.id,
  subject_name: subject.name,
  subject_type: subject.type ?? 'Theory',
  subject_choice: subject.choice ?? 'regular',
  batch_name: subject.batch ?? '',
  streamid,
  groupid: subject.groupId,
});

/** A learner's semesters in a year, and the subjects of each. */
export const semesterSubjects: Handlers = {
  'api-app/learner/StudentStreamAndGroupSetting.php': {
    getLearnerYearStreamGroupList: own(
      'studentId',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.studentId);
        const year = learner?.years.find(({ yearId }) => sameId(yearId, payload.yearId));
        // Without a year the test is undefined for each group, so none is kept and the streams
        // below end up empty too.
        const groups = world.groups.filter(({ id }) => year?.groupIds.includes(id));
        // Derived from the groups just found, so a stream appears only if the learner has a group
        // in it that year.
        const streams = world.streams.filter(({ id }) => groups.some(({ streamId }) => streamId === id));
        return ok({
          data: Object.fromEntries(
            streams.map(({ id, name, programme }) => [
              id,
              {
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
              },
            ]),
          ),
        });
      },
      'parents',
      'staff',
    ),
  },
  'api-app/learner/subject_api.php': {
    getLearnerAssignedSubjectList: own(
      'learnerid',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.learnerid);
        const year = learner?.years.find(({ yearId }) => sameId(yearId, payload.acayr));
        // Stream id first, then group id, then the list of subjects.
        const data: Record<string, Record<string, object[]>> = {};
        // The ids arrive as the JSON text of an array. Turning each into a string lets [503] and
        // ["503"] both match the string ids of the table.
        for (const groupId of JSON.parse(payload.groupIdArray).map(String)) {
          const streamId = byId(world.groups, groupId)?.streamId ?? '';
          const found = subjects.filter((subject) => subject.groupId === groupId);
          // Skipping here keeps groups of other years out, and also keeps empty lists out of the
          // answer.
          if (!year?.groupIds.includes(groupId) || found.length === 0) continue;
          // The spread keeps the groups already gathered for this stream; a plain assignment would
          // leave only the last one.
          data[streamId] = { ...data[streamId], [groupId]: found.map((subject) => shown(subject, streamId)) };
        }
        return ok({ data });
      },
      'parents',
    ),
  },
};
