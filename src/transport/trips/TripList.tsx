/*
 * Loads one day's trips for the account and shows them as cards under filters. The route name
 * picks an entry of `areas`, which decides a filter's wording, the empty text and the page a card
 * opens. Day, status and search are part of the request, so the rows aren't sifted here. `stopsOf`
 * writes the line about the way, and TripPage uses it as title where a trip has no route name.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reload, useFront, useLoad } from '@/api';
import { capitalised, idsIn, listIn, textIn, writeDay } from '@/basics';
import {
  Card,
  CardHead,
  Choice,
  EmptyState,
  FilterDateSelection,
  FilterRow,
  Icon,
  List,
  Screen,
  SearchField,
  space,
  Text,
} from '@/components';
import { go, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import type { Trip } from '../records';
import { tripStatus } from '../tripStatus';
import { getTrips, type TripArea, tripsAction } from './requests';
import { useUnsavedTrips } from './useTrip';

/**
 * The keys are route names. A running trip is asked for as "ongoing" in one area and "started" in
 * the other, and each page gets the trip under its own parameter name.
 */
const areas = {
  DriverTrips: {
    under: { value: 'ongoing', label: 'Ongoing' },
    empty: 'No trips scheduled for filter date',
    open: (trip: Trip) => void go('PassengerList', { trips: trip }),
  },
  Attendance: {
    under: { value: 'started', label: 'Started' },
    empty: 'Trips not found for the selected date and applied filters.',
    open: (trip: Trip) => void go('TripDetails', { tripDetails: trip }),
  },
} as const;

/** The trips of a day that one drives or assists on; each of the two tabs opens them in its own way. */
export default function TripList() {
  // The cast holds only while this screen is registered under the keys of `areas`; with another
  // name the next line would throw.
  const area = useRoute().name as TripArea;
  const { under, empty, open } = areas[area];
  const account = useAccount();
  const today = writeDay(new Date());
  // Empty until a day is chosen, so `day` moves on with `today` after midnight. A day once picked
  // stays.
  const [picked, setPicked] = useState('');
  const day = picked || today;
  const [status, setStatus] = useState('');
  const [search, setSearch] = useState('');
  const trips = useLoad(getTrips(account, { day, status, search }));
  // Left open over night, it shows the new day; a colleague may have marked meanwhile.
  useFront(() => void reload(tripsAction));
  // Without a network too it leads to the passengers.
  useStaysInView(trips.value !== undefined, { maySleep: true });
  const isUnsaved = useUnsavedTrips(account);
  // Only Attendance has the search field and the count, and its day picker ends at today;
  // DriverTrips can look ahead.
  const searches = area === 'Attendance';
  const count = trips.value?.length ?? 0;
  return (
    <Screen ownScroll>
      <List
        rows={trips.value ?? []}
        keyOf={({ uniqueId }) => String(uniqueId)}
        loading={trips.loading}
        failed={trips.failed}
        refused={trips.refused}
        refresh={trips.refresh}
        refreshing={trips.refreshing}
        header={
          <View style={{ gap: space.small }}>
            {searches && (
              <SearchField placeholder="Search by Route Name" value={search} onChange={setSearch} />
            )}
            <FilterRow>
              <FilterDateSelection
                currentSelected={day}
                maxDate={searches ? today : undefined}
                onSelect={setPicked}
              />
              <Choice
                pill
                label="Status"
                placeholder="All"
                options={[
                  { value: 'upComing', label: 'Yet to Start' },
                  under,
                  { value: 'completed', label: 'Completed' },
                  { value: 'cancelled', label: 'Cancelled' },
                ]}
                value={status || undefined}
                onChange={setStatus}
                onClear={() => setStatus('')}
              />
            </FilterRow>
            {searches && count > 0 && (
              <View style={styles.count}>
                <Text kind="heading">My Trip</Text>
                <Text tone="quiet">{`${count} ${count === 1 ? 'Entry' : 'Entries'}`}</Text>
              </View>
            )}
          </View>
        }
        renderRow={(trip) => <TripCard trip={trip} unsaved={isUnsaved(trip)} onPress={() => open(trip)} />}
        empty={<EmptyState icon="bus" text={search ? 'No trips match your search' : empty} />}
      />
    </Screen>
  );
}

/** The first and the last stop of the way. */
export function stopsOf({ firstStop, lastStop, stopList, sorted_id_array }: Trip) {
  // The order of the stops comes from this list; `stopList` is only looked up by id. With ids 4, 7
  // and 9 the way runs from stop 4 to stop 9, unless the trip names its first or last stop itself.
  const ids = idsIn(sorted_id_array?.pickup);
  const nameOf = (id: unknown) => textIn(stopList?.pickup?.[String(id)]?.name);
  // The Set folds equal ends into one: without stops the line is "Not Selected", not the same
  // words twice.
  return [
    ...new Set([
      firstStop || nameOf(ids[0]) || 'Not Selected',
      lastStop || nameOf(ids.at(-1)) || 'Not Selected',
    ]),
  ].join(' - ');
}

/**
 * Takes the first of several names, or the value itself where `listIn` gives no first one.
 */
const first = (names: unknown) => textIn(listIn(names)[0] ?? names);

interface CardProps {
  trip: Trip;
  /** Who is on board was switched here and not saved. */
  unsaved: boolean;
  onPress: () => void;
}

function TripCard({ trip, unsaved, onPress }: CardProps) {
  const vehicle = first(trip.vehicle);
  // The vehicle is a fact of its own only where a route name has taken the title; otherwise it is
  // the title already. Facts without a name drop out.
  const facts = [
    ['Vehicle', trip.routeName ? vehicle : ''],
    ['Driver', first(trip.driver)],
    ['Assistant', first(trip.assistant)],
  ].filter(([, name]) => name);
  return (
    <Card onPress={onPress}>
      <CardHead title={capitalised(trip.routeName || vehicle)} status={tripStatus(trip)} />
      <Text>{stopsOf(trip)}</Text>
      <View style={styles.facts}>
        <Icon name="clock" size={13} />
        <Text>{[trip.date, trip.startTime, trip.duration].filter(Boolean).join(' · ')}</Text>
      </View>
      {facts.map(([label, name]) => (
        <Text key={label} tone="quiet">{`${label}: ${name}`}</Text>
      ))}
      {trip.passengers !== undefined && <Text tone="quiet">{`${trip.passengers} Passengers`}</Text>}
      {unsaved && <Text tone="amber">Who is on board isn't saved yet</Text>}
    </Card>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  count: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
