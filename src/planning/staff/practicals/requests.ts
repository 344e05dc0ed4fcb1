import { type Accept, type Call, send, toLoad } from '@/api';
import { isYes, listIn, settings, toast } from '@/basics';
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

/** A change of the register: the script that does it, and its fields. */
export interface Change {
  script: string;
  fields: object;
}

export const sendChange = ({ script, fields }: Change) => call(folder, script, fields);

const place = ({ streamId, yearId, semesterId }: Semester) => ({
  sid: streamId,
  acayr: yearId,
  groupid: semesterId,
});

export const changes = {
  add: ({ streamId, yearId }: Semester, courseName: string): Change => ({
    script: 'AddNewSubjectToStream',
    fields: { sid: streamId, acayr: yearId, courseName, type: 'Practical' },
  }),
  rename: ({ streamId, yearId }: Semester, subjectid: Id, courseName: string): Change => ({
    script: 'EditSubjectInStream',
    fields: { sid: streamId, acayr: yearId, courseName, subjectid },
  }),
  deleteFromStream: (Subjectid: Id): Change => ({
    script: 'DeleteSubjectFromStream',
    fields: { type: 'Practical', Subjectid },
  }),
  assign: (semester: Semester, subjects: Id[]): Change => ({
    script: 'AssigneSubjectToGroup',
    fields: { ...place(semester), Subjectid: subjects.join(',') },
  }),
  takeOver: ({ streamId, yearId }: Semester, subjects: Id[]): Change => ({
    script: 'AddPreviousYearSubjectToCurrent',
    fields: { sid: streamId, acayr: yearId, type: 'Practical', courseNameArray: subjects.join(',') },
  }),
  removeFromSemester: (semester: Semester, Subjectid: Id): Change => ({
    script: 'RemoveSubjectFromGroup',
    fields: { ...place(semester), Subjectid },
  }),
  assignFaculty: (faculty: Id[], batches: { subjectid: Id; batchid: Id }[]): Change => ({
    script: 'AssignFacultyToPracticalSubjectAndBatch',
    fields: { facultyidArray: faculty.join(','), SubjectAndbatchIdArray: JSON.stringify(batches) },
  }),
  removeFaculty: (semester: Semester, SubjectId: Id, UniqueBatchId: Id, facultyId: Id): Change => ({
    script: 'RemoveFacultyFromPracticalSubject',
    fields: { UniqueBatchId, SubjectId, facultyId, ...place(semester) },
  }),
};
