import { type Load, useLoad } from '@/api';
import { ErrorState, Loaded, Section, Text } from '@/components';
import { type Id, useAccount } from '@/storage';
import { getMeetingGroup, type MeetingGroup, reloadMeetingGroups } from '../requests';
import { MeetingCard } from './MeetingCard';

interface Props {
  /** "YYYY-MM-DD" */
  today: string;
  /** Of one committee alone. */
  committee?: Id;
}

/** A few meetings of today, ahead and past. */
export function MeetingGroups({ today, committee }: Props) {
  const account = useAccount();
  const now = useLoad(getMeetingGroup(account, 'today', today, committee));
  const ahead = useLoad(getMeetingGroup(account, 'upcoming', today, committee));
  const past = useLoad(getMeetingGroup(account, 'completed', today, committee));
  if ([now, ahead, past].every(({ failed, value }) => failed && !value))
    return <ErrorState text="The meetings could not be loaded." onRetry={() => void reloadMeetingGroups()} />;
  return (
    <>
      <Group title="Today’s Meeting" load={now} none="Not having any meetings today" />
      <Group title="Upcoming Meeting" load={ahead} none="Not having any Upcoming meetings" />
      <Group title="Recently Conducted Meeting" load={past} none="Not conducted any meetings yet" />
    </>
  );
}

const Group = ({ title, load, none }: { title: string; load: Load<MeetingGroup>; none: string }) => (
  <Section title={title}>
    <Loaded load={load} count={1}>
      {({ meetings }) =>
        meetings.length > 0 ? (
          meetings.map((meeting) => <MeetingCard key={meeting.meetingId} meeting={meeting} />)
        ) : (
          <Text tone="quiet">{none}</Text>
        )
      }
    </Loaded>
  </Section>
);
