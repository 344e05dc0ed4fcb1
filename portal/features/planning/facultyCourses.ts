/*
 * Answers what a teacher's course pages ask: the tree of assigned courses, a subject's syllabus
 * with its progress, outcomes, teaching methods and class lists. Apart from the fixed outcomes and
 * methods kept here, the data comes from the institute's modules and is reshaped into the field
 * names that each script expects. courseTree and topicRecord build nested records keyed by id,
 * while classList makes a handler around a given record writer, so that several scripts can share
 * one way of reading the payload.
 */
import { type Asked, type Handlers, ok, only, open } from '#portal/handlers';
import {
  type Course,
  coursesTaught,
  curriculum,
  studentsTaught,
  type Topic,
} from '#portal/institute/courses';
import type { Student } from '#portal/institute/roll';
import { teaching } from '#portal/institute/teachingSessions';
import { byId } from '#portal/lists';
import { part, type World } from '#portal/world';

type Records = Record<string, object>;

interface Semester {
  groupname: string;
  theory: Records;
  practical: Record<string, { batchName: string; subjects: Records }>;
}

/** Courses under their streams, semesters and batches. */
function courseTree(world: World, courses: Course[]) {
  const streams: Record<string, { streamName: string; groups: Record<string, Semester> }> = {};
  for (const { subject, batch } of courses) {
    const group = byId(world.groups, subject.groupId);
    const stream = byId(world.streams, group?.streamId);
    // A course whose semester or stream can't be found is left out of the tree without an error.
    if (!group || !stream) continue;
    streams[stream.id] ??= { streamName: stream.name, groups: {} };
    const { groups = {} } = streams[stream.id] ?? {};
    // Reuses the semester that an earlier course has opened, so a second course of the same group
    // joins the first and doesn't replace it.
    const semester = groups[group.id] ?? { groupname: group.name, theory: {}, practical: {} };
    groups[group.id] = semester;
    if (batch) semester.practical[batch.id] ??= { batchName: batch.name, subjects: {} };
    // The batch decides the place, not subject.type: a course with a batch goes under practical,
    // one without goes under theory. Object.assign then writes into that very object, which is
    // already part of the tree; the empty fallback only satisfies the type, since the batch entry
    // was made just above.
    const list = batch ? semester.practical[batch.id]?.subjects : semester.theory;
    Object.assign(list ?? {}, {
      [subject.id]: {
        subjectName: subject.name,
        subjectType: subject.type,
        subjectChoice: 'regular',
        subjectChoiceBySource: subject.choice === 'elective' ? 'ELECTIVE' : '',
        courseCode: subject.code,
      },
    });
  }
  return streams;
}

const outcomes = part(() => ({
  course: [
    {
      uid: '1',
      userid: 'CO501.1',
      value: 'Model the data of an organisation, and say why it isn\'t a "table".',
    },
    { uid: '2', userid: 'CO501.2', value: 'Write queries in relational algebra and in SQL.' },
  ],
  unit: [
    {
      uid: '11',
      userid: 'UO501.1a',
      value:
        '<p>Find the <b>candidate keys</b> of a relation:</p><ul><li>by hand</li><li>by closure</li></ul>',
    },
  ],
}));

const teachingMethods = [
  { uniqueId: '21', method_name: 'Chalk and talk' },
  { uniqueId: '22', method_name: 'Presentation' },
  { uniqueId: '23', method_name: 'Group discussion' },
  { uniqueId: '24', method_name: 'Flipped classroom with videos and questions sent before' },
];

/**
 * Calls itself for subtopics, so the record nests as deep as the topic does. Only a topic without
 * subtopics carries a linkedUOText.
 */
function topicRecord({ name, hours, subTopics }: Topic): object {
  // The fraction of the hours becomes minutes: 1.5 gives hours '1' and minutes '30'. Rounding
  // removes floating-point remains, as (1.1 % 1) * 60 comes out slightly above 6.
  const minutes = Math.round((hours % 1) * 60);
  return {
    topic: name,
    hours: String(Math.floor(hours)),
    minutes: String(minutes),
    linkedCOText: 'CO501.1',
    linkedUOText: subTopics.length ? '' : 'UO501.1a',
    subTopicData: Object.fromEntries(subTopics.map((one) => [one.id, topicRecord(one)])),
  };
}

/**
 * Pads the id to six digits behind 72, so id 4117 becomes 72004117; a longer id is kept whole.
 */
const prn = ({ id }: Student) => `72${id.padStart(6, '0')}`;

/** The lists of a class name their students in two ways. */
const student = (one: Student) => ({
  id: one.id,
  name: `${one.firstName} ${one.lastName}`,
  username: `S${one.id}`,
  prn: prn(one),
  rollno: one.rollNumber === 'null' ? '' : one.rollNumber,
  firstName: one.firstName,
  lastName: one.lastName,
});
/** Some read the one form of this answer, some the other. */
const learner = (one: Student) => ({
  ...student(one),
  learnerid: one.id,
  learnerfname: one.firstName,
  learnerlname: one.lastName,
});

