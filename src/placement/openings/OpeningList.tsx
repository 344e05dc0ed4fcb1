import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { capitalised, formatDate } from '@/basics';
import { Button, Choice, EmptyState, FilterRow, List, Screen, SearchField, space } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { PlacementCard } from '../PlacementCard';
import { countOf, type Opening, stateOf } from '../records';
import { getOpenings, noOpeningFilter, type OpeningFilter } from '../requests';

const ranges = [
  { value: '0-5', label: 'Up to 5 LPA' },
  { value: '5-10', label: '5 to 10 LPA' },
  { value: '10-', label: 'More than 10 LPA' },
];

const open = (item: Opening) =>
  void go(
    item.applicantsStatus || item.added_by_role === 'learner'
      ? 'openingDetailsApprove'
      : 'openingDetailsApply',
    {
      item,
    },
  );

/** Jobs and internships that one can apply for, and those that one has found oneself. */
export default function OpeningList() {
  const [filter, setFilter] = useState(noOpeningFilter);
  const choose = (some: Partial<OpeningFilter>) => setFilter((now) => ({ ...now, ...some }));
  const { search, type, status, addedBy, least, most } = filter;
  const openings = usePagedList(getOpenings(useAccount(), filter));
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Opening" onPress={() => void go('AddOpening')} />}
    >
      <List
        {...openings}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder="Search Opening"
              value={search}
              onChange={(text) => choose({ search: text })}
            />
            <FilterRow>
              <Choice
                pill
                label="Type"
                options={[
                  { value: 'job', label: 'Job' },
                  { value: 'internship', label: 'Internship' },
                ]}
                value={type || undefined}
                onChange={(picked) => choose({ type: picked as OpeningFilter['type'] })}
                onClear={() => choose({ type: '' })}
              />
              <Choice
                pill
                label="Status"
                options={[
                  { value: 'applied', label: 'Applied' },
                  { value: 'not appiled', label: 'Not yet Applied' },
                ]}
                value={status || undefined}
                onChange={(picked) => choose({ status: picked as OpeningFilter['status'] })}
                onClear={() => choose({ status: '' })}
              />
              <Choice
                pill
                label="Added by"
                options={[
                  { value: 'learner', label: 'Self' },
                  { value: 'institute', label: 'Institute' },
                ]}
                value={addedBy || undefined}
                onChange={(picked) => choose({ addedBy: picked as OpeningFilter['addedBy'] })}
                onClear={() => choose({ addedBy: '' })}
              />
              <Choice
                pill
                label="CTC"
                options={ranges}
                value={least || most ? `${least}-${most}` : undefined}
                onChange={(range) => {
                  const [from = '', to = ''] = range.split('-');
                  choose({ least: from, most: to });
                }}
                onClear={() => choose({ least: '', most: '' })}
              />
            </FilterRow>
          </View>
        }
        renderRow={(opening) => {
          const { application_deadline: deadline = '', applicantsStatus } = opening;
          const until = formatDate(deadline, 'Do MMM YYYY');
          return (
            <PlacementCard
              title={opening.title}
              note={opening.organisationName}
              status={
                opening.added_by_role === 'learner'
                  ? { word: 'Self Added', tone: 'quiet' }
                  : applicantsStatus
                    ? stateOf(applicantsStatus)
                    : undefined
              }
              facts={[
                { icon: 'briefcase', text: capitalised(opening.type) || 'NA' },
                { icon: 'map-marker-alt', text: opening.job_location || 'NA' },
                { icon: 'rupee-sign', text: opening.offered_ctc ? `${opening.offered_ctc} LPA` : undefined },
                { icon: 'clock', text: until ? `Application Deadline ${until}` : undefined },
              ]}
              files={countOf(opening.attachmentsCount, opening.applicantsAttachmentCount)}
              onPress={() => open(opening)}
            />
          );
        }}
        empty={<EmptyState icon="briefcase" text="No openings found." />}
      />
    </Screen>
  );
}
