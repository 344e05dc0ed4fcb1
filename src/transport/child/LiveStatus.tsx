import { useLoad } from '@/api';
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
import { getStopsOnWay } from './requests';

/** Where the child's bus is. */
export default function LiveStatus() {
  const { trip } = useParams<'LiveStatus'>();
  const stops = useLoad(getStopsOnWay(useAccount(), trip));
  const { routeName = '', routeNumber, vehicle, duration, driver } = trip;
  return (
    <Screen onRefresh={stops.refresh} refreshing={stops.refreshing}>
      <PageTitle text={routeName} />
      <Card>
        {routeNumber !== undefined && <Row label="Route No" value={routeNumber} />}
        <Row label="Vehicle Number" value={Object.values(vehicle ?? {})[0]} />
        {!!trip.status && <Status {...tripStatus(trip)} />}
        {!!duration && !isOver(trip) && (
          <Text kind="strong" tone="amber">{`${duration} to reach your stop`}</Text>
        )}
        <Driver driver={driver} />
      </Card>
      <Section title="Stops">
        <Loaded load={stops} count={1}>
          {(way) => {
            const here = way.findLastIndex(({ reached }) => reached);
            return way.length > 0 ? (
              <Card>
                <Timeline
                  entries={way.map(({ name = '', time, reached }, at) => ({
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
