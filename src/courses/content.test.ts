import { readCourse, readTestSettings } from './content';
import { totalsOf, unitTime } from './learningTime';
import { itemsOf } from './player/items';

const settings = JSON.stringify({
  total_marks_to_give: '20',
  test_time: '45',
  total_question_to_display: '',
});

/** Two units, of which the second is of the older form, beside the counts that are no units. */
const course = readCourse({
  courseTitle: 'First Aid',
  learnerProgress: [7, '10'],
  contentsDetails: {
    unitCount: 2,
    approvedUnitCount: 2,
    10: {
      unitName: 'Wounds',
      unitContent: 'old',
      unitMediatype: 'URL',
      unitAttachmentName: 'author.example',
      unitAttachmentFile: 'learner.example',
      subUnitDetails: { 12: { Name: 'Box', SubUnitType: 'FILE', attachmentFile: 'https://p/box.pdf' } },
    },
    9: {
      unitName: 'Calm',
      unitContent: 'new',
      subUnitDetails: {
        8: { Name: 'Test', SubUnitType: 'TEST', attachmentName: settings, testDetails: [] },
        7: {
          Name: 'Link',
          SubUnitType: 'URL',
          approximateLearningTime: '50',
          attachmentName: 'learner.example',
          attachmentFile: 'author.example',
        },
      },
    },
  },
});

test('a course is read in the order of its ids, without its counts', () => {
  const contentsDetails = {
    unitCount: 3,
    draft: { unitName: 'C' },
    5000000002: { unitName: 'B' },
    5000000001: { unitName: 'A' },
  };
  expect(readCourse({ contentsDetails }).units.map(({ unitName }) => unitName)).toEqual(['A', 'B', 'C']);
  expect(course.units.map(({ unitName, subUnits }) => [unitName, subUnits.map(({ Name }) => Name)])).toEqual([
    ['Calm', ['Link', 'Test']],
    ['Wounds', ['Box']],
  ]);
  expect(course.learnerProgress).toEqual(['7', '10']);
  expect(readCourse(undefined)).toMatchObject({ units: [], learnerUid: '', userRating: 0 });
});

test.each([
  [settings, { marks: '20', duration: '45' }],
  ['{"marks":20,"duration":45}', { marks: 20, duration: 45 }],
  ['notes.pdf', { marks: '', duration: '' }],
])('the settings %s', (json, read) => expect(readTestSettings(json)).toEqual(read));

test('a test takes its own time, and a file without one takes none', () => {
  expect(course.units.map(unitTime)).toEqual([95, 0]);
  expect(totalsOf(course.units)).toEqual({ time: '1.58 Hours', files: 2, tests: 1 });
  expect(totalsOf([]).time).toBe('0 Minutes');
});

test.each([
  ['learner', true, ['7 learner.example', '8 ', '10 learner.example', '12 https://p/box.pdf']],
  ['author', true, ['7 author.example', '8 ', '10 author.example', '12 https://p/box.pdf']],
  ['learner', false, ['7 learner.example', '8 ', '12 https://p/box.pdf']],
] as const)('the steps for a %s, with those of older units: %s', (linksFor, ownItems, steps) => {
  const items = itemsOf(course.units, { linksFor, ownItems });
  expect(items.map(({ id, address }) => `${id} ${address}`)).toEqual(steps);
});
