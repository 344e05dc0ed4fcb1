import { StyleSheet } from 'react-native';
import { checkConnectivity, usePagedList } from '@/api';
import { toast } from '@/basics';
import { Avatar, Card, List, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { filled, useStored } from '@/storage';
import { getTheStudentListFromAPI, pageSize, type Student, studentQuestion, studentsOf } from './requests';

const words = {
  ...checkConnectivity,
  failed: toast('Something went wrong, please try again'),
};

/** The students of one semester. */
export default function FacultyStudentDetailsScreen() {
  const { groupId, selectedStreamId, semesterName } = useParams<'FacultyStudentDetailsScreen'>();
  const question = studentQuestion(useStored(), groupId, selectedStreamId);
  const students = usePagedList({
    name: 'studentDetailsGetStudentsAssignedToGroup',
    input: question,
    ask: (page) => getTheStudentListFromAPI(question, page + 1),
    rows: studentsOf,
    keyOf: ({ studentId }) => String(studentId),
    total: ({ totalCount }) => Number(totalCount),
    pageSize,
    words,
  });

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
  const fullName = [studentFirstName, fatherName, studentLastName].filter(Boolean).join(' ');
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
