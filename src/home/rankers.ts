import type { Reply } from '@/api';
import { listIn } from '@/basics';
import type { Id } from '@/storage';

export interface Ranker {
  firstName?: string | null;
  lastName?: string | null;
  Points: Id;
  rank?: Id;
}

/** Of three rankers the first is the month's best and left out: the user stands with the one just ahead. */
export function neighbours({ data }: Reply): Ranker[] {
  const rankers = listIn<Ranker>(data);
  return rankers.length === 3 ? rankers.slice(1) : rankers;
}
