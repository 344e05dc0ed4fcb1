import type { ReactNode } from 'react';
import type { Load } from '@/api';
import { ErrorState } from './ErrorState';
import { Skeleton, type SkeletonProps } from './Skeleton';

export interface LoadedProps<T> extends SkeletonProps {
  /** What `useLoad` gives. */
  load: Pick<Load<T>, 'value' | 'loading' | 'failed'> & { refresh: () => unknown };
  children: (value: T) => ReactNode;
}

/** What was loaded, or the reason why it isn't there yet. */
export function Loaded<T>({ load, children, count = 3, height = 120 }: LoadedProps<T>) {
  if (load.value !== undefined) return children(load.value);
  if (load.failed) return <ErrorState onRetry={load.refresh} />;
  return load.loading && <Skeleton count={count} height={height} />;
}
