import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/basics';
import { Card, HeaderButton, Menu, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import { answerOf, type Meeting, meetingStatus, timesOf } from '../records';
import { actionsOf, sayMayNot } from './actions';

export function MeetingCard({ meeting }: { meeting: Meeting }) {
  const { title, committeeName, startDateRaw, totalMembersCount } = meeting;
  const actions = actionsOf(meeting);
  const answer = answerOf(meeting);
  return (
    <View>
      <Card onPress={() => void go('MeetingDetails', { meetingDetails: meeting })}>
        <View style={styles.line}>
          <Status {...meetingStatus(meeting)} />
          {answer && <Status {...answer} />}
        </View>
        <Text kind="heading">{title}</Text>
        {!!committeeName && <Text tone="quiet">{committeeName}</Text>}
        <Text>{[formatDate(startDateRaw, 'DD MMM, YYYY'), timesOf(meeting)].filter(Boolean).join(', ')}</Text>
        {totalMembersCount !== undefined && <Text tone="quiet">{`${totalMembersCount} Members`}</Text>}
      </Card>
      <View style={styles.menu}>
        {actions.length > 0 ? (
          <Menu label={title} items={actions} />
        ) : (
          <HeaderButton icon="ellipsis-v" label={`${title}, manage`} onPress={sayMayNot} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small, paddingRight: 40 },
  menu: { position: 'absolute', top: space.tiny, right: space.tiny },
});
