import { useEffect, useState } from 'react';
import { useLoad } from '@/api';
import { EmptyState, Loaded, Screen } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { itemsOf } from '../player/items';
import { PlayerPage } from '../player/PlayerPage';
import { isCompleted } from '../player/standing';
import { useStudy } from '../player/useStudy';
import { getMyCourse } from './requests';
import { TestCard } from './TestCard';

/** The learner's course, one item after the other. */
export default function CourseStudy() {
  const { courseId } = useParams<'CourseStudy'>();
  const course = useLoad(getMyCourse(useAccount(), courseId));
  if (course.value) return <Study course={course.value} />;
  return (
    <Screen>
      <Loaded load={course}>{() => null}</Loaded>
    </Screen>
  );
}

function Study({ course: loaded }: { course: CourseContents }) {
  const { courseId, itemId } = useParams<'CourseStudy'>();
  const { course, take } = useStudy(loaded, courseId);
  const items = itemsOf(course.units, { linksFor: 'learner', ownItems: false });
  const [current, setCurrent] = useState(itemId);
  const at = items.findIndex(({ id }) => id === current);
  useEffect(() => take(items[at]), []);

  if (at < 0)
    return (
      <Screen>
        <EmptyState text="This content is no longer part of the course." />
      </Screen>
    );
  return (
    <PlayerPage
      items={items}
      at={at}
      onMove={(next, how) => {
        const item = items[next];
        setCurrent(item?.id ?? '');
        if (how !== 'back') take(item);
      }}
      isCompleted={(item) => isCompleted(course, item)}
      renderTest={(item) => <TestCard item={item} course={course} courseId={courseId} testId={item.id} />}
    />
  );
}
