import type { ReactElement } from 'react';
import type { Load } from '@/api';
import { EmptyState, OpenForm, Screen } from '@/components';

interface Props<Whole, One> {
  load: Load<Whole>;
  find: (whole: Whole) => One | undefined;
  children: (one: One) => ReactElement;
}

/** The form of something that the course holds. Somebody else may have deleted it. */
export const Stored = <Whole, One>({ load, find, children }: Props<Whole, One>) => (
  <OpenForm load={load}>
    {(whole) => {
      const found = find(whole);
      if (found !== undefined) return children(found);
      return (
        <Screen>
          <EmptyState text="This is no longer in the course." />
        </Screen>
      );
    }}
  </OpenForm>
);
