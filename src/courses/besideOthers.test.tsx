import { allCourses, type Course, type Item, newId, type Unit } from '#portal/features/courses/courseData';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { press, type } from '@/testing/press';

const courseId = '2104';
const courseOf = (portal: Portal) => allCourses(portal.world).find(({ id }) => id === courseId) as Course;
const unitOf = (portal: Portal) => courseOf(portal).units[0] as Unit;
const itemOf = (portal: Portal) => unitOf(portal).items[0] as Item;

keepsWhatOthersSave([
  {
    name: 'a unit',
    as: 'faculty',
    at: 'CourseUnitScreen',
    params: (portal) => ({ courseId, unitId: unitOf(portal).id }),
    save: 'Save',
    record: unitOf,
    change: () => type('Title', 'Lines through points'),
    mine: { name: 'Lines through points' },
    others: { description: 'From two of them on.' },
    same: { name: 'Lines and points' },
  },
  {
    name: 'a question about a course',
    as: 'faculty',
    at: 'CourseQnAScreen',
    params: () => ({ courseId: '2101', courseTitle: 'Python', courseSide: true }),
    save: 'Update',
    record: (portal) => {
      const [thread] = allCourses(portal.world)[0]?.threads ?? [];
      return Object.assign(thread as object, { userId: '311' });
    },
    change: async () => {
      await press('Change question 1');
      await type('Type your question here..', 'Which version do I need?');
    },
    mine: { comment: 'Which version do I need?' },
    others: {},
    same: { comment: 'Which version?' },
  },
]);

addsOnce([
  {
    name: 'a new course',
    as: 'faculty',
    at: 'CreateCourse',
    save: 'Create Course',
    action: 'lms_addCourse',
    fill: async () => {
      await type('Course Name', 'Knots');
      await type('Course Overview', 'Twelve that hold.');
      await press('Science');
    },
    correct: async () => {
      await type('Course Overview', 'Twelve that always hold.');
      await press('Science');
    },
    records: ({ world }) => allCourses(world),
    another: (portal) =>
      allCourses(portal.world).push({ ...courseOf(portal), id: newId(portal.world), title: 'Knots at sea' }),
    isKept: true,
  },
  {
    name: 'a new unit',
    as: 'faculty',
    at: 'CourseUnitScreen',
    params: () => ({ courseId }),
    save: 'Save',
    action: 'lms_addUnitToCourse',
    fill: async () => {
      await type('Title', 'Forests');
      await type('Description', 'Many trees');
    },
    correct: () => type('Title', 'Woods and forests'),
    records: (portal) => courseOf(portal).units,
    another: (portal) =>
      courseOf(portal).units.push({
        ...unitOf(portal),
        id: newId(portal.world),
        name: 'Forests of the north',
      }),
    isKept: true,
  },
  {
    name: 'a new link in a unit',
    as: 'faculty',
    at: 'CourseSubUnitScreen',
    params: (portal) => ({ courseId, unitId: unitOf(portal).id, kind: 'URL' }),
    save: /^(Add|Update)$/,
    action: 'lms_addURLTypeSubUnit',
    fill: async () => {
      await type('URL', 'https://example.org/lines');
      await type('Title', 'A page about lines');
    },
    correct: () => type('Title', 'A good page about lines'),
    records: (portal) => unitOf(portal).items,
    another: (portal) => unitOf(portal).items.push({ ...itemOf(portal), id: newId(portal.world) }),
    isKept: true,
  },
]);
