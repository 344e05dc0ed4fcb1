/*
 * Runs the store against the device's storage and compares what it holds in memory with what lies
 * on the device. The first tests cover writers at the same moment, tokens and clearing, on a
 * device set up by `freshDevice`. Two more load the modules anew to control what the store finds
 * when it opens or rereads. The last ones call plain functions on hand-made values.
 */
import { keyValue } from '@/platform/keyValue';
import { freshDevice } from '@/testing/openApp';
import { academicYear, accountOf, assignedInstitutes, type Stored, store } from '.';

test('writers of one record at the same moment keep each other’s changes', async () => {
  await freshDevice({ as: 'faculty' });
  await Promise.all([
    store.update('facultyData', (record) => ({ ...record, salutation: 'Prof.' })),
    store.update('facultyData', (record) => ({ ...record, user_token: 'renewed' })),
    store.update('facultyData', (record) => ({ ...record, designation: 'Dean' })),
  ]);
  const changed = { salutation: 'Prof.', designation: 'Dean' };
  expect(store.now().facultyData).toMatchObject({ ...changed, user_token: 'renewed', firstName: 'Vikram' });
  // The token is missing from this check because `splitSecrets` takes `user_token` out of the text
  // that goes to `keyValue`.
  expect(JSON.parse((await keyValue.readAll()).facultyData ?? '')).toMatchObject(changed);
});

test.each(['learner', 'faculty', 'parent'] as const)(
  'no token of a %s lies readable on the device',
  async (kind) => {
    await freshDevice({ as: kind });
    const { studentData, facultyData, ParentDeatils, userToken } = store.now();
    const token = studentData?.userToken ?? facultyData?.user_token ?? ParentDeatils?.tokenDetails.user_token;
    const readable = JSON.stringify(await keyValue.readAll());
    // Shows that the account's data is there at all; otherwise the next check would pass on an
    // empty device.
    expect(readable).toContain(String(accountOf(store.now())?.userId));
    expect(readable).not.toContain(token);
    if (kind === 'parent') expect(userToken).toBe(token);
  },
);

test('a value written while the device is being cleared goes with the rest', async () => {
  await freshDevice({ as: 'learner' });
  // The clearing is queued first, so the write behind it finds no value in memory and leaves the
  // device alone.
  await Promise.all([store.clear(), store.set('acaYear', '11')]);
  // With no record left, `update` doesn't call the function, so a late token can't bring the
  // record back.
  await store.update('studentData', (record) => ({ ...record, userToken: 'late' }));
  expect(store.now()).toEqual({});
  expect(await keyValue.readAll()).toEqual({});
});

test('a record that an older version left incomplete is whole when it is read', async () => {
  // A fresh copy of the store hasn't opened yet, so `open` really reads what is written here
  // beforehand.
  await jest.isolateModulesAsync(async () => {
    const { keyValue }: typeof import('@/platform/keyValue') = require('@/platform/keyValue');
    const { photo, store }: typeof import('.') = require('.');
    const facultyData = { facultyUniqueId: 311, userDp: null, mobileNumber: 98, streamList: { 0: null } };
    await keyValue.write('facultyData', JSON.stringify(facultyData));
    await keyValue.write('ParentDeatils', 'null');
    await store.open();
    const { facultyData: read, ...rest } = store.now();
    expect(read).toMatchObject({ facultyUniqueId: 311, instituteName: '', mobileNumber: '98' });
    // The text 'null' parses to nothing, so `ParentDeatils` is absent from `rest`.
    expect([photo(store.now()), read?.streamList[0]?.Name, rest]).toEqual([undefined, '', {}]);
  });
});

test('what another tab chooses, or is the first to choose, stays there', async () => {
  await jest.isolateModulesAsync(async () => {
    const tabs: typeof import('@/platform/keyValue') = require('@/platform/keyValue');
    const watch = jest.spyOn(tabs, 'watchOtherTabs');
    const { store }: typeof import('.') = require('.');
    await store.setAll({ acaYear: '11', signInTime: '1' });
    await tabs.keyValue.write('acaYear', '12');
    await tabs.keyValue.write('stream__id', '7');
    await tabs.keyValue.write('lastUpdate', 'today');
    // Calls the listener that the store registered on opening, which queues another reading of the
    // device. The `set` below queues its write behind that, so the reading is over once it
    // resolves.
    watch.mock.calls[0]?.[0]();
    await store.set('semesterId', '3');
    // Both sides hold the sign-in time '1', so this tab's choices count: the year stays '11' and
    // the other tab's stream is left out, while `lastUpdate` comes through.
    expect(store.now()).toEqual({ acaYear: '11', signInTime: '1', lastUpdate: 'today', semesterId: '3' });
  });
});

const records = {
  studentData: { academicYear: '12' },
  facultyData: { acaYearId: 12 },
  ParentDeatils: { parentData: { AcaYearId: '12' } },
} as unknown as Stored;

test.each(['studentData', 'facultyData', 'ParentDeatils'] as const)('the working year beside %s', (key) => {
  const stored = { [key]: records[key] };
  // An empty `acaYear` counts as none and gives way to the record's 12, whereas '11' wins over it.
  expect(
    [stored, { ...stored, acaYear: '' }, { ...stored, acaYear: '11' }].map(academicYear).map(String),
  ).toEqual(['12', '12', '11']);
});

test('the assigned institutes are read in both of their shapes', () => {
  expect(
    [{ 0: '21', 1: '34' }, ['21', '34'], undefined].map((list) =>
      assignedInstitutes({ InstructorAssignedInstituteList: list } as Stored),
    ),
  ).toEqual([['21', '34'], ['21', '34'], []]);
});
