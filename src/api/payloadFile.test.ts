import { allCourses } from '#portal/features/courses/courseData';
import { files } from '@/platform/files';
import { AnsweredRequest } from '@/testing/AnsweredRequest';
import { freshDevice, settled } from '@/testing/openApp';
import { LMSApiCall } from '.';

const description = 'Written like this: "file":"" and on';
const unit = { institute_id: '21', course_id: '2104', unit_id: '3132', added_by: '311' };
const upload = (uri: string, signal?: AbortSignal) =>
  LMSApiCall.makeLMSApiCall(
    'lms_addVideoTypeSubUnit',
    {
      ...unit,
      title: 'पेड़ 🌳',
      description,
      extension: 'mp4',
      subUnitType: 'video',
      delay: 0,
      approximateLearningTime: 5,
      file: '',
    },
    { payloadFile: { member: 'file', uri }, signal },
  );

test('a file of several pieces arrives inside its payload as it was', async () => {
  const portal = await freshDevice({ as: 'faculty' });
  const bytes = Uint8Array.from({ length: 2_000_003 }, (_, at) => (at * 7919) % 251);
  const { uri } = files.standIn.make('long.mp4', 'video/mp4', bytes);
  expect(await upload(uri)).toMatchObject({ success: true });
  const course = allCourses(portal.world).find(({ id }) => id === '2104');
  const item = course?.units.flatMap(({ items }) => items).at(-1);
  expect(item).toMatchObject({ name: 'पेड़ 🌳', description });
  expect(Buffer.compare(portal.world.files.get(item?.file ?? '')?.bytes as Uint8Array, bytes)).toBe(0);
});

test('an upload that is called off is no failure, and nothing arrives', async () => {
  const portal = await freshDevice({ as: 'faculty' });
  const { uri } = files.standIn.make('long.mp4', 'video/mp4', 'film');
  expect(await upload(uri, AbortSignal.abort())).toMatchObject({ success: false, ended: true });
  expect(portal.log.map(({ action }) => action)).not.toContain('lms_addVideoTypeSubUnit');
});

test('an upload takes as long as it moves, and ends when nothing moves any more', async () => {
  await freshDevice({ as: 'faculty' });
  const { uri } = files.standIn.make('long.mp4', 'video/mp4', 'film');
  let left = 10;
  jest.spyOn(AnsweredRequest.prototype, 'send').mockImplementation(async function (this: AnsweredRequest) {
    for (; left > 0; left--) {
      this.upload.onprogress?.({ loaded: 10 - left, total: 10 });
      if (left > 1) await new Promise((next) => setTimeout(next, 170_000));
    }
  });
  const started = Date.now();
  expect(await settled(upload(uri))).toMatchObject({ success: false, unanswered: true });
  expect(left).toBe(0);
  expect(Date.now() - started).toBeLessThan(9 * 170_000 + 200_000);
});
