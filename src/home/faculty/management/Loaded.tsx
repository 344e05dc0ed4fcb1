import type { ReactNode } from 'react';
import type { Load } from '@/api';
import { ErrorState, Skeleton } from '@/components';

interface Props<T> {
  load: Load<T>;
  children: (value: T) => ReactNode;
}

/** What was loaded, or the reason why it isn't there yet. */
export function Loaded<T>({ load, children }: Props<T>) {
  if (load.value !== undefined) return children(load.value);
  if (load.failed && !load.asking) return <ErrorState onRetry={load.refresh} />;
  return <Skeleton count={3} height={120} />;
}