/** The scripts agree on what they ask, but not on how it is called. */
const classList =
  (write: (one: Student) => object = student) =>
  ({ payload, world }: Pick<Asked, 'payload' | 'world'>) => {
    // Each name falls back on the one before it: with only gid 503 in the payload, groupId and
    // then groupid become 503. The order in the pattern matters, as a default can use only names
    // already bound. Defaults step in for undefined alone, so an empty string or null is passed on
    // as it is.
    const { acayr, gid, groupId = gid, groupid = groupId, batchId, batchid = batchId } = payload;
    const { subjectid, subid = subjectid } = payload;
    const found = studentsTaught(world, {
      yearId: acayr,
      groupId: groupid,
      batchId: batchid,
      subjectId: subid,
    });
    return ok({ studentList: found.map(write) });
  };

/** What a member of staff teaches: courses with their syllabus, outcomes and students. */
export const facultyCourses: Handlers = {
  'api-app/academicPlanning/V1/course/courseDashboard.php': {
    getPlanningFacultyAssignedCourses: only('faculty', ({ payload, account, world }) =>
      ok({ data: courseTree(world, coursesTaught(world, account.id, payload.acayr)) }),
    ),
  },
  'api-app/academicPlanning/V1/coursedashboard/syllabus/syllabus.php': {
    getSubjectSyllabus: only('faculty', ({ payload, world }) => {
      const topics = byId(curriculum(world).subjects, payload.subjectid)?.topics ?? [];
      // Takes the sessions of the subject whoever taught them and for whichever batch, so progress
      // is that of the subject as a whole.
      const taught = teaching(world).sessions.filter(
        ({ subjectId }) => subjectId === String(payload.subjectid),
      );
      // Object keys that look like integers are iterated in numeric order, so the separate id list
      // carries the order of the curriculum. The Set lists a topic once even if several sessions
      // completed it.
      return ok({
        data: Object.fromEntries(topics.map((topic) => [topic.id, topicRecord(topic)])),
        order_numberwise_sorted_topic_id: topics.map(({ id }) => id),
        completedTopicIdArray: [...new Set(taught.flatMap(({ topicsCompleted }) => topicsCompleted))],
      });
    }),
  },
  'api-app/instructor/outcome.php': {
    getCourseOutcome: only('faculty', ({ payload, world }) =>
      ok({ outcome: payload.subid === '7101' ? outcomes(world).course : [] }),
    ),
    getUnitAndPracticalOutcome: only('faculty', ({ payload, world }) =>
      ok({ UOPrO: payload.subid === '7101' ? outcomes(world).unit : [] }),
    ),
  },
  'api-app/instructor/academicPlaning.php': {
    getInstituteTeachingMethods: only('faculty', () =>
      ok({ data: Object.fromEntries(teachingMethods.map((method) => [method.uniqueId, method])) }),
    ),
  },
  'api-app/instructor/subject.php': {
    getStudentListOfSubject: open(classList(learner)),
    getInstructorAssignedCoursesOfAllStreams: only('faculty', ({ payload, account, world }) =>
      ok({
        data: coursesTaught(world, account.id, payload.acayr).map(({ subject, batch }) => ({
          SubjectId: subject.id,
          SubjectName: subject.name,
          SemesterId: subject.groupId,
          BatchId: batch?.id ?? '0',
        })),
      }),
    ),
    /** Of one semester, for taking over a colleague's session. */
    getFacultyAssignedSubjectwithGroup: only('faculty', ({ payload, account, world }) => {
      const mine = coursesTaught(world, account.id, payload.acayr).filter(
        ({ subject }) => subject.groupId === String(payload.gid),
      );
      const list = (type: 'Theory' | 'Practical') =>
        Object.fromEntries(
          mine
            .filter(({ subject }) => subject.type === type)
            .map(({ subject }) => {
              // A subject taught to two batches occurs twice in mine. Both rounds collect the same
              // two batches here and build equal entries, and Object.fromEntries keeps one of
              // them, with both batches inside.
              const own = mine.filter((course) => course.subject.id === subject.id);
              return [
                subject.id,
                {
                  subjectId: subject.id,
                  subjectName: subject.name,
                  subjectType: subject.type,
                  subjectChoice: subject.choice,
                  batch: Object.fromEntries(own.map(({ batch }) => [batch?.id, batch?.name])),
                },
              ];
            }),
        );
      return ok({ data: { [payload.gid]: { theory: list('Theory'), practical: list('Practical') } } });
    }),
  },
  'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php': {
    getStudentListBatchWise: only('faculty', classList()),
  },
  'api-app/academicPlanning/V1/course/manageElectiveCourse.php': {
    getElectiveSubjectStudentList: only('faculty', classList()),
  },
  'api-app/instructor/finalScore.php': {
    getStudentList: only('faculty', classList()),
    getElectiveSubjectStudentList: only('faculty', classList()),
  },
};
