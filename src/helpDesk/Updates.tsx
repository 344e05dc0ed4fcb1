/*
 * Lists news about the system page by page, narrowed by the modules chosen above the rows. The
 * choice is state of this screen and goes into the request, so a change asks the portal anew
 * instead of hiding rows.
 */
import { useState } from 'react';
import { usePagedList } from '@/api';
import { dateText } from '@/basics';
import { Card, EmptyState, FilterRow, Html, List, Screen, Text } from '@/components';
import { useAccount } from '@/storage';
import { ModuleFilter } from './ModuleFilter';
import { getUpdates } from './requests';

/** What is new in the system. */
export default function Updates() {
  // Holds names and not ids, because `getUpdates` sends them as `module_name`; `byName` makes the
  // filter hand out labels.
  const [modules, setModules] = useState<string[]>([]);
  const updates = usePagedList(getUpdates(useAccount(), modules));
  return (
    <Screen ownScroll>
      <List
        {...updates}
        header={
          <FilterRow>
            <ModuleFilter byName value={modules} onChange={setModules} />
          </FilterRow>
        }
        renderRow={({ date, moduleName, description = '' }) => (
          <Card>
            <Text tone="quiet">{dateText(date) ?? date}</Text>
            <Text kind="heading">{moduleName}</Text>
            <Html html={description} />
          </Card>
        )}
        empty={<EmptyState icon="bell" text="There are no updates yet." />}
      />
    </Screen>
  );
}
