import { EmptyState } from '@/components';

/** In the place of something that was taken back meanwhile. */
export const Gone = ({ what }: { what: 'leave request' | 'regularization' }) => (
  <EmptyState icon="calendar-times" text={`This ${what} is no longer there.`} />
);
