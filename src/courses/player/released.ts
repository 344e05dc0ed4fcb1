import { readDay } from '@/basics';
import type { CourseContents } from '../content';
import type { CourseItem } from './items';

const dayLength = 86_400_000;

/** How many days after the enrolment each item comes; nothing for those that come with their unit. */
export function releaseDays(items: CourseItem[]) {
  let due = 0;
  return items.map(({ delay }) => {
    due += delay ?? 0;
    return delay === undefined ? undefined : due;
  });
}

/**
 * What a learner has got by now, each item so many days after the one before it. Calendar days count: what is available
 * from a day on is there when the day begins.
 */
export function released(items: CourseItem[], { learnerAddedOnDate }: CourseContents, now: Date) {
  const enrolled = readDay(learnerAddedOnDate);
  const today = readDay(now);
  const days = enrolled && today ? Math.round((today.getTime() - enrolled.getTime()) / dayLength) : 0;
  const due = releaseDays(items);
  return items.filter((_, at) => due[at] === undefined || due[at] <= days);
}

/** The completed items of all that the course has, released or not. An older unit counts as one, whatever it holds. */
export function progressPercent({ units, learnerProgress }: CourseContents) {
  const count = units.reduce((sum, { ownItem, subUnits }) => sum + (ownItem ? 1 : subUnits.length), 0);
  if (learnerProgress.length === 0) return 0;
  return count > 0 ? (learnerProgress.length / count) * 100 : 100;
}
