/*
 * Serves the teacher's side of assignments: the sets of the subjects taught, their papers, the
 * work handed in and the marks, along with subjects by group. Grading alters the very Work records
 * that assignments.ts creates, so a learner's next list shows the new marks. Several replies are
 * objects keyed by id. JavaScript lists number-like keys in ascending order, so sortedUniqueIds
 * carries the intended order beside them.
 */
import { type Handlers, notAllowed, ok, only, open, refused } from '#portal/handlers';
import { coursesOf, coursesTaught, curriculum, studentsTaught } from '#portal/institute/courses';
import { fullName } from '#portal/institute/people';
import { byId, pageOf, sameId } from '#portal/lists';
import { day } from '#portal/text';
import type { World } from '#portal/world';
import { type AssignmentSet, allAssignments, subjectOf, type Work } from './assignmentSets';
import { newWork } from './assignments';

/**
 * Gives the part after the last slash, as "files/a.pdf" gives "a.pdf". A missing path gives an
 * empty name.
 */
const nameOf = (path = '') => path.split('/').at(-1) ?? '';

/**
 * Answers given in the application take precedence; without them performance holds the bare name
 * of the uploaded file.
 */
const workRecord = (world: World, studentId: string, work: Work) => ({
  studentId,
  unique_id: work.id,
  marks: work.marks,
  instructor_review: work.comment,
  evaluation: work.evaluation,
  performance: work.performance ?? nameOf(work.file),
  serverpath: world.url('files'),
});

/** The learners who use the application and have the set. */
const learnersOf = (world: World, set: AssignmentSet) =>
  studentsTaught(world, {
    yearId: subjectOf(world, set)?.yearId,
    groupId: set.groupId,
    batchId: '',
    subjectId: '',
  })
    .map(({ id }) => id)
    .filter((id) => byId(world.learners, id));

/**
 * Describes one assignment with its sets. The common fields, such as dates, marks and subject, are
 * read from the first set, so the sets passed together should agree in them.
 */
function assignmentRecord(world: World, sets: AssignmentSet[]) {
  // The list must not be empty: the cast only satisfies the type checker, and subjectOf would
  // throw on a missing set.
  const [first] = sets as [AssignmentSet];
  const subject = subjectOf(world, first);
  return {
    unique_id: first.parentId,
    title: first.title,
    addedon: day(first.addedOn),
    group_name: byId(world.groups, first.groupId)?.name,
    subject_code: subject?.code,
    subject_name: subject?.name,
    subject_type: subject?.type,
    subject_choice: subject?.choice,
    batch_name: '',
    valid_from: day(first.from),
    valid_till: day(first.to),
    starttime: first.opens,
    endtime: first.closes,
    marks: `${first.marks}.00`,
    sid: '51',
    groupid: first.groupId,
    iid: '21',
    acayr: subject?.yearId,
    subjectid: first.subjectId,
    batchid: '',
    'sub-assignment-data': {
      data: Object.fromEntries(
        sets.map((set) => [
          set.id,
          {
            unique_id: set.id,
            title: 'Set 1',
            pattern: set.pattern,
            student_count: learnersOf(world, set).length,
          },
        ]),
      ),
      totalRecords: sets.length,
    },
  };
}

