import { View } from 'react-native';
import { useLoad } from '@/api';
import { Button, Card, ErrorState, Figure, Grid, Screen, Section, Skeleton, Strip, Text } from '@/components';
import { go, goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { PlannedMeeting } from './meetings/MeetingCard';
import { getCounts, getFirstMeetings } from './meetings/requests';
import { getMenteeCount } from './mentees/requests';

const cardWidth = 280;

/** What a mentor has planned, at a glance. */
export default function MentorDashboard() {
  const account = useAccount();
  const counts = useLoad(getCounts(account));
  const meetings = useLoad({ ...getFirstMeetings(account), after: counts });
  const mentees = useLoad({ ...getMenteeCount(account), after: meetings });
  const figures = [
    ['Today', counts.value?.today],
    ['Upcoming', counts.value?.upcoming],
    ['Completed', counts.value?.completed],
    ['All Meetings', counts.value?.total],
  ] as const;

  return (
    <Screen
      refreshing={counts.refreshing}
      onRefresh={counts.refresh}
      footer={<Button full icon="plus" label="Create Meeting" onPress={() => void go('CreateMeeting')} />}
    >
      <Grid>
        {figures.map(([label, value]) => (
          <Card key={label} style={{ flex: 1 }}>
            <Figure value={value} failed={counts.failed} />
            <Text tone="quiet">{label}</Text>
          </Card>
        ))}
      </Grid>
      <Card onPress={() => void goToTab('Mentee')}>
        <Figure value={mentees.value} failed={mentees.failed} />
        <Text tone="quiet">Active Mentees</Text>
      </Card>
      <Section
        title="Meetings"
        action={<Button kind="plain" label="View All" onPress={() => void goToTab('Meetings')} />}
      >
        {meetings.value ? (
          meetings.value.length > 0 ? (
            <Strip
              width={cardWidth}
              items={meetings.value}
              render={(meeting) => (
                <View style={{ width: cardWidth }}>
                  <PlannedMeeting meeting={meeting} />
                </View>
              )}
            />
          ) : (
            <Text tone="quiet">No meetings planned yet.</Text>
          )
        ) : meetings.failed ? (
          <ErrorState onRetry={counts.refresh} />
        ) : (
          <Skeleton count={1} />
        )}
      </Section>
    </Screen>
  );
}
