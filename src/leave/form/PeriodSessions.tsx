/*
 * Shows the lessons passed in as parameters, then replaces them with a fresh reading once that has
 * come. The list is split by `transferredTo`, and both halves go through the same `Sessions`
 * component, which draws a card for a lesson and adds a status where a colleague is named.
 * Transferring happens in another tab, which the footer button opens.
 */
import { useLoad } from '@/api';
import { plainText } from '@/basics';
import { Button, Card, EmptyState, Row, Screen, Section, Status, Text } from '@/components';
import { goToTab, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { PeriodSession } from '../rules';
import { statusOf } from '../words';
import { getPeriodSessions } from './requests';

/** The lessons of the days of a leave: those still one's own, and those that colleagues are asked for. */
export default function PeriodSessions() {
  const { sessionDetails, period } = useParams<'SessionDetails'>();
  const account = useAccount();
  // Back from the planner, some may have been transferred.
  const now = useLoad({
    ...getPeriodSessions(account, period ?? { from: '', to: '', dayType: 'fullday' }),
    when: period !== undefined,
  });
  // An empty list is still a value and replaces the lessons passed in; only null or undefined
  // falls back to them.
  const sessions = now.value ?? sessionDetails;
  const own = sessions.filter(({ transferredTo }) => !transferredTo);
  const asked = sessions.filter(({ transferredTo }) => transferredTo);
  return (
    <Screen
      footer={<Button full arrow label="Transfer in the planner" onPress={() => void goToTab('Lectures')} />}
    >
      <Sessions title="My Session" sessions={own} />
      <Sessions title="Requested Session" sessions={asked} />
    </Screen>
  );
}

/**
 * Stream and group are filtered before joining, so a lesson without a group shows no stray comma.
 * An empty `transferStatus` counts as 'Requested', which `||` catches and `??` would not.
 */
const Sessions = ({ title, sessions }: { title: string; sessions: PeriodSession[] }) => (
  <Section title={title}>
    {sessions.length === 0 && <EmptyState icon="calendar-check" text="None in these days." />}
    {sessions.map((session, at) => (
      <Card key={at}>
        <Text kind="heading">{session.subjectName}</Text>
        <Text tone="quiet">{[session.streamName, session.groupName].filter(Boolean).join(', ')}</Text>
        <Text>{`${session.sessionDate ?? ''}, ${session.sessionStartTime ?? ''} - ${session.sessionEndTime ?? ''}`}</Text>
        {!!session.transferredTo && (
          <Row
            label={plainText(session.transferredTo)}
            value={<Status {...statusOf(session.transferStatus || 'Requested')} />}
          />
        )}
      </Card>
    ))}
  </Section>
);
