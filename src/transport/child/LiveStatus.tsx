import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { reload, useFront, useLoad } from '@/api';
import { listIn, textIn } from '@/basics';
import {
  Card,
  EmptyState,
  Loaded,
  PageTitle,
  Row,
  Screen,
  Section,
  Status,
  Text,
  Timeline,
} from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { tripStatus } from '../tripStatus';
import { isOver } from '../trips/onBoard';
import { Driver } from './Driver';
import { getStopsOnWay, getTripNow } from './requests';

/** So often the bus is looked for while the page is in view. */
const pause = 60_000;

/** Where the child's bus is. */
export default function LiveStatus() {
  const { trip: given } = useParams<'LiveStatus'>();
  const account = useAccount();
  const now = getTripNow(account, given);
  const way = getStopsOnWay(account, given);
  const trip = useLoad(now).value ?? given;
  const stops = useLoad(way);
  const look = () => reload(now.name, way.name);
  const inView = useIsFocused();
  useFront(look);
  useEffect(() => {
    if (!inView) return;
    const timer = setInterval(look, pause);
    return () => clearInterval(timer);
  }, [inView]);

  const { routeName = '', routeNumber, vehicle, duration, driver } = trip;
  return (
    <Screen onRefresh={() => Promise.all([stops.refresh(), reload(now.name)])} refreshing={stops.refreshing}>
      <PageTitle text={routeName} />
      <Card>
        {routeNumber !== undefined && <Row label="Route No" value={routeNumber} />}
        <Row label="Vehicle Number" value={textIn(listIn(vehicle)[0])} />
        {!!trip.status && <Status {...tripStatus(trip)} />}
        {!!duration && !isOver(trip) && (
          <Text kind="strong" tone="amber">{`${duration} to reach your stop`}</Text>
        )}
        <Driver driver={driver} />
      </Card>
      <Section title="Stops">
        {stops.failed && stops.value && (
          <Text tone="red">The bus may be further by now: its position couldn't be read.</Text>
        )}
        <Loaded load={stops} count={1}>
          {(known) => {
            const here = known.findLastIndex(({ reached }) => reached);
            return known.length > 0 ? (
              <Card>
                <Timeline
                  entries={known.map(({ name = '', time, reached }, at) => ({
                    title: name,
                    note: time,
                    status:
                      at === here
                        ? { word: 'As of here', tone: 'blue' as const }
                        : reached
                          ? { word: 'Reached', tone: 'green' as const }
                          : undefined,
                  }))}
                />
              </Card>
            ) : (
              <EmptyState icon="map-marker-alt" text="The stops of this trip aren’t known." />
            );
          }}
        </Loaded>
      </Section>
    </Screen>
  );
}
