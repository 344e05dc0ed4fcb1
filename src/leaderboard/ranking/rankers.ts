import type { Id } from '@/storage';

export interface Ranker {
  userId: Id;
  firstName?: string;
  lastName?: string;
  profilePhoto?: string;
  Points?: Id;
  rank?: Id;
  streamName?: string;
}

const pointsOf = ({ Points }: Ranker) => Number(Points) || 0;

/** The best first; equals stay in the portal's order. */
export const byPoints = (rankers: readonly Ranker[]) =>
  [...rankers].sort((one, other) => pointsOf(other) - pointsOf(one));

/** A rank that isn't there, or 0, is none: it neither beats nor loses. */
export const rankOf = ({ rank }: Pick<Ranker, 'rank'>) => Number(rank) || undefined;

/** Which of two is ahead. */
export function ahead(me: Pick<Ranker, 'rank'>, other: Pick<Ranker, 'rank'>): 'me' | 'other' | undefined {
  const [mine, theirs] = [rankOf(me), rankOf(other)];
  if (!mine || !theirs || mine === theirs) return undefined;
  return mine < theirs ? 'me' : 'other';
}
