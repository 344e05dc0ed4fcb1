import type { CourseContents } from '../content';
import type { CourseItem } from './items';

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
  units
    .flatMap(({ unitId, ownItem, subUnits }) => [
      { id: unitId, test: ownItem?.test },
      ...subUnits.map(({ subUnitId, test }) => ({ id: subUnitId, test })),
    ])
    .find(({ id, test }) => id === testId && test)?.test;

/** What so many marks are in a test of the course, in per cent. */
export function percentageIn(course: CourseContents, testId: string, obtained: unknown) {
  const marks = Number(testIn(course, testId)?.marks);
  return marks > 0 ? (100 * (Number(obtained) || 0)) / marks : 0;
}

export type Standing = 'open' | 'passed' | 'failed';

/** How a learner stands in a test. It may be passed and not noted as completed yet. */
export function standingIn(course: CourseContents, testId: string): Standing {
  if (course.learnerProgress.includes(testId)) return 'passed';
  const { learnerTestResult, learnerTestResultAvailability } = testIn(course, testId) ?? {};
  if (learnerTestResultAvailability !== 'yes') return 'open';
  return hasPassed(percentageIn(course, testId, learnerTestResult)) ? 'passed' : 'failed';
}
