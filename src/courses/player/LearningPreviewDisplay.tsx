/*
 * Shows the released part of a course for study, one item at a time. Once the course is loaded,
 * `useStudy` supplies the current `course` and `take`; the items are worked out from that course
 * at each render, by the institute's time. `PlayerPage` reports moves, which set the current item
 * and, unless they go back, take it up.
 */
import { useEffect, useState } from 'react';
import { instituteNow, useLoad } from '@/api';
import { EmptyState, Loaded, Screen } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { itemsOf } from './items';
import { PlayerPage } from './PlayerPage';
import { progressPercent, released } from './released';
import { getStudiedCourse } from './requests';
import { isCompleted } from './standing';
import { TimedTest } from './TimedTest';
import { useStudy } from './useStudy';

/** A course as it is studied after an enrolment through the catalogue: what has been released so far. */
export default function LearningPreviewDisplay() {
  const { courseId } = useParams<'LearningPreviewDisplayScreen'>();
  const load = useLoad(getStudiedCourse(useAccount(), courseId));
  if (load.value) return <Study course={load.value} courseId={courseId} />;
  return (
    <Screen>
      <Loaded load={load}>{() => null}</Loaded>
    </Screen>
  );
}

function Study({ course: loaded, courseId }: { course: CourseContents; courseId: string }) {
  const { course, take } = useStudy(loaded, courseId);
  const items = released(
    itemsOf(course.units, { linksFor: 'learner', ownItems: true }),
    course,
    instituteNow(),
  );
  // Kept as a key, not a place, so the same item stays open when the list grows. With no key yet,
  // or one not found, -1 becomes 0.
  const [current, setCurrent] = useState<string>();
  const at = Math.max(
    0,
    items.findIndex(({ key }) => key === current),
  );
  const hasItems = items.length > 0;
  // `items` is built anew at each render, so the effect hangs on `hasItems`: the first item is
  // taken up when there is one, not at each render.
  useEffect(() => take(items[0]), [hasItems]);

  if (!hasItems)
    return (
      <Screen>
        <EmptyState text="Nothing of this course is available yet. The course overview shows from when on it is." />
      </Screen>
    );
  return (
    <PlayerPage
      items={items}
      at={at}
      onMove={(next, how) => {
        setCurrent(items[next]?.key);
        if (how !== 'back') take(items[next]);
      }}
      isCompleted={(item) => isCompleted(course, item)}
      completion={progressPercent(course)}
      soundGoesOn
      renderTest={(item) => <TimedTest key={item.key} item={item} course={course} courseId={courseId} />}
    />
  );
}
