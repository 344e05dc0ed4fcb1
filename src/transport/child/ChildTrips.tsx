import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reload, useFront, usePagedList } from '@/api';
import { dateText, sameId, weekdayOf } from '@/basics';
import {
  Button,
  Card,
  Choice,
  EmptyState,
  ErrorState,
  FilterDateSelection,
  FilterRow,
  List,
  Loaded,
  Screen,
  Section,
  Status,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { tripStatus } from '../tripStatus';
import { Driver } from './Driver';
import { type ChildTrip, childTripsAction, getTripsAhead, getTripsToday } from './requests';

/** The child's buses: those of today, and those of the week that follows. */
export default function ChildTrips() {
  const account = useAccount();
  const [day, setDay] = useState('');
  const [status, setStatus] = useState('');
  const today = usePagedList(getTripsToday(account));
  const isShownAbove = ({ uniqueId }: ChildTrip) =>
    today.rows.some((trip) => sameId(trip.uniqueId, uniqueId));
  const ahead = usePagedList({
    ...getTripsAhead(account, { from: day, to: day, status }),
    shown: (trip) => !isShownAbove(trip),
  });
  useFront(() => void reload(childTripsAction));
  // Nobody scrolls to the end of today's few.
  useEffect(() => {
    if (!today.failed) today.more();
  }, [today.rows.length, today.complete]);
  const refresh = () => Promise.all([today.refresh(), ahead.refresh()]);
  const todayIsLost = today.failed && today.rows.length === 0;
  if (todayIsLost && ahead.failed && ahead.rows.length === 0)
    return (
      <Screen onRefresh={refresh}>
        <ErrorState onRetry={refresh} />
      </Screen>
    );
  return (
    <Screen ownScroll>
      <List
        {...ahead}
        refresh={refresh}
        header={
          <View style={{ gap: space.page }}>
            <Section title="Today’s Trip">
              <Loaded
                load={{ ...today, value: today.loading || todayIsLost ? undefined : today.rows }}
                count={1}
              >
                {(trips) =>
                  trips.length > 0 ? (
                    trips.map((trip) => <TripCard key={trip.uniqueId} trip={trip} isToday />)
                  ) : (
                    <Text tone="quiet">No bus runs for your child today.</Text>
                  )
                }
              </Loaded>
            </Section>
            <Text kind="heading">Upcoming Trips</Text>
            <FilterRow>
              <FilterDateSelection currentSelected={day} onSelect={setDay} />
              <Choice
                pill
                label="Status"
                placeholder="All"
                options={[
                  { value: 'upComing', label: 'Yet to Start' },
                  { value: 'completed', label: 'Completed' },
                  { value: 'cancelled', label: 'Cancelled' },
                ]}
                value={status || undefined}
                onChange={setStatus}
                onClear={() => setStatus('')}
              />
            </FilterRow>
          </View>
        }
        renderRow={(trip) => <TripCard trip={trip} />}
        empty={<EmptyState icon="bus" text="No trips in these days." />}
      />
    </Screen>
  );
}

function TripCard({ trip, isToday }: { trip: ChildTrip; isToday?: boolean }) {
  const { routeName, routeNumber, date, startTime, driver } = trip;
  return (
    <Card>
      <View style={styles.head}>
        <View style={{ flex: 1 }}>
          <Text kind="heading">{routeName}</Text>
          {routeNumber !== undefined && <Text tone="quiet">{`Route No : ${routeNumber}`}</Text>}
        </View>
        {(!isToday || !!trip.status) && <Status {...tripStatus(trip)} />}
      </View>
      <Text>{[dateText(date) ?? date, weekdayOf(date), startTime].filter(Boolean).join(' | ')}</Text>
      <Driver driver={driver} />
      {isToday && (
        <Button
          full
          kind="tint"
          icon="map-marker-alt"
          label="Live Status"
          onPress={() => void go('LiveStatus', { trip })}
        />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
});
