import type { CourseContents } from '../content';
import type { CourseItem } from '../player/items';

/** A test is passed from here on. */
const passMark = 75;

/** The number with which a text begins: 80 of "80%". */
export const percentageOf = (given: unknown) => Number.parseFloat(String(given ?? '') || '0');

export const hasPassed = (percentage: unknown) => percentageOf(percentage) >= passMark;

export const isCompleted = ({ learnerProgress }: CourseContents, { id }: CourseItem) =>
  learnerProgress.includes(id);

/** Completed items of all that there are; older courses may count more than they list. */
export function completionOf({ learnerProgress, units }: CourseContents) {
  const count = units.reduce((sum, { subUnits }) => sum + subUnits.length, 0);
  return count > 0 ? (learnerProgress.length / count) * 100 : 0;
}

const testIn = ({ units }: CourseContents, testId: string) =>
  units.flatMap(({ subUnits }) => subUnits).find(({ subUnitId }) => subUnitId === testId)?.test;

export type Standing = 'open' | 'passed' | 'failed';

/** How a learner stands in a test. */
export function standingIn(course: CourseContents, testId: string): Standing {
  if (course.learnerProgress.includes(testId)) return 'passed';
  return testIn(course, testId)?.learnerTestResultAvailability === 'yes' ? 'failed' : 'open';
}

/** Whether the marks are those of a passed test, though it isn't noted as completed: the answer to it got lost. */
export function isPassedUnnoted(course: CourseContents, testId: string) {
  const { marks = 0, learnerTestResult = 0 } = testIn(course, testId) ?? {};
  const isEnough = Number(marks) > 0 && (100 * Number(learnerTestResult)) / Number(marks) >= passMark;
  return isEnough && standingIn(course, testId) === 'failed';
}
