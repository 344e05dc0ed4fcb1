import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { writeDay } from '@/basics';
import { Choice, EmptyState, FilterPeriod, FilterRow, List, Screen, SearchField, space } from '@/components';
import { useAccount } from '@/storage';
import { AddButtons } from '../AddButtons';
import { getMeetings, type MeetingFilter } from '../requests';
import { MeetingCard } from './MeetingCard';

/** The meetings that one is asked to. */
export default function MeetingList() {
  const [filter, setFilter] = useState<MeetingFilter>({ search: '', state: '', from: '', to: '' });
  const choose = (some: Partial<MeetingFilter>) => setFilter((now) => ({ ...now, ...some }));
  const { search, state, from, to } = filter;
  const meetings = usePagedList(getMeetings(useAccount(), filter, writeDay(new Date())));
  return (
    <Screen ownScroll footer={<AddButtons />}>
      <List
        {...meetings}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder="Search By Meeting Name"
              value={search}
              onChange={(text) => choose({ search: text })}
            />
            <FilterRow>
              <Choice
                pill
                label="Status"
                placeholder="All"
                options={[
                  { value: 'today', label: 'Todays Meeting' },
                  { value: 'completed', label: 'Past Meetings' },
                  { value: 'upcoming', label: 'Upcomming Meetting' },
                ]}
                value={state || undefined}
                onChange={(picked) => choose({ state: picked as MeetingFilter['state'] })}
                onClear={() => choose({ state: '' })}
              />
              {state !== 'today' && (
                <FilterPeriod
                  from={from}
                  to={to}
                  onFrom={(day) => choose({ from: day })}
                  onTo={(day) => choose({ to: day })}
                  labels={['From Date', 'To date']}
                />
              )}
            </FilterRow>
          </View>
        }
        renderRow={(meeting) => <MeetingCard meeting={meeting} />}
        empty={<EmptyState icon="handshake" text="No meeting added yet." />}
      />
    </Screen>
  );
}
