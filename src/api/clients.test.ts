import { commonFunction } from '@/basics';
import { files } from '@/platform/files';
import { type AccountKind, accountKinds, store } from '@/storage';
import { answerFrom, freshDevice, settled } from '@/testing/openApp';
import {
  CommonServerAPI,
  CommonServerLearnerAPI,
  CommonServerParentAPI,
  LMSApiCall,
  LMSApiCallLearner,
} from './clients';
import { commonAPICall } from './commonAPICall';

const path = 'api-app/some/script.php';
const photo = files.standIn.make('photo.png', 'image/png', 'photo');
const paper = files.standIn.make('paper.pdf', 'application/pdf', 'paper');
const plain = { isFile: true, data: [photo, paper] };
const named = { ...plain, data: [{ name: 'front', attachment: photo }] };
const attached = { ...plain, data: [{ attachment: photo }, { attachment: paper }] };
const keyed = { ...plain, data: [{ ...photo, key: 'photo_7' }] };

const learner = CommonServerLearnerAPI;
const faculty = CommonServerAPI;
const parent = CommonServerParentAPI;
const ignore = () => {};

/** The parts that the portal receives, in order; a file shows as the name of its field and its own. */
async function partsOf(kind: AccountKind, call: () => Promise<unknown>) {
  await freshDevice({ as: kind });
  const requests: { parts: string[]; sent: Record<string, unknown>; authorization: string | null }[] = [];
  answerFrom({
    async fetch(request) {
      const form = (await request.clone().formData()) as unknown as Iterable<[string, string | File]>;
      const parts = [...form];
      requests.push({
        parts: parts.map(([name, value]) => (typeof value === 'string' ? name : `${name}: ${value.name}`)),
        sent: Object.fromEntries(parts),
        authorization: request.headers.get('authorization'),
      });
      return Response.json({ success: 'true' });
    },
  });
  await settled(call());
  const [first] = requests;
  if (!first) throw new Error('Nothing was sent.');
  return first;
}

const learnerId = { source: 'app', uid: '4117', email: 'asha.kulkarni@sahyadri.example', role: 'learner' };
const identities = {
  learner: learnerId,
  faculty: { source: 'app', uid: '311', email: 'vikram.joshi@sahyadri.example', role: 'instructor' },
  parent: { source: 'app', uid: '8801', email: 'sanjay.kulkarni@sahyadri.example', role: 'parent' },
};
const usual = ['act', 'data', 'tokenInputParameter'];

test.each<[AccountKind, string, () => Promise<unknown>, string[]]>([
  [
    'learner',
    'extra fields and files',
    () => learner.makeApiCall(path, 'act', { a: 'é' }, plain, [{ name: 'x', value: 1 }]),
    ['act', 'data', 'x', 'tokenInputParameter', 'file[]: photo.png', 'file[]: paper.pdf'],
  ],
  [
    'learner',
    'files with names of their own',
    () => learner.makeApiCall(path, 'act', { a: 'é' }, named, [], true),
    [...usual, 'front[]: photo.png'],
  ],
  ['learner', 'a course', () => LMSApiCallLearner.makeLMSApiCall('act', { a: 'é' }), usual],
  ['faculty', 'a course', () => LMSApiCall.makeLMSApiCall('act', { a: 'é' }), usual],
  [
    'learner',
    'participants',
    () => learner.makeApiCallEventSave(path, 'eventAddParticipantList', { a: 'é' }, keyed),
    ['eventAddParticipantList', 'data', 'tokenInputParameter', 'photo_7: photo.png'],
  ],
  [
    'learner',
    'plain fields',
    () => learner.postApiCall(path, 'act', { a: 'é', b: 2 }),
    ['act', 'a', 'b', 'tokenInputParameter'],
  ],
  [
    'learner',
    'a callback call with files',
    () => commonAPICall('student', 'act', path, { a: 'é' }, ignore, ignore, [photo]),
    [...usual, 'file[]: photo.png'],
  ],
  [
    'faculty',
    'files by their place',
    () => faculty.makeApiCall(path, 'act', { a: 'é' }, attached),
    [...usual, '0: photo.png', '1: paper.pdf'],
  ],
  [
    'faculty',
    'files in one field',
    () => faculty.makeApiCall(path, 'act', { a: 'é' }, { ...plain, name: 'proof' }, false),
    [...usual, 'proof: photo.png', 'proof: paper.pdf'],
  ],
  [
    'faculty',
    'the profile photo',
    () =>
      faculty.makeApiCall(
        path,
        'UpdateFacultyProfilePhoto',
        { a: 'é' },
        { ...plain, data: [photo] },
        'profilePhoto',
      ),
    ['UpdateFacultyProfilePhoto', 'data', 'tokenInputParameter', 'profilePhoto: photo.png'],
  ],
  [
    'parent',
    'files by field',
    () => parent.makeApiCall(path, 'act', { a: 'é' }, { proof: { ...photo, fileName: 'proof.png' } }),
    [...usual, 'proof: proof.png'],
  ],
])('%s: %s', async (kind, _, call, parts) => {
  const request = await partsOf(kind, call);
  expect(request.parts).toEqual(parts);
  const { data, a, tokenInputParameter } = request.sent as Record<string, string>;
  expect(data ? JSON.parse(commonFunction.decodeToUTF8(data)) : { a }).toEqual({ a: 'é' });
  expect(commonFunction.decodeToUTF8(tokenInputParameter ?? '')).toBe(JSON.stringify(identities[kind]));
  expect(request.authorization).toBe(`Basic ${accountKinds[kind].tokens(store.now()).access}`);
});

test('without the account’s record no request is sent', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const before = portal.log.length;
  await store.clear();
  const answer = await settled(learner.makeApiCall('app/version.php', 'userFeedback'));
  expect(answer).toEqual({ success: false, APIResult: {}, expired: false });
  expect(portal.log).toHaveLength(before);
});

test('a null of the portal is a missing value, and in the place of an answer it is none', async () => {
  const portal = await freshDevice({ as: 'learner' });
  const ask = (reply: Record<string, unknown>) => {
    portal.switches.once('userFeedback', { reply });
    return settled(learner.makeApiCall('app/version.php', 'userFeedback'));
  };
  const { APIResult } = await ask({ success: 'true', data: { 7: null, 8: { name: null, id: 8 } } });
  expect(APIResult.data).toStrictEqual({ 8: { id: 8 } });
  expect(await ask(null as never)).toMatchObject({ success: false, unanswered: true });
});
