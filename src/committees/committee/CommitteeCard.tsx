import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/basics';
import { Card, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import type { Committee } from '../records';

export function CommitteeCard({ committee }: { committee: Committee }) {
  const { Title, FormationDate, role, MeetingsCount, membersCount, AcademicYearText } = committee;
  const facts = [
    membersCount !== undefined && `${membersCount} Members`,
    MeetingsCount !== undefined && `${MeetingsCount} Meetings`,
    AcademicYearText,
  ];
  return (
    <Card onPress={() => void go('CommitteeDetails', { committeeDeatils: committee })}>
      <View style={styles.head}>
        <Text kind="heading" style={{ flex: 1 }}>
          {Title}
        </Text>
        {!!role && <Status word={role} tone="blue" />}
      </View>
      <Text>{facts.filter(Boolean).join(' · ')}</Text>
      <Text kind="note" tone="quiet">{`Formed on ${formatDate(FormationDate, 'DD MMM, YYYY')}`}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
});
