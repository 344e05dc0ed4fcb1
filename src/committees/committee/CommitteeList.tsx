import { useState } from 'react';
import { View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { Choice, EmptyState, FilterRow, List, optionsFrom, Screen, SearchField, space } from '@/components';
import { getYearsOfInstitute } from '@/institute';
import { useAccount } from '@/storage';
import { AddButtons } from '../AddButtons';
import { getCommittees, getIsAdmin } from '../requests';
import { CommitteeCard } from './CommitteeCard';

/** All committees for administrators, the others see their own. */
export default function CommitteeList() {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [year, setYear] = useState('');
  const isAdmin = useLoad(getIsAdmin(account));
  const years = useLoad(
    getYearsOfInstitute('faculty', account.instituteId, { institute_id: account.instituteId }),
  );
  const committees = usePagedList({
    ...getCommittees(account, isAdmin.value === true, search, year),
    when: !isAdmin.loading,
  });
  return (
    <Screen ownScroll footer={<AddButtons />}>
      <List
        {...committees}
        loading={committees.loading || isAdmin.loading}
        header={
          <View style={{ gap: space.small }}>
            <SearchField placeholder="Search By Committee Name" value={search} onChange={setSearch} />
            <FilterRow>
              <Choice
                pill
                label="Academic Year"
                placeholder="All"
                {...optionsFrom(years)}
                value={year || undefined}
                onChange={setYear}
                onClear={() => setYear('')}
              />
            </FilterRow>
          </View>
        }
        renderRow={(committee) => <CommitteeCard committee={committee} />}
        empty={<EmptyState icon="users" text="No having any committee." />}
      />
    </Screen>
  );
}
