import { Button, Card, EmptyState, Screen, Section, Text } from '@/components';
import { goToTab, useParams } from '@/navigation';
import type { PeriodSession } from '../rules';

/** The lessons of the days of a leave: those still one's own, and those that colleagues are asked for. */
export default function PeriodSessions() {
  const { sessionDetails } = useParams<'SessionDetails'>();
  const own = sessionDetails.filter(({ transferredTo }) => !transferredTo);
  const asked = sessionDetails.filter(({ transferredTo }) => transferredTo);
  return (
    <Screen
      footer={<Button full arrow label="Transfer in the planner" onPress={() => void goToTab('Lectures')} />}
    >
      <Sessions title="My Session" sessions={own} />
      <Sessions title="Requested Session" sessions={asked} />
    </Screen>
  );
}

const Sessions = ({ title, sessions }: { title: string; sessions: PeriodSession[] }) => (
  <Section title={title}>
    {sessions.length === 0 && <EmptyState icon="calendar-check" text="None in these days." />}
    {sessions.map((session, at) => (
      <Card key={at}>
        <Text kind="heading">{session.subjectName}</Text>
        <Text tone="quiet">{[session.streamName, session.groupName].filter(Boolean).join(', ')}</Text>
        <Text>{`${session.sessionDate ?? ''}, ${session.sessionStartTime ?? ''} - ${session.sessionEndTime ?? ''}`}</Text>
      </Card>
    ))}
  </Section>
);
