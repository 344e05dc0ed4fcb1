import { useState } from 'react';
import { View } from 'react-native';
import { useLoad } from '@/api';
import { Button, EmptyState, Filters, List, Screen, SearchField, space } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { GrievanceCard } from './GrievanceCard';
import { getOwn } from './requests';

/** What one has raised, and how far it is. */
export default function OwnGrievances() {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [status, setStatus] = useState('');
  const own = useLoad(getOwn(account, status, search));
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Grievance" onPress={() => void go('AddGrievance')} />}
    >
      <List
        rows={own.value ?? []}
        keyOf={({ Uniqueid }) => String(Uniqueid)}
        loading={own.loading}
        failed={own.failed}
        refresh={own.refresh}
        refreshing={own.refreshing}
        header={
          <View style={{ gap: space.small }}>
            <SearchField placeholder="Search by subject name" value={search} onChange={setSearch} />
            <Filters
              label="Status"
              options={[
                { value: '', label: 'All' },
                ...['Pending', 'In Progress', 'Closed'].map((value) => ({ value, label: value })),
              ]}
              value={status}
              onChange={setStatus}
            />
          </View>
        }
        renderRow={(grievance) => (
          <GrievanceCard
            grievance={grievance}
            onPress={() => void go('GrievanceDetails', { grievanceDetails: grievance })}
          />
        )}
        empty={
          search || status ? (
            <EmptyState icon="search" text="No grievance matches your search." />
          ) : (
            <EmptyState
              icon="bullhorn"
              title="Grievances are not raised yet"
              text="In case if you want to add grievances please click on the “Add Grievance” button."
            />
          )
        }
      />
    </Screen>
  );
}
