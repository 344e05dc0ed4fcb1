import { StyleSheet, View } from 'react-native';
import { commonFunction, wordIn } from '@/basics';
import { Avatar, Card, EmptyState, List, Screen, Status, space, Text } from '@/components';
import { useParams } from '@/navigation';

export interface Participant {
  Name: string;
  remark: string;
  /** "present", "absent", or empty while nobody has said. */
  status: string;
}

/** Who was at a meeting. */
export default function Participants() {
  const { meetingAttendees } = useParams<'ParticipantList'>();
  return (
    <Screen ownScroll>
      <List
        rows={meetingAttendees}
        keyOf={({ Name }) => Name}
        renderRow={({ Name, remark, status }) => (
          <Card>
            <View style={styles.person}>
              <Avatar name={Name} />
              <View style={{ flex: 1 }}>
                <Text kind="strong">{Name}</Text>
                {!!remark && <Text tone="quiet">{remark}</Text>}
              </View>
              {!!status && (
                <Status
                  word={commonFunction.toCamelCase(status)}
                  tone={wordIn(status) === 'present' ? 'green' : 'red'}
                />
              )}
            </View>
          </Card>
        )}
        empty={<EmptyState icon="users" text="Nobody is asked to this meeting yet." />}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
