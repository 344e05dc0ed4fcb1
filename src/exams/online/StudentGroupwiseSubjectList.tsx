import { go } from '@/navigation';
import { learnerWords } from '../subjects/requests';
import { SubjectChooser } from '../subjects/SubjectChooser';

/** The way to the online exams of a subject. */
export default function StudentGroupwiseSubjectList() {
  return (
    <SubjectChooser
      hint="Click on below semester list to check respective assigned subjects exam details."
      noSemesters="No semesters are allocated for selected academic year."
      words={learnerWords}
      onChoose={(itemValue) => void go('PerformanceTabNavigator', { itemValue })}
    />
  );
}
