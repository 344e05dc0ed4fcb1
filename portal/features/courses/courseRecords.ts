/*
 * Turns courses, units, items and test questions into the plain objects that the request handlers
 * send out. Small builders nest inside larger ones: a course record maps its units, a unit maps
 * its items, and a test maps its questions. Passing an enrolment down that chain adds the
 * learner's own marks; without it the same builders give the author's view. The records are built
 * from the world and the course passed in, and nothing here changes either.
 */
import { fullName } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId, sameId } from '#portal/lists';
import { dayAndTime } from '#portal/text';
import type { World } from '#portal/world';
import {
  type Course,
  type Enrolment,
  enrolmentOf,
  type Item,
  itemsOf,
  published,
  type Status,
  statusOf,
  type TestQuestion,
  type Unit,
} from './courseData';

/**
 * Typed as a Record over Status, so a new status won't compile until it has a text here.
 */
export const statusTexts: Record<Status, string> = {
  'in-progress': 'In progress',
  'requested-for-approval': 'Requested for approval',
  'requested-for-change': 'Requested for change',
  approved: 'Approved',
};

/** Lists are maps by id here, without an order beside them. */
export const mapOf = <T extends { id: string }>(list: readonly T[], write: (one: T) => object) =>
  Object.fromEntries(list.map((one) => [one.id, write(one)]));

/**
 * Gives undefined when no account has this id, so callers bring their own fallback.
 */
export const personOf = (world: World, id: unknown) =>
  world.accounts.find((account) => sameId(account.id, id));

/**
 * An unknown id gives an empty text, so a record can still be written for a person without an
 * account.
 */
export function nameOfPerson(world: World, id: unknown) {
  const person = personOf(world, id);
  return person ? fullName(person) : '';
}

/** Names with a beginning of their own: `senderFirstName`, `senderLastName`. */
export function namesOf(world: World, beginning: string, id: unknown) {
  // Accounts are searched first, then employees, so staff without an account still get a name. The
  // empty object at the end lets the defaults turn an unknown id into two empty texts. An empty
  // beginning gives the plain keys `FirstName` and `LastName`.
  const { firstName = '', lastName = '' } = personOf(world, id) ?? byId(employees(world), id) ?? {};
  return { [`${beginning}FirstName`]: firstName, [`${beginning}LastName`]: lastName };
}

/** Institutes come as markup. */
export const instituteHtml = (world: World, instituteId: unknown) =>
  `<p>${world.institute(instituteId)?.name ?? ''}</p>`;

/**
 * A missing date gives an empty text, as for someone who isn't enrolled and so has no `addedOn`.
 */
export const timeText = (at?: Date) => (at ? dayAndTime(at) : '');

/**
 * An empty path stays empty; otherwise a record without a picture would still seem to have one.
 */
const address = (world: World, path: string) => (path ? world.url(path) : '');

export const questionRecord = (world: World, question: TestQuestion) => ({
  questionType: question.type,
  questionText: question.text,
  questionImage: question.picture,
  questionImageFile: address(world, question.picture),
  explainationText: question.explanation,
  explainationImage: question.explanationPicture,
  explainationImageFile: address(world, question.explanationPicture),
  optionsData: mapOf(question.options, ({ text, right, picture }) => ({
    optionText: text,
    optionStatus: right ? 'T' : 'F',
    optionImage: picture,
    optionImageFile: address(world, picture),
  })),
});

/**
 * For an item that isn't a test this is false, which spreads to nothing in the callers. A learner
 * without a stored result gets 0 marks, and the availability `no` tells that apart from a test
 * taken and scored 0.
 */
const testRecord = (world: World, item: Item, learner?: Enrolment) =>
  item.type === 'TEST' && {
    testDetails: mapOf(item.questions, (question) => questionRecord(world, question)),
    ...(learner && {
      learnerTestResult: learner.tests[item.id]?.marks ?? 0,
      learnerTestResultAvailability: learner.tests[item.id] ? 'yes' : 'no',
    }),
  };

/**
 * A URL item keeps its link in `attachment`, which goes out untouched, while other types send the
 * address of their file. The learning time is left out when undefined, but 0 minutes is still
 * written.
 */
const itemRecord = (world: World, item: Item, learner?: Enrolment) => ({
  subUnitId: Number(item.id),
  Name: item.name,
  Description: item.description,
  SubUnitType: item.type,
  delay: item.delay,
  ...(item.minutes !== undefined && { approximateLearningTime: item.minutes }),
  attachmentName: item.attachment,
  attachmentFile: item.type === 'URL' ? item.attachment : address(world, item.file),
  ...testRecord(world, item, learner),
});

/**
 * Content that belongs to the unit itself, not to one of its items. These fields are spread into
 * the unit's record, so their keys must differ from those already there.
 */
const ownRecord = (world: World, own: Item, learner?: Enrolment) => ({
  unitMediatype: own.type,
  unitAttachmentName: own.attachment,
  unitAttachmentFile: own.type === 'URL' ? own.attachment : address(world, own.file),
  unitDelay: own.delay,
  ...testRecord(world, own, learner),
});

/**
 * `unitContent` is `old` for a unit with content of its own and `new` for one without.
 * `subUnitCount` counts the items and leaves the unit's own content out.
 */
