import type { ReactNode } from 'react';
import { EmptyState, Loaded, type LoadedProps, Screen } from '@/components';

interface Props<Whole, One> extends Pick<LoadedProps<Whole>, 'load'> {
  find: (whole: Whole) => One | undefined;
  children: (one: One) => ReactNode;
}

/** The form of something that the course holds, once it is known how that stands. Somebody else may have deleted it. */
export function Stored<Whole, One>({ load, find, children }: Props<Whole, One>) {
  const found = load.value === undefined ? undefined : find(load.value);
  if (found !== undefined) return children(found);
  return (
    <Screen>
      <Loaded load={load}>{() => <EmptyState text="This is no longer in the course." />}</Loaded>
    </Screen>
  );
}
