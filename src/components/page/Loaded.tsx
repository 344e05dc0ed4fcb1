import type { ReactNode } from 'react';
import type { Load } from '@/api';
import { ErrorState } from './ErrorState';
import { Screen } from './Screen';
import { Skeleton, type SkeletonProps } from './Skeleton';

export interface LoadedProps<T> extends SkeletonProps {
  /** What `useLoad` gives. */
  load: Pick<Load<T>, 'value' | 'loading' | 'failed'> & { refresh: () => unknown };
  /** What is loaded is a whole page and brings its own `Screen`: until then there is one here. */
  page?: boolean;
  children: (value: T) => ReactNode;
}

/** What was loaded, or the reason why it isn't there yet. */
export function Loaded<T>({ load, page, children, count = 3, height = 120 }: LoadedProps<T>) {
  if (load.value !== undefined) return children(load.value);
  const instead = load.failed ? (
    <ErrorState onRetry={load.refresh} />
  ) : (
    load.loading && <Skeleton count={count} height={height} />
  );
  return page ? <Screen>{instead}</Screen> : instead;
}
