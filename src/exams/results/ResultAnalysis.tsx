import { snackbarWords } from '@/api';
import { snackbar, toast } from '@/basics';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { learnerWords } from '../subjects/requests';
import { SubjectChooser } from '../subjects/SubjectChooser';

const subjectHint = 'Click on below subjects list to check respective offline exam list of subject.';

const texts = {
  learner: {
    noSemesters: 'No semesters are allocated for the selected academic year.',
    noSubjects: toast('Subject details are not available.'),
    words: learnerWords,
  },
  parent: {
    hint: 'Click on below semester list to check respective assigned subjects.',
    noSemesters: 'No records found',
    noSubjects: snackbar("Subject's not assigned to the semester/group", 'long'),
    words: snackbarWords,
  },
};

/** Leads to the marks of the exams that were written on paper. */
export default function ResultAnalysis() {
  const { kind } = useAccount();
  const open = kind === 'parent' ? 'OfflineExamListForParent' : 'OfflineExamList';
  return (
    <SubjectChooser
      {...texts[kind === 'parent' ? 'parent' : 'learner']}
      subjectHint={subjectHint}
      onChoose={(itemValue) => void go(open, { itemValue })}
    />
  );
}
