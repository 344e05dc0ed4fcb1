import { useEffect, useState } from 'react';
import { sayProblem, useLoad } from '@/api';
import { EmptyState, Loaded, Screen } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { type CourseItem, itemsOf } from '../player/items';
import { PlayerPage } from '../player/PlayerPage';
import { noteCompleted } from '../progress';
import { getMyCourse, studyWords } from './requests';
import { isCompleted, isPassedUnnoted } from './standing';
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

function Study({ course }: { course: CourseContents }) {
  const { courseId, itemId } = useParams<'CourseStudy'>();
  const account = useAccount();
  const items = itemsOf(course.units, { linksFor: 'learner', ownItems: false });
  const [current, setCurrent] = useState(itemId);
  const [completed, setCompleted] = useState<string[]>([]);
  const at = items.findIndex(({ id }) => id === current);
  const known = { ...course, learnerProgress: [...new Set([...course.learnerProgress, ...completed])] };

  /** To open an item is to complete it; a test has to be passed. */
  const take = async (item: CourseItem | undefined) => {
    if (!item || (item.kind === 'TEST' && !isPassedUnnoted(known, item.id))) return;
    const completion = { courseId, learnerUid: course.learnerUid, itemId: item.id };
    try {
      if (await noteCompleted(account, completion)) setCompleted((known) => [...known, item.id]);
    } catch (problem) {
      sayProblem(problem, { offline: studyWords.offline });
    }
  };
  useEffect(() => void take(items[at]), []);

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
        if (how !== 'back') void take(item);
      }}
      isCompleted={(item) => isCompleted(known, item)}
      renderTest={(item) => <TestCard item={item} course={known} courseId={courseId} testId={item.id} />}
    />
  );
}