const unitRecord = (world: World, unit: Unit, learner?: Enrolment) => ({
  unitId: Number(unit.id),
  unitName: unit.name,
  unitDescription: unit.description,
  unitStatus: statusTexts[unit.status],
  unitContent: unit.own ? 'old' : 'new',
  subUnitCount: unit.items.length,
  subUnitDetails: mapOf(unit.items, (item) => itemRecord(world, item, learner)),
  ...(unit.own && ownRecord(world, unit.own, learner)),
});

/** A course with all its units, for its authors and its approver. */
export const contentRecord = (world: World, course: Course) => ({
  courseTitle: course.title,
  courseDescription: course.description,
  courseStatus: statusTexts[statusOf(course)],
  contentsDetails: mapOf(course.units, (unit) => unitRecord(world, unit)),
});

/** Printed when everything has been studied and every test passed. */
const certificateOf = (world: World, course: Course, { userId }: Enrolment) =>
  `<html><body style="text-align:center;font-family:serif;padding:60px"><h1>Certificate</h1><p>${nameOfPerson(world, userId)} has completed the course</p><h2>${course.title}</h2></body></html>`;

/**
 * An empty list is divided by 1 instead of 0, so its average is 0 and not NaN.
 */
const average = (numbers: number[]) => numbers.reduce((sum, one) => sum + one, 0) / (numbers.length || 1);

/**
 * A rating of 0 counts as not rated and is dropped first: 4, 0 and 5 give 9 / 2, written as `4.5`.
 * A course without ratings gives `0.0`.
 */
export const ratingOf = ({ enrolments }: Course) =>
  average(enrolments.flatMap(({ rating }) => (rating > 0 ? [rating] : []))).toFixed(1);

/**
 * The instructor's rating averages the courses' averages, so a course with two ratings weighs as
 * much as one with fifty. Courses at 0.0 are left out: 4.0, 0.0 and 5.0 give 4.5. Students are
 * counted by enrolment, so one person in two courses counts twice.
 */
function instructorRecord(world: World, course: Course, courses: Course[]) {
  // The totals cover just the courses passed in, so the caller has to hand over the full list and
  // not the one course shown.
  const own = courses.filter(({ createdBy }) => createdBy === course.createdBy);
  const person = personOf(world, course.createdBy);
  return {
    ...namesOf(world, 'instructor', course.createdBy),
    instructorInstituteName: world.institute(course.instituteId)?.name,
    instructorProfile: person ? world.photoUrl(person.picture) : '',
    instructorsAverageRating: average(own.map((one) => Number(ratingOf(one))).filter(Boolean)).toFixed(1),
    instructorsEnrolledStudents: own.reduce((sum, { enrolments }) => sum + enrolments.length, 0),
    instructorsTotalCourses: own.length,
  };
}

/** A course as whoever studies it, or might, sees it. */
export function learnerRecord(world: World, course: Course, userId: unknown, courses: Course[]) {
  const enrolment = enrolmentOf(course, userId);
  // `contentRecord` brings the whole list of units, and the `contentsDetails` written after it
  // replaces that list with these. Swapping the two would show learners the unpublished units.
  // With 5 units of which 3 are published, `unitCount` is 5 and `approvedUnitCount` is 3.
  const units = published(course);
  // `every` is true for an empty list, which is why the certificate also asks for at least one
  // published unit. The status `Completed` needs a rating too, so a learner who has finished but
  // not rated has a certificate while still `In progress`.
  const done = enrolment && itemsOf(units).every(({ id }) => enrolment.progress.includes(id));
  return {
    ...contentRecord(world, course),
    contentsDetails: {
      ...mapOf(units, (unit) => unitRecord(world, unit, enrolment)),
      unitCount: course.units.length,
      approvedUnitCount: units.length,
    },
    courseThumbnail: address(world, course.thumbnail),
    courseURLNew: world.url(`course/${course.textId}`),
    courseRequirement: course.requirement,
    userLearning: course.learning,
    certificateJson: '',
    instituteName: instituteHtml(world, course.instituteId),
    instituteBannerImage: '',
    learnerProgress: enrolment?.progress ?? [],
    learnerUid: Number(enrolment?.id ?? 0),
    learnerAddedOnDate: timeText(enrolment?.addedOn),
    learnerStatus: done && enrolment.rating > 0 ? 'Completed' : 'In progress',
    userRating: enrolment?.rating ?? 0,
    certificate: done && units.length > 0 ? certificateOf(world, course, enrolment) : '',
    isReattemptFreeOrPaid: course.reattempt,
    instructorDetails: instructorRecord(world, course, courses),
  };
}

/** A course on a card of a list. */
export const cardRecord = (world: World, course: Course) => ({
  name: course.title,
  rating: ratingOf(course),
  createdByName: nameOfPerson(world, course.createdBy),
  instituteName: instituteHtml(world, course.instituteId),
  enrolledUsers: course.enrolments.length,
  thumbnailFile: address(world, course.thumbnail),
  courseTextId: course.textId,
});

/**
 * An undefined course is treated as one without units, so callers can pass on a failed lookup and
 * get no item back.
 */
export const itemIn = (course: Course | undefined, id: unknown) => byId(itemsOf(course?.units ?? []), id);
