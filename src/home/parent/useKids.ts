import { useLastKnown, useLoad, type Words } from '@/api';
import { sameId } from '@/basics';
import type { ParentData } from '@/storage';
import { parentKidsProfile } from './requests';

/** The parent's children, and the chosen one among them. They stay known while they are asked for again. */
export function useKids(parent: ParentData, more: { words?: Words; onReturn?: boolean } = {}) {
  const load = useLoad({ ...parentKidsProfile(parent), ...more });
  const value = useLastKnown(load.value);
  const chosen = value?.find(({ studentId }) => sameId(studentId, parent.studentId));
  return { ...load, value, chosen };
}
