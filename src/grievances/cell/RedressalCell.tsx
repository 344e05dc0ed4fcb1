import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Load, listWith, useLoad, usePagedList } from '@/api';
import {
  Choice,
  colors,
  EmptyState,
  ErrorState,
  FilterPeriod,
  FilterRow,
  List,
  Ring,
  Screen,
  Skeleton,
  space,
  TabBar,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { GrievanceCard } from '../GrievanceCard';
import { codes } from '../records';
import { type Counts, type Filter, getAccepted, getCounts, getIsInCell, getNew, noFilter } from '../requests';

/** For those who deal with grievances: the new ones, and those that were taken up. */
export default function RedressalCell() {
  const account = useAccount();
  const access = useLoad(getIsInCell(account));
  const isMember = access.value === true;
  const counts = useLoad(getCounts(account, isMember));
  const [tab, setTab] = useState('e-Grievances');
  if (!isMember)
    return (
      <Screen>
        {access.loading ? (
          <Skeleton count={3} />
        ) : access.failed ? (
          <ErrorState onRetry={access.refresh} />
        ) : (
          <EmptyState
            icon="gavel"
            title="Only for the redressal cell"
            text="Its members decide here about the grievances of all. Yours are under “Raise & View”."
          />
        )}
      </Screen>
    );
  const summary = counts.value ? (
    <Summary counts={counts.value} />
  ) : (
    counts.loading && !counts.endedAt && <Skeleton height={128} />
  );
  const head = (
    <>
      {summary}
      <View style={!summary && { marginTop: -space.page }}>
        <TabBar
          inPage
          tabs={[
            { name: 'e-Grievances', label: 'Accepted' },
            { name: 'latest', label: 'New' },
          ]}
          value={tab}
          onChange={setTab}
        />
      </View>
    </>
  );
  return (
    <Screen ownScroll>
      {tab === 'latest' ? (
        <NewOnes head={head} counts={counts} />
      ) : (
        <AcceptedOnes head={head} counts={counts} />
      )}
    </Screen>
  );
}

const Summary = ({ counts: { all, inProgress, pending, closed } }: { counts: Counts }) => (
  <Ring
    total={String(all)}
    caption="Grievances"
    slices={[
      { label: 'In Progress', value: inProgress, color: colors.amber },
      { label: 'Pending', value: pending, color: colors.red },
      { label: 'Closed', value: closed, color: colors.green },
    ]}
  />
);

interface ListProps {
  head: ReactNode;
  counts: Load<Counts>;
}

function NewOnes({ head, counts }: ListProps) {
  const grievances = usePagedList(getNew(useAccount()));
  return (
    <List
      {...listWith(grievances, counts)}
      header={<View style={styles.head}>{head}</View>}
      renderRow={(grievance) => (
        <GrievanceCard
          grievance={grievance}
          onPress={() => void go('ViewLatestGrievanceDetails', { grievanceDetails: grievance })}
        />
      )}
      empty={<EmptyState icon="bullhorn" text="No new grievance waits for a decision." />}
    />
  );
}

function AcceptedOnes({ head, counts }: ListProps) {
  const [filter, setFilter] = useState<Filter>(noFilter);
  const { status, from, to } = filter;
  const choose = (some: Partial<Filter>) => setFilter((now) => ({ ...now, ...some }));
  // The portal takes both days or none.
  const days = from && to ? { from, to } : { from: '', to: '' };
  const grievances = usePagedList(getAccepted(useAccount(), { status, ...days }));
  return (
    <List
      {...listWith(grievances, counts)}
      header={
        <View style={styles.head}>
          {head}
          <FilterRow>
            <Choice
              pill
              label="Status"
              placeholder="All"
              options={[
                { value: codes.accepted, label: 'Pending' },
                { value: codes.inProgress, label: 'In Progress' },
                { value: codes.closed, label: 'Closed' },
              ]}
              value={status || undefined}
              onChange={(code) => choose({ status: code })}
              onClear={() => choose({ status: '' })}
            />
            <FilterPeriod
              from={from}
              to={to}
              // One day alone stands for itself.
              onFrom={(day) => choose(day ? { from: day, to: to || day } : { from: '', to: '' })}
              onTo={(day) => choose(day ? { from: from || day, to: day } : { from: '', to: '' })}
            />
          </FilterRow>
        </View>
      }
      renderRow={(grievance) => (
        <GrievanceCard
          grievance={grievance}
          onPress={() => void go('ViewEGrievanceDetails', { grievanceDetails: grievance })}
        />
      )}
      empty={<EmptyState icon="bullhorn" text="No grievances found." />}
    />
  );
}

const styles = StyleSheet.create({ head: { gap: space.small } });
