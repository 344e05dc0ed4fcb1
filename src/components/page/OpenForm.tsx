import { type ReactElement, useState } from 'react';
import type { Load } from '@/api';
import { ErrorState } from './ErrorState';
import { Screen } from './Screen';
import { Skeleton } from './Skeleton';

interface Props<T> {
  load: Pick<Load<T>, 'value' | 'isFresh' | 'failed'> & { refresh: () => unknown };
  children: (value: T) => ReactElement;
}

/**
 * The page of a form that writes over all that it shows: it opens with what the portal holds by now, which a colleague
 * may have changed since the list was read, and keeps to that.
 */
export function OpenForm<T>({ load, children }: Props<T>) {
  const [opened, setOpened] = useState<{ value: T }>();
  if (!opened && load.isFresh && load.value !== undefined) setOpened({ value: load.value });
  if (opened) return children(opened.value);
  return <Screen>{load.failed ? <ErrorState onRetry={load.refresh} /> : <Skeleton count={3} />}</Screen>;
}
