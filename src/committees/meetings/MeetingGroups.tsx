import { useLoad } from '@/api';
import { Loaded, Section, Text } from '@/components';
import { type Id, useAccount } from '@/storage';
import { getMeetingGroup } from '../requests';
import { MeetingCard } from './MeetingCard';

const groups = [
  { state: 'today', title: 'Today’s Meeting', none: 'Not having any meetings today' },
  { state: 'upcoming', title: 'Upcoming Meeting', none: 'Not having any Upcoming meetings' },
  { state: 'completed', title: 'Recently Conducted Meeting', none: 'Not conducted any meetings yet' },
] as const;

interface Props {
  /** "YYYY-MM-DD" */
  today: string;
  /** Of one committee alone. */
  committee?: Id;
}

/** A few meetings of today, ahead and past. */
export const MeetingGroups = (props: Props) =>
  groups.map((group) => <Group key={group.state} {...group} {...props} />);

function Group({ state, title, none, today, committee }: (typeof groups)[number] & Props) {
  const load = useLoad(getMeetingGroup(useAccount(), state, today, committee));
  return (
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
}
