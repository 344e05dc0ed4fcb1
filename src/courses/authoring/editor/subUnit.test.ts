import { allCourses } from '#portal/features/courses/courseData';
import { type Account, accountOf, store } from '@/storage';
import { freshDevice } from '@/testing/openApp';
import type { SubUnitType } from '../../content';
import { askLms } from '../../requests';
import { emptySubUnit, problemOf, type SubUnitValues, subUnitRequest } from './subUnit';

const link: SubUnitValues = { ...emptySubUnit, title: 'A link', url: 'example.org' };
const test20: SubUnitValues = { ...emptySubUnit, title: 'A test', marks: '20', duration: 45 };

test.each<[kind: SubUnitType, problem: string | undefined, values: SubUnitValues]>([
  ['URL', undefined, link],
  ['URL', 'URL field cannot be empty.', { ...link, url: '  ' }],
  ['URL', undefined, { ...link, delay: '030' }],
  ['URL', 'Subunit delay cannot be more than 30 days.', { ...link, delay: '31' }],
  ['AUDIO-FILE', 'Attach audio file before uploading', { ...link, title: '' }],
  [
    'VIDEO-FILE',
    'Learning time should be greater than 0.',
    { ...link, file: [{ name: 'a.mp4', uri: 'a' }], time: '0000' },
  ],
  ['TEST', undefined, test20],
  ['TEST', 'Marks should be greater than 0.', { ...test20, marks: '0' }],
  ['TEST', 'Test duration should be greater than 0.', { ...test20, duration: '' }],
])('%s: %s', (kind, problem, values) => {
  expect(Object.values(problemOf(kind, values) ?? {})[0]).toBe(problem);
});

const file = [{ name: 'lesson.one.pdf', uri: 'https://portal.example/lesson.one.pdf' }];
const settings = '{"total_marks_to_give":"20","test_time":45,"total_question_to_display":""}';

test.each<[kind: SubUnitType, values: SubUnitValues, stored: object]>([
  ['AUDIO-FILE', { ...emptySubUnit, title: 'A song', time: '3', file }, { minutes: 3 }],
  ['VIDEO-FILE', { ...emptySubUnit, title: 'A film', time: 9, delay: '2', file }, { minutes: 9, delay: 2 }],
  ['FILE', { ...emptySubUnit, title: 'A paper', file }, { delay: 0 }],
  ['URL', link, { attachment: 'example.org' }],
  ['TEST', test20, { attachment: settings }],
])('%s is added and changed', async (type, values, stored) => {
  const portal = await freshDevice({ as: 'faculty' });
  const account = accountOf(store.now()) as Account;
  const unit = allCourses(portal.world).find(({ id }) => id === '2104')?.units[1];
  const place = { courseId: '2104', unitId: '3132', type };
  await askLms(account, ...subUnitRequest(account, place, values));
  const subUnitId = unit?.items[0]?.id;
  expect(unit?.items).toMatchObject([{ type, name: values.title, ...stored }]);
  await askLms(account, ...subUnitRequest(account, { ...place, subUnitId }, { ...values, title: 'Another' }));
  expect(unit?.items).toMatchObject([{ id: subUnitId, type, name: 'Another', ...stored }]);
});
