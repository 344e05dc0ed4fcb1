import { useState } from 'react';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { noteCompleted } from '../progress';
import type { CourseItem } from './items';
import { isCompleted, standingIn } from './standing';

/** A course while it is studied: to open an item is to complete it, also without a connection. */
export function useStudy(course: CourseContents, courseId: string) {
  const account = useAccount();
  const [opened, setOpened] = useState<string[]>([]);
  const known = { ...course, learnerProgress: [...new Set([...course.learnerProgress, ...opened])] };

  /** A test has to be passed; that it was may not have been noted yet. */
  const mayTake = (item: CourseItem) =>
    item.kind !== 'TEST' || (!isCompleted(known, item) && standingIn(known, item.id) === 'passed');

  return {
    course: known,
    take(item: CourseItem | undefined) {
      if (!item || !mayTake(item)) return;
      setOpened((others) => [...others, item.id]);
      void noteCompleted(account, { courseId, learnerUid: course.learnerUid, itemId: item.id }).catch(
        () => {},
      );
    },
  };
}
