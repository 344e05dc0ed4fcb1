import { StyleSheet } from 'react-native';
import { usePagedList } from '@/api';
import { personName } from '@/basics';
import { Avatar, Card, List, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { filled, useAccount } from '@/storage';
import { getTheStudentListFromAPI, type Student } from './requests';

/** The students of one semester. */
export default function FacultyStudentDetailsScreen() {
  const { groupId, selectedStreamId, semesterName } = useParams<'FacultyStudentDetailsScreen'>();
  const students = usePagedList(getTheStudentListFromAPI(useAccount(), groupId, selectedStreamId));

  return (
    <Screen ownScroll>
      <List
        {...students}
        renderRow={(student) => <StudentRow student={student} />}
        header={semesterName ? <Text kind="heading">{semesterName}</Text> : null}
        emptyText="No Student details available. Please connect with Team orvastine."
      />
    </Screen>
  );
}

function StudentRow({ student }: { student: Student }) {
  const { studentFirstName, fatherName, studentLastName, rollNumber } = student;
  const fullName = personName(studentFirstName, fatherName, studentLastName);
  const roll = filled(rollNumber) ? `${rollNumber} - ` : '';
  return (
    <Card style={styles.row}>
      <Avatar name={`${studentFirstName} ${studentLastName}`} />
      <Text style={styles.name}>{roll + fullName}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium, paddingVertical: space.medium },
  name: { flex: 1, minWidth: 0 },
});
