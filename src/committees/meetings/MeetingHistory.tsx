import { StyleSheet, View } from 'react-native';
import { orderedRecords, toLoad, useLoad } from '@/api';
import { wordIn } from '@/basics';
import { Card, EmptyState, List, Screen, Status, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { call, listWords, script } from '../requests';

interface Scheduling {
  uniqueid: Id;
  scheduledOn?: string;
  scheduledBy?: string;
  status?: string;
}

const getHistory = ({ instituteId }: Account, meetingId: Id) =>
  toLoad(
    call,
    script,
    'GetMeetingHistory',
    { iid: instituteId, meetingId, page_index: 1, limit: 10 },
    (reply) => orderedRecords<Scheduling>(reply, 'sequenceIDArray', ({ uniqueid }) => uniqueid),
    { words: listWords },
  );

/** When a meeting was scheduled, and by whom. */
export default function MeetingHistory() {
  const { meetingDetails: meeting } = useParams<'MeetingHistory'>();
  const history = useLoad(getHistory(useAccount(), meeting.meetingId));
  return (
    <Screen ownScroll>
      <List
        rows={history.value ?? []}
        keyOf={({ uniqueid }) => String(uniqueid)}
        loading={history.loading}
        failed={history.failed}
        refresh={history.refresh}
        refreshing={history.refreshing}
        renderRow={({ scheduledOn, scheduledBy, status = '' }) => (
          <Card>
            <View style={styles.line}>
              <Text kind="strong" style={{ flex: 1 }}>{`Scheduled on ${scheduledOn ?? ''}`}</Text>
              <Status word={status} tone={wordIn(status) === 'scheduled' ? 'green' : 'red'} />
            </View>
            <Text tone="quiet">{`Scheduled by ${scheduledBy ?? ''}`}</Text>
          </Card>
        )}
        empty={<EmptyState icon="clock" text="The meeting has not been moved yet." />}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
