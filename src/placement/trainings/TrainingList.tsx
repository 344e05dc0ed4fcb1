import { useState } from 'react';
import { View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import {
  Button,
  Choice,
  EmptyState,
  FilterDateSelection,
  FilterRow,
  List,
  Screen,
  SearchField,
  space,
} from '@/components';
import { go } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { PlacementCard } from '../PlacementCard';
import { countOf, isApplied, stateOf } from '../records';
import { getCategories, getTrainings, noTrainingFilter, type TrainingFilter } from '../requests';

/** Trainings of the institute, and those that one has noted down oneself. */
export default function TrainingList() {
  const account = useAccount();
  const [filter, setFilter] = useState(noTrainingFilter);
  const choose = (some: Partial<TrainingFilter>) => setFilter((now) => ({ ...now, ...some }));
  const { search, from, to, category, status, addedBy } = filter;
  const categories = useLoad(getCategories(account));
  const trainings = usePagedList(getTrainings(account, filter));
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Training" onPress={() => void go('AddTraining')} />}
    >
      <List
        {...trainings}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder="Search Training"
              value={search}
              onChange={(text) => choose({ search: text })}
            />
            <FilterRow>
              <Choice
                pill
                label="Status"
                options={[
                  { value: 'applied', label: 'Applied' },
                  { value: 'not applied', label: 'Not yet Applied' },
                ]}
                value={status || undefined}
                onChange={(picked) => choose({ status: picked as TrainingFilter['status'] })}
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
                onChange={(picked) => choose({ addedBy: picked as TrainingFilter['addedBy'] })}
                onClear={() => choose({ addedBy: '' })}
              />
              <Choice<Id>
                pill
                label="Category"
                options={categories.value ?? []}
                loading={categories.loading}
                failed={categories.failed}
                retry={() => void categories.refresh()}
                value={category || undefined}
                onChange={(id) => choose({ category: id })}
                onClear={() => choose({ category: '' })}
              />
              <FilterDateSelection
                label="From Date"
                currentSelected={from}
                maxDate={to}
                onSelect={(day) => choose({ from: day })}
              />
              <FilterDateSelection
                label="To Date"
                currentSelected={to}
                minDate={from}
                onSelect={(day) => choose({ to: day })}
              />
            </FilterRow>
          </View>
        }
        renderRow={(training) => {
          const [day, time] = (training.Date ?? '').split('|');
          return (
            <PlacementCard
              title={training.Title}
              note={training.organization_name}
              status={isApplied(training) ? stateOf(training.Applied) : undefined}
              facts={[
                { icon: 'tag', text: training.Category },
                { icon: 'calendar-alt', text: day?.trim() || 'NA' },
                { icon: 'clock', text: time?.trim() || 'NA' },
              ]}
              files={countOf(training.attachmentCount, training.participantsAttachmentCount)}
              onPress={() =>
                void go(isApplied(training) ? 'trainingDetailsApprove' : 'trainingDetailsApply', {
                  item: training,
                })
              }
            />
          );
        }}
        empty={<EmptyState icon="chalkboard-teacher" text="No trainings found." />}
      />
    </Screen>
  );
}
