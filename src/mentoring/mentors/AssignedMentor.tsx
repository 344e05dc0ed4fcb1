import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { Card, EmptyState, Loaded, Picture, Row, Screen, space, Text } from '@/components';
import person from '@/images/userdp.png';
import { useAccount } from '@/storage';
import { getAssignedMentor, type AssignedMentor as Mentor } from './requests';

/** Who mentors the learner, for which departments and how long. */
export default function AssignedMentor() {
  const load = useLoad(getAssignedMentor(useAccount()));
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={load} count={1}>
        {(mentor) =>
          mentor ? (
            <MentorCard mentor={mentor} />
          ) : (
            <EmptyState icon="chalkboard-teacher" text="Mentors Not Assigned yet." />
          )
        }
      </Loaded>
    </Screen>
  );
}

const MentorCard = ({ mentor }: { mentor: Mentor }) => (
  <Card style={{ gap: space.medium }}>
    <View style={styles.person}>
      <Picture source={mentor.displayPic} fallback={person} size={64} radius={32} />
      <View style={{ flex: 1 }}>
        <Text kind="heading">{mentor.mentorName}</Text>
        {Object.values(mentor.assignedStreams ?? {}).map((stream, at) => (
          <Text key={at} tone="quiet">
            {stream?.streamName}
          </Text>
        ))}
      </View>
    </View>
    <Row label="Period" value={[mentor.startDate, mentor.endDate].filter(Boolean).join(' - ')} />
  </Card>
);

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
