import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { Button } from '@/components';
import { go } from '@/navigation';
import { learnerWords } from '../subjects/requests';
import { SubjectChooser } from '../subjects/SubjectChooser';

const examForms = () => (
  <Button full kind="plain" label="Exam Forms" onPress={() => void go('ExamFormDashboard')} />
);

/** The way to the online exams of a subject, and to the exam forms. */
export default function StudentGroupwiseSubjectList() {
  const navigation = useNavigation();
  useLayoutEffect(() => navigation.setOptions({ headerRight: examForms }), [navigation]);
  return (
    <SubjectChooser
      hint="Click on below semester list to check respective assigned subjects exam details."
      noSemesters="No semesters are allocated for selected academic year."
      words={learnerWords}
      onChoose={(itemValue) => void go('PerformanceTabNavigator', { itemValue })}
    />
  );
}
