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

/** How a learner stands in a test. */
export function standingIn(course: CourseContents, item: CourseItem): 'open' | 'passed' | 'failed' {
  if (isCompleted(course, item)) return 'passed';
  return item.test?.learnerTestResultAvailability === 'yes' ? 'failed' : 'open';
}
