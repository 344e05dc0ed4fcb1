import { useEffect, useState } from 'react';
import { getCurrentServerTime, sayProblem, useLoad } from '@/api';
import { toast } from '@/basics';
import { EmptyState, Loaded, Screen } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { noteCompleted } from '../progress';
import { type CourseItem, itemsOf } from './items';
import { PlayerPage } from './PlayerPage';
import { progressPercent, released } from './released';
import { getStudiedCourse } from './requests';
import { TimedTest } from './TimedTest';

const progressWords = {
  offline: toast('Could not save progress please check your internet connectivity.'),
  failed: toast('Could not save progress'),
};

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

function Study({ course, courseId }: { course: CourseContents; courseId: string }) {
  const account = useAccount();
  const { learnerUid } = course;
  const items = released(
    itemsOf(course.units, { linksFor: 'learner', ownItems: true }),
    course,
    getCurrentServerTime(),
  );
  const [current, setCurrent] = useState<string>();
  const at = Math.max(
    0,
    items.findIndex(({ id }) => id === current),
  );
  /** What has been completed here; the course may know of it later. */
  const [noted, setNoted] = useState<string[]>([]);
  const completed = [...new Set([...course.learnerProgress, ...noted])];
  /** Tests that were handed in just now. */
  const [given, setGiven] = useState<string[]>([]);

  const note = async (item: CourseItem) => {
    try {
      if (await noteCompleted(account, { courseId, learnerUid, itemId: item.id }))
        setNoted((known) => [...known, item.id]);
    } catch (problem) {
      sayProblem(problem, progressWords);
    }
  };
  /** To look at an item is to complete it; a test has to be handed in. */
  const take = (item: CourseItem | undefined) => {
    if (item && item.kind !== 'TEST') void note(item);
  };
  const hasItems = items.length > 0;
  useEffect(() => take(items[0]), [hasItems]);

  if (!hasItems)
    return (
      <Screen>
        <EmptyState text="Nothing of this course is available yet. The course overview shows from when on it is." />
      </Screen>
    );
  const isCompleted = ({ id }: CourseItem) => completed.includes(id);
  /** In a unit of the older form the result alone says it. */
  const isGiven = (item: CourseItem) =>
    isCompleted(item) ||
    given.includes(item.id) ||
    (item.delay === undefined && item.test?.learnerTestResultAvailability === 'yes');
  return (
    <PlayerPage
      items={items}
      at={at}
      onMove={(next, how) => {
        setCurrent(items[next]?.id);
        if (how !== 'back') take(items[next]);
      }}
      isCompleted={isCompleted}
      completion={progressPercent({ ...course, learnerProgress: completed })}
      soundGoesOn
      renderTest={(item) => (
        <TimedTest
          key={item.id}
          item={item}
          courseId={courseId}
          learnerUid={learnerUid}
          testId={item.id}
          isGiven={isGiven(item)}
          onGiven={() => {
            setGiven((known) => [...known, item.id]);
            void note(item);
          }}
        />
      )}
    />
  );
}
