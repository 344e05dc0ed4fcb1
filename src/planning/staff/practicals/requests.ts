import { type Accept, type Call, orNone, readNow, send, toLoad } from '@/api';
import { isSameText, isYes, listIn, sameId, settings, toast } from '@/basics';
import type { Option } from '@/components';
import type { Id } from '@/storage';

/** The semester whose practicals are managed. */
export interface Semester {
  streamId: Id;
  yearId: Id;
  semesterId: Id;
}

export interface Practical {
  Subjectid: Id;
  SubjectTitle: string;
  batchdetails?: Batch[];
}

export interface Batch {
  Ubid: Id;
  BatchName: string;
  faculty?: Teacher[];
}

interface Teacher {
  uid: Id;
  name: string;
}

const call: Call = (folder, script, payload) =>
  send({
    account: 'none',
    server: settings.olderPortal,
    path: `${folder}${script}.php`,
    payload,
    body: 'fields',
    form: 'urlencoded',
    quiet: true,
  });
const folder = 'app/faculty/ManageSubject/';

/** The older portal writes "true" in any letter case, or means it. */
export const accept: Accept = ({ success }) => isYes(success);

export const groupList = 'GetGroupPracticalCourseList';
export const streamList = 'GetStreamCourseList';

export const getPracticals = ({ streamId, yearId, semesterId }: Semester) =>
  toLoad(
    call,
    folder,
    groupList,
    { sid: streamId, acayr: yearId, groupid: semesterId },
    ({ practical }) =>
      listIn<Practical>(practical).map((one) => ({
        ...one,
        batchdetails: listIn<Batch>(one.batchdetails).map((batch) => ({
          ...batch,
          faculty: listIn<Teacher>(batch.faculty),
        })),
      })),
    {
      accept,
      words: {
        failed: toast('No subject details available. Please connect with Team ORVASTINE.', 'long'),
      },
    },
  );

/** The practicals of the stream in a year, whether a semester has them or not. */
export const getStreamSubjects = ({ streamId }: Semester, yearId: Id) =>
  toLoad(
    call,
    folder,
    streamList,
    { sid: streamId, acayr: yearId, type: 'Practical' },
    ({ SubjectList }): Option<Id>[] =>
      listIn<{ id: Id; title: string }>(SubjectList).map(({ id, title }) => ({ value: id, label: title })),
    { accept },
  );

export const getInstructors = ({ streamId }: Semester) =>
  toLoad(
    call,
    folder,
    'GetStreamwisInstructorList',
    { sid: streamId },
    ({ InstructorList }): Option<Id>[] =>
      listIn<{ FacultyId: Id; FacultyName: string }>(InstructorList).map((one) => ({
        value: one.FacultyId,
        label: one.FacultyName,
      })),
    { accept },
  );

/** What is registered: for the stream, and of that for the semester. */
export interface Register {
  ofStream: Option<Id>[];
  ofSemester: Practical[];
}

export async function readRegister(semester: Semester): Promise<Register> {
  const [ofStream, ofSemester] = await Promise.all([
    orNone(readNow(getStreamSubjects(semester, semester.yearId))),
    orNone(readNow(getPracticals(semester))),
  ]);
  return { ofStream, ofSemester };
}

/** A change of the register: the script that does it, and its fields. */
export interface Change {
  script: string;
  fields: object;
  /** Whether the register says so. */
  isDone: (now: Register, before: Register) => boolean;
}

export const sendChange = ({ script, fields }: Change) => call(folder, script, fields);

const place = ({ streamId, yearId, semesterId }: Semester) => ({
  sid: streamId,
  acayr: yearId,
  groupid: semesterId,
});

const inStream = ({ ofStream }: Register, id: Id) => ofStream.find(({ value }) => sameId(value, id));
const inSemester = ({ ofSemester }: Register, id: Id) =>
  ofSemester.find(({ Subjectid }) => sameId(Subjectid, id));

const teaches = (now: Register, subject: Id, batch: Id, teacher: Id) =>
  listIn<Batch>(inSemester(now, subject)?.batchdetails)
    .filter(({ Ubid }) => sameId(Ubid, batch))
    .some(({ faculty = [] }) => faculty.some(({ uid }) => sameId(uid, teacher)));

/** Sent twice, these would stand there twice. */
const areNew =
  (names: string[]): Change['isDone'] =>
  (now, before) => {
    const added = now.ofStream.filter(({ value }) => !inStream(before, value));
    return names.every((name) => added.some(({ label }) => isSameText(label, name)));
  };

export const changes = {
  add: ({ streamId, yearId }: Semester, courseName: string): Change => ({
    script: 'AddNewSubjectToStream',
    fields: { sid: streamId, acayr: yearId, courseName, type: 'Practical' },
    isDone: areNew([courseName]),
  }),
  rename: ({ streamId, yearId }: Semester, subjectid: Id, courseName: string): Change => ({
    script: 'EditSubjectInStream',
    fields: { sid: streamId, acayr: yearId, courseName, subjectid },
    isDone: (now) => isSameText(inStream(now, subjectid)?.label, courseName),
  }),
  deleteFromStream: (Subjectid: Id): Change => ({
    script: 'DeleteSubjectFromStream',
    fields: { type: 'Practical', Subjectid },
    isDone: (now) => !inStream(now, Subjectid),
  }),
  assign: (semester: Semester, subjects: Id[]): Change => ({
    script: 'AssigneSubjectToGroup',
    fields: { ...place(semester), Subjectid: subjects.join(',') },
    isDone: (now) => subjects.every((id) => inSemester(now, id)),
  }),
  takeOver: ({ streamId, yearId }: Semester, subjects: Option<Id>[]): Change => ({
    script: 'AddPreviousYearSubjectToCurrent',
    fields: {
      sid: streamId,
      acayr: yearId,
      type: 'Practical',
      courseNameArray: subjects.map(({ value }) => value).join(','),
    },
    isDone: areNew(subjects.map(({ label }) => label)),
  }),
  removeFromSemester: (semester: Semester, Subjectid: Id): Change => ({
    script: 'RemoveSubjectFromGroup',
    fields: { ...place(semester), Subjectid },
    isDone: (now) => !inSemester(now, Subjectid),
  }),
  assignFaculty: (faculty: Id[], batches: { subjectid: Id; batchid: Id }[]): Change => ({
    script: 'AssignFacultyToPracticalSubjectAndBatch',
    fields: { facultyidArray: faculty.join(','), SubjectAndbatchIdArray: JSON.stringify(batches) },
    isDone: (now) =>
      batches.every(({ subjectid, batchid }) => faculty.every((id) => teaches(now, subjectid, batchid, id))),
  }),
  removeFaculty: (semester: Semester, SubjectId: Id, UniqueBatchId: Id, facultyId: Id): Change => ({
    script: 'RemoveFacultyFromPracticalSubject',
    fields: { UniqueBatchId, SubjectId, facultyId, ...place(semester) },
    isDone: (now) => !teaches(now, SubjectId, UniqueBatchId, facultyId),
  }),
};
