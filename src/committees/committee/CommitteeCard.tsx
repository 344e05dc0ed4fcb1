import { formatDate } from '@/basics';
import { Card, Status, Text } from '@/components';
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
      <Text kind="heading">{Title}</Text>
      {!!role && <Status word={role} tone="blue" />}
      <Text>{facts.filter(Boolean).join(' · ')}</Text>
      <Text kind="note" tone="quiet">{`Formed on ${formatDate(FormationDate, 'DD MMM, YYYY')}`}</Text>
    </Card>
  );
}
