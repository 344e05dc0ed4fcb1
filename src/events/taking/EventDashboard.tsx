import { useWindowDimensions } from 'react-native';
import { type Load, useLoad } from '@/api';
import { Button, EmptyState, ErrorState, Screen, Section, Skeleton, Strip, space } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import type { EventItem } from '../records';
import { EventCard } from './EventCard';
import { members } from './members';
import { type EventList, eventLists, getFirstEvents, titleOf } from './requests';

const lists: EventList[] = ['today', 'upcoming', 'registered', 'completed'];

/** The next events, those one takes part in and those that are over, each with the way to all of them. */
export default function EventDashboard() {
  const account = useAccount();
  const loads = {
    today: useLoad(getFirstEvents(account, 'today')),
    upcoming: useLoad(getFirstEvents(account, 'upcoming')),
    registered: useLoad(getFirstEvents(account, 'registered')),
    completed: useLoad(getFirstEvents(account, 'completed')),
  };
  const order = account.kind === 'parent' ? (['completed', ...lists.slice(0, 3)] as const) : lists;
  const all = Object.values(loads);
  const refresh = () => {
    for (const load of all) void load.refresh();
  };

  const waits = all.some(({ value, loading }) => !value && loading);
  const nothing = all.every(({ value }) => value?.total === 0);
  const lost = all.every(({ value, failed }) => !value && failed);
  const { all: institute } = members[account.kind];
  return (
    <Screen
      footer={
        institute && (
          <Button full kind="tint" label={institute.label} onPress={() => void go(institute.screen)} />
        )
      }
      refreshing={all.some(({ refreshing }) => refreshing)}
      onRefresh={waits || nothing ? undefined : refresh}
    >
      {waits && <Skeleton count={2} height={320} />}
      {lost && <ErrorState onRetry={refresh} />}
      {nothing && (
        <EmptyState
          icon="calendar-times"
          title="No Events Available"
          text="There are no scheduled events at this time. Please check again later."
        />
      )}
      {!waits && !lost && order.map((list) => <EventSection key={list} list={list} load={loads[list]} />)}
    </Screen>
  );
}

interface SectionProps {
  list: EventList;
  load: Load<{ events: EventItem[]; total: number }>;
}

function EventSection({ list, load: { value, failed, refresh } }: SectionProps) {
  const account = useAccount();
  const { width } = useWindowDimensions();
  if (!value && !failed) return null;
  if (value?.total === 0) return null;
  const title = titleOf(account, list);
  const { screenName } = eventLists[list];
  const all = () => void go(members[account.kind].listing, { screenName });
  const room = Math.min(width, 560);
  const cardWidth = value?.events.length === 1 ? room - 2 * space.page : room - 50;
  return (
    <Section
      title={title}
      action={value && value.total > 3 && <Button kind="plain" label="View All" onPress={all} />}
    >
      {value ? (
        <Strip
          items={value.events}
          width={cardWidth}
          render={(event) => <EventCard event={event} list={list} width={cardWidth} />}
        />
      ) : (
        <ErrorState onRetry={refresh} />
      )}
    </Section>
  );
}