/** Teachers' assignments, with what the learners have handed in. */
export const grading: Handlers = {
  'api-app/instructor/assignments.php': {
    assignment_getFacultyAssignmentList: only('faculty', ({ payload, account, world }) => {
      // Ids of the subjects that the teacher has in the requested year; sets of other subjects are
      // left out whatever the filters say.
      const taught = coursesTaught(world, account.id, payload.acayr).map(({ subject }) => subject.id);
      // Group and subject narrow the list only if given, and the title matches on any part of it,
      // ignoring capitals.
      const found = allAssignments(world).filter(
        (set) =>
          taught.includes(set.subjectId) &&
          (!payload.groupId || sameId(set.groupId, payload.groupId)) &&
          (!payload.subjectId || sameId(set.subjectId, payload.subjectId)) &&
          set.title.toLowerCase().includes(String(payload.searchTitle).toLowerCase()),
      );
      const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
      // Counts the matches before paging, so that the number of pages can be worked out. The
      // entries are keyed by parentId, and assignmentRecord gets one set at a time.
      return ok({
        totalRecords: found.length,
        data: Object.fromEntries(page.map((set) => [set.parentId, assignmentRecord(world, [set])])),
        sortedUniqueIds: page.map(({ parentId }) => parentId),
      });
    }),
    getSubassignmentQuestionList: ({ payload, world }) => {
      const set = byId(allAssignments(world), payload.subassignmentId);
      if (!set) return refused('There is no such assignment.');
      // Copies each record before adding the set's id, so the stored paper stays as it was.
      const records = set.paper.map((record) => ({ ...record, subassignment_id: set.id }));
      return ok({
        data: Object.fromEntries(records.map((record) => [record.unique_id, record])),
        sortedUniqueIds: records.map(({ unique_id }) => unique_id),
      });
    },
    /** Learners see their own work, teachers that of everybody. */
    getAssignmentPerformance: ({ payload, account, world }) => {
      // Here paid is matched with the parent assignment, not with a set. The reply has two levels,
      // set id and then learner id.
      const sets = allAssignments(world).filter(({ parentId }) => sameId(parentId, payload.paid));
      // For anyone but a teacher the list of learners is just the account itself, whatever the
      // payload asks for.
      const records = (set: AssignmentSet) =>
        (account.kind === 'faculty' ? learnersOf(world, set) : [account.id]).flatMap((id) => {
          // A teacher gets a blank record for a learner without work, so the whole group appears.
          // A learner without work gets no entry. The blank record is not stored in the set.
          const work = set.work[id] ?? (account.kind === 'faculty' ? newWork(id) : undefined);
          return work ? [[id, workRecord(world, id, work)]] : [];
        });
      return ok({ data: Object.fromEntries(sets.map((set) => [set.id, Object.fromEntries(records(set))])) });
    },
    gradeStudentForAssignment: only('faculty', ({ payload, account, world }) => {
      // The payload is an array, of which the first grade is read.
      const [grade] = payload as unknown as Record<string, string>[];
      const set = byId(allAssignments(world), grade?.subAssignmentId);
      const taught = coursesTaught(world, account.id, subjectOf(world, set as AssignmentSet)?.yearId);
      // The subject has to be among those that the teacher has in its year.
      if (!grade || !set || !taught.some(({ subject }) => subject.id === set.subjectId)) return notAllowed();
      const work = set.work[String(grade.studentId)];
      // The id of the work must match too. A learner who appeared only with a blank record has no
      // stored work and is refused here.
      if (!work || !sameId(work.id, grade.uid)) return refused('There is nothing to grade.');
      // Missing fields become blank and overwrite earlier values, so a grade has to bring marks,
      // comment and evaluation each time.
      const { marks = '', comment = '', evaluation = '' } = grade;
      // Changes the stored record in place, which keeps the uploaded file or the answers.
      Object.assign(work, { marks: String(marks), comment, evaluation });
      return ok({ message: 'Marks have been saved successfully.' });
    }),
  },
  'api-app/instructor/subject.php': {
    getSubjectList: open(({ payload, world }) => {
      // The group ids may come as a JSON string or as an array; both end up as a list.
      const wantedGroups: unknown[] =
        typeof payload.gidArray === 'string' ? JSON.parse(payload.gidArray) : payload.gidArray;
      const record = (groupId: unknown) => {
        const subjects = curriculum(world).subjects.filter(
          (subject) => sameId(subject.groupId, groupId) && sameId(subject.yearId, payload.acayr),
        );
        // Subjects of one type, keyed by id. The type must match exactly, so a subject that is
        // neither "Theory" nor "Practical" appears in neither part. Courses without a batch add
        // nothing to batchdetails, which may thus be empty.
        const ofType = (type: string) =>
          Object.fromEntries(
            subjects
              .filter((subject) => subject.type === type)
              .map((subject) => [
                subject.id,
                {
                  id: subject.id,
                  name: subject.name,
                  type: subject.type,
                  batchdetails: coursesOf(world, subject).flatMap(({ batch }) =>
                    batch
                      ? [
                          {
                            Ubid: batch.id,
                            BatchName: batch.name,
                            FacultyData: batch.teacherIds.map((uid) => {
                              // If no teacher has this id, the uid is still listed and the name is
                              // undefined.
                              const teacher = byId(world.faculty, uid);
                              return { uid, name: teacher && fullName(teacher) };
                            }),
                          },
                        ]
                      : [],
                  ),
                },
              ]),
          );
        return { theoryData: ofType('Theory'), practicalData: ofType('Practical') };
      };
      // Each requested group gets an entry, even one without subjects, whose two parts are then
      // empty. A group asked for twice appears once.
      return ok(Object.fromEntries(wantedGroups.map((id) => [String(id), record(id)])));
    }),
  },
};
