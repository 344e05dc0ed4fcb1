import { chooseChildAndYear } from './childAndYear';
import type { ParentRecord, Stored } from './records';
import { store } from './store';

const parentData = { studentId: 1, parentId: 10, iid: 21, AcaYearId: 12, oldParentId: 10 };
const signedIn: Stored = {
  ParentDeatils: { parentData, tokenDetails: {} } as unknown as ParentRecord,
  stream_name: 'Computer',
  group_name: 'Semester 3',
  stream__id: '51',
  group__id: '501',
  studentDetails: { studentFirstName: 'Asha' },
  InstituteName: 'College',
};

beforeEach(async () => {
  await store.clear();
  await store.setAll(signedIn);
});

test.each([
  {
    name: 'another child brings its institute and year and leaves nothing of the one before',
    choice: {
      child: { studentId: '2', parentId: '20', InstituteId: '34' },
      year: { value: 32, label: '2026-27' },
    },
    person: { studentId: '2', parentId: '20', iid: '34', AcaYearId: 32 },
    rest: {
      acaYear: '32',
      stream_name: '',
      group_name: '',
      stream__id: '',
      group__id: '',
      studentDetails: {},
      InstituteName: '',
    },
  },
  {
    name: 'another year goes into the record too and ends the semester, not the child',
    choice: { year: { value: '11', label: '2025-26' } },
    person: { studentId: 1, parentId: 10, iid: 21, AcaYearId: '11' },
    rest: {
      acaYear: '11',
      academicYearText: '2025-26',
      stream__id: '',
      studentDetails: { studentFirstName: 'Asha' },
    },
  },
  {
    name: 'the same child and year again change nothing that belongs to them',
    choice: { child: { studentId: '1' }, year: { value: '12', label: '2026-27' } },
    person: { studentId: '1', parentId: 10, iid: 21 },
    rest: {
      acaYear: '12',
      stream_name: 'Computer',
      group__id: '501',
      studentDetails: { studentFirstName: 'Asha' },
    },
  },
])('$name', async ({ choice, person, rest }) => {
  await chooseChildAndYear(choice);
  expect(store.now().ParentDeatils?.parentData).toMatchObject({ ...person, oldParentId: 10 });
  expect(store.now()).toMatchObject(rest);
});

test('changes of one record at the same moment all stay', async () => {
  const rename = store.update('ParentDeatils', (record) => ({
    ...record,
    parentData: { ...record.parentData, fatherFirstName: 'Sanjay' },
  }));
  await Promise.all([rename, chooseChildAndYear({ year: { value: '11', label: '2025-26' } })]);
  expect(store.now().ParentDeatils?.parentData).toMatchObject({ fatherFirstName: 'Sanjay', AcaYearId: '11' });
});

test('nothing is kept for a parent who has signed out meanwhile', async () => {
  await store.clear();
  await chooseChildAndYear({ year: { value: '11', label: '2025-26' } });
  expect(store.now()).toEqual({});
});
