import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/basics';
import { Card, Menu, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import { answerOf, type Meeting, meetingStatus, timesOf } from '../records';
import { actionsOf } from './actions';

export function MeetingCard({ meeting }: { meeting: Meeting }) {
  const { title, committeeName, startDateRaw, totalMembersCount } = meeting;
  const actions = actionsOf(meeting);
  const answer = answerOf(meeting);
  return (
    <View>
      <Card onPress={() => void go('MeetingDetails', { meetingDetails: meeting })}>
        <View style={[styles.line, actions.length > 0 && { paddingRight: 40 }]}>
          <Status {...meetingStatus(meeting)} />
          {answer && <Status {...answer} />}
        </View>
        <Text kind="heading">{title}</Text>
        {!!committeeName && <Text tone="quiet">{committeeName}</Text>}
        <Text>{[formatDate(startDateRaw, 'DD MMM, YYYY'), timesOf(meeting)].filter(Boolean).join(', ')}</Text>
        {totalMembersCount !== undefined && <Text tone="quiet">{`${totalMembersCount} Members`}</Text>}
      </Card>
      {actions.length > 0 && (
        <View style={styles.menu}>
          <Menu label={title} items={actions} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  menu: { position: 'absolute', top: space.tiny, right: space.tiny },
});
