/*
 * Keeps a register of practical subjects by stream and year, and lets it be listed and changed.
 * `practicals` fills it from the curriculum and adds two subjects no semester has yet. The
 * handlers that change something alter the array or its entries in place, so later requests see it
 * only because `part` gives back the same array for a world. Subjects, semesters and faculty are
 * linked by ids alone.
 */
import { type Handlers, ok, open, type Payload, refused } from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import { fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { part, type World } from '#portal/world';

interface Practical {
  id: string;
  title: string;
  streamId: string;
  yearId: string;
  /** The semesters that have it. */
  groupIds: string[];
  /**
   * The faculty of a practical are set for each batch, not for the subject as a whole.
   */
  batches: { id: string; name: string; facultyIds: string[] }[];
}

/** The older portal keeps practicals in a register of its own. */
export const practicals = part((world): Practical[] => {
  const { subjects, batches } = curriculum(world);
  // The group and teacher lists are new arrays, so assigning or removing here leaves the
  // curriculum as it was.
  const taught = subjects
    .filter(({ type }) => type === 'Practical')
    .map(({ id, name, groupId, yearId }) => ({
      id,
      title: name,
      streamId: byId(world.groups, groupId)?.streamId ?? '',
      yearId,
      groupIds: [groupId],
      batches: batches
        .filter(({ subjectId }) => subjectId === id)
        .map((batch) => ({ id: batch.id, name: batch.name, facultyIds: [...batch.teacherIds] })),
    }));
  // Without a semester, such a subject shows in the list of its stream but not in that of any
  // group, until it is assigned to one.
  const free = (id: string, title: string, yearId: string): Practical => ({
    id,
    title,
    streamId: '51',
    yearId,
    groupIds: [],
    batches: [],
  });
  return [
    ...taught,
    free('7190', 'Web Technology Laboratory', '12'),
    free('7191', 'Microprocessors Laboratory', '11'),
  ];
});

/**
 * Several ids come in one text parted by commas: `7190,7191` gives two, a single number gives one.
 * Spaces are not trimmed.
 */
const ids = (text: unknown) => String(text).split(',');
/**
 * Stream and year must both match; the semester is left to the caller to narrow.
 */
const ofYear = (world: World, { sid, acayr }: Payload) =>
  practicals(world).filter(({ streamId, yearId }) => sameId(streamId, sid) && sameId(yearId, acayr));
const done = (message: string) => ok({ message });
const gone = () => refused('There is no such subject.');

/**
 * The new subject starts without semesters or batches, so it has to be assigned to a group before
 * the group's list shows it. Stream and year are stored as text, like those of the other entries.
 */
function add(world: World, { sid, acayr }: Payload, title: string) {
  const all = practicals(world);
  const id = String(7192 + all.length);
  all.push({ id, title, streamId: String(sid), yearId: String(acayr), groupIds: [], batches: [] });
}

/**
 * The payload keys change their case from one endpoint to the next (`subjectid`, `Subjectid`,
 * `SubjectId`) and are read exactly as spelled, so evening them out would break the lookups.
 */
export const practicalSubjects: Handlers = {
  'app/faculty/ManageSubject/GetGroupPracticalCourseList.php': {
    '': open(({ payload, world }) =>
      ok({
        practical: ofYear(world, payload)
          .filter(({ groupIds }) => groupIds.includes(String(payload.groupid)))
          .map(({ id, title, batches }) => ({
            Subjectid: id,
            SubjectTitle: title,
            batchdetails: batches.map((batch) => ({
              Ubid: batch.id,
              BatchName: batch.name,
              faculty: world.faculty
                .filter((one) => batch.facultyIds.includes(one.id))
                .map((one) => ({ uid: one.id, name: fullName(one) })),
            })),
          })),
      }),
    ),
  },
  'app/faculty/ManageSubject/GetStreamCourseList.php': {
    '': open(({ payload, world }) =>
      ok({ SubjectList: ofYear(world, payload).map(({ id, title }) => ({ id, title })) }),
    ),
  },
  'app/faculty/ManageSubject/GetStreamwisInstructorList.php': {
    '': open(({ payload, world }) =>
      ok({
        InstructorList: world.faculty
          .filter(({ streamIds }) => streamIds.includes(String(payload.sid)))
          .map((one) => ({ FacultyId: one.id, FacultyName: fullName(one) })),
      }),
    ),
  },
  'app/faculty/ManageSubject/AddNewSubjectToStream.php': {
    '': open(({ payload, world }) => {
      add(world, payload, payload.courseName);
      return done('Course added successfully.');
    }),
  },
  'app/faculty/ManageSubject/EditSubjectInStream.php': {
    '': open(({ payload, world }) => {
      const subject = byId(practicals(world), payload.subjectid);
      if (!subject) return gone();
      // This is the register's own entry, so the new title shows in the stream's list and in the
      // group's.
      subject.title = payload.courseName;
      return done('Subject updated successfully.');
    }),
  },
  'app/faculty/ManageSubject/DeleteSubjectFromStream.php': {
    '': open(({ payload, world }) => {
      const all = practicals(world);
      const at = all.findIndex(({ id }) => sameId(id, payload.Subjectid));
      // Needed before `splice`, which takes -1 as the last position and would remove the wrong
      // subject.
      if (at < 0) return gone();
      all.splice(at, 1);
      return done('Subject removed successfully.');
    }),
  },
  'app/faculty/ManageSubject/AssigneSubjectToGroup.php': {
    '': open(({ payload, world }) => {
      // Ids that match no subject are passed over, and the others are still assigned.
      for (const id of ids(payload.Subjectid))
        byId(practicals(world), id)?.groupIds.push(String(payload.groupid));
      return done('Subject assigned successfully.');
    }),
  },
  'app/faculty/ManageSubject/AddPreviousYearSubjectToCurrent.php': {
    '': open(({ payload, world }) => {
      // Only the title is carried over. The copy is a new entry in the stream and year of the
      // payload, and the old one stays untouched.
      for (const id of ids(payload.courseNameArray))
        add(world, payload, byId(practicals(world), id)?.title ?? '');
      return done('Subject added successfully.');
    }),
  },
  'app/faculty/ManageSubject/RemoveSubjectFromGroup.php': {
    '': open(({ payload, world }) => {
      const subject = byId(practicals(world), payload.Subjectid);
      if (!subject) return gone();
      // Takes the subject out of one semester only; it stays in the register and can be assigned
      // again.
      subject.groupIds = subject.groupIds.filter((id) => !sameId(id, payload.groupid));
      return done('Subject removed successfully.');
    }),
  },
  'app/faculty/ManageSubject/AssignFacultyToPracticalSubjectAndBatch.php': {
    '': open(({ payload, world }) => {
      const pairs: { subjectid: string; batchid: string }[] = JSON.parse(payload.SubjectAndbatchIdArray);
      // Every faculty id sent is added to every batch named. A pair whose subject or batch isn't
      // found is skipped.
      for (const { subjectid, batchid } of pairs) {
        const batch = byId(byId(practicals(world), subjectid)?.batches ?? [], batchid);
        // The set keeps anyone from being listed twice: a batch with 3 and 4 that is sent `4,5`
        // ends with 3, 4, 5.
        if (batch) batch.facultyIds = [...new Set([...batch.facultyIds, ...ids(payload.facultyidArray)])];
      }
      return done('Faculty assigned successfully.');
    }),
  },
  'app/faculty/ManageSubject/RemoveFacultyFromPracticalSubject.php': {
    '': open(({ payload, world }) => {
      const subject = byId(practicals(world), payload.SubjectId);
      // The batch is sought within its subject, and a missing subject counts as having none, so
      // one check covers both.
      const batch = byId(subject?.batches ?? [], payload.UniqueBatchId);
      if (!batch) return gone();
      batch.facultyIds = batch.facultyIds.filter((id) => !sameId(id, payload.facultyId));
      return done('Faculty removed successfully.');
    }),
  },
};
