import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDate, shortened, textIn } from '@/basics';
import { Avatar, Card, colors, Icon, type IconName, Status, space, Text, type Tone } from '@/components';
import { go } from '@/navigation';
import type { Id } from '@/storage';
import { hasAnsweredAll, type Meeting, stateOf, wasThere } from './records';

interface Props {
  agenda: string;
  when: string;
  status?: { word: string; tone: Tone; icon?: IconName };
  /** The colour of its left edge. */
  edge?: string;
  onPress: () => void;
  children: ReactNode;
}

const MeetingCard = ({ agenda, when, status, edge, onPress, children }: Props) => (
  <Card onPress={onPress} style={edge && { borderLeftWidth: 4, borderLeftColor: edge }}>
    <Text kind="heading">{agenda}</Text>
    {status && <Status {...status} />}
    <View style={styles.line}>
      <Icon name="calendar-alt" size={14} color={colors.quiet} />
      <Text tone="quiet" style={{ flex: 1 }}>
        {when || '-'}
      </Text>
    </View>
    {children}
  </Card>
);

export const dayOf = ({ editdate }: Meeting) => formatDate(editdate, 'ddd - Do, MMM, YYYY');

/** A meeting on the lists of its mentor. */
export function PlannedMeeting({ meeting }: { meeting: Meeting }) {
  const { unique_id, agenda, date, attendance } = meeting;
  const [there = '0', all = '0'] = textIn(attendance).split('/');
  return (
    <MeetingCard
      agenda={shortened(textIn(agenda), 100, '...')}
      when={dayOf(meeting)}
      status={stateOf(meeting)}
      onPress={() =>
        void go('MeetingDetail', { meetingId: String(unique_id), agenda, date, meetingDetails: meeting })
      }
    >
      <Text tone="quiet">
        {'Attendance : '}
        <Text kind="strong">{there || '0'}</Text>
        {`/${all}`}
      </Text>
    </MeetingCard>
  );
}

const inCapitals = (text: string) => text.replace(/(^|\s)\S/g, (first) => first.toUpperCase());

function answersOf(meeting: Meeting): Props['status'] {
  const { answeredQuestion = 0, totalQuestion = 0 } = meeting;
  if (!Number(totalQuestion)) return undefined;
  return hasAnsweredAll(meeting)
    ? { word: 'Answered', tone: 'green', icon: 'check' }
    : { word: `Answered ${answeredQuestion}/${totalQuestion}`, tone: 'amber' };
}

/** A meeting on the list of a mentee. */
export function JoinedMeeting({ meeting, menteeId }: { meeting: Meeting; menteeId: Id }) {
  const { unique_id, agenda, date, mentor_name } = meeting;
  const there = wasThere(meeting, menteeId);
  return (
    <MeetingCard
      agenda={shortened(inCapitals(textIn(agenda)), 100, '...')}
      when={textIn(date)}
      status={answersOf(meeting)}
      edge={there === undefined ? undefined : there ? colors.green : colors.red}
      onPress={() =>
        void go('viewMeetingDetails', { meetingId: String(unique_id), status: hasAnsweredAll(meeting) })
      }
    >
      <View style={styles.line}>
        <Avatar name={mentor_name} size={28} />
        <Text style={{ flex: 1 }}>{textIn(mentor_name)}</Text>
        {there === false && (
          <View>
            <Status word="Absent" tone="red" />
          </View>
        )}
      </View>
    </MeetingCard>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
