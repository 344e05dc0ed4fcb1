import { formatDate, readDay } from '@/basics';
import type { CourseContents } from '../content';
import { itemsOf } from '../player/items';
import { releaseDays } from '../player/released';

/**
 * From when on each item is there, as "Jan 5, 2027", by its key; an older unit is an item itself. Whoever isn't enrolled
 * has no such days, nor has what comes with its unit.
 */
export function releaseDates({ units, learnerAddedOnDate }: CourseContents): Record<string, string> {
  const enrolled = readDay(learnerAddedOnDate);
  if (!enrolled) return {};
  const items = itemsOf(units, { linksFor: 'learner', ownItems: true });
  const days = releaseDays(items);
  return Object.fromEntries(
    items.flatMap(({ key }, at) => {
      const day = days[at];
      if (day === undefined) return [];
      const date = new Date(enrolled.getFullYear(), enrolled.getMonth(), enrolled.getDate() + day);
      return [[key, formatDate(date, 'MMM D, YYYY')]];
    }),
  );
}

/** In whole per cent. An older unit counts as one item, and only what the course still has counts. */
export function overviewProgress({ units, learnerProgress }: CourseContents) {
  const ids = units.flatMap(({ unitId, ownItem, subUnits }) =>
    ownItem ? [unitId] : subUnits.map(({ subUnitId }) => subUnitId),
  );
  const completed = ids.filter((id) => learnerProgress.includes(id)).length;
  return ids.length > 0 ? Math.round((100 * completed) / ids.length) : 0;
}
