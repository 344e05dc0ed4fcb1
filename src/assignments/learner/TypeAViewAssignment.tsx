import { Screen } from '@/components';
import { go, useParams } from '@/navigation';
import { AnswerButton, AnswerFile, useAnswerFile } from './AnswerFile';
import { AssignmentHead } from './AssignmentHead';

/** An assignment that is answered by one file. */
export default function TypeAViewAssignment() {
  const { item } = useParams<'TypeAViewAssignment'>();
  const answer = useAnswerFile(item, (why) => why === 'off' && void go('StudentAssignments'));
  return (
    <Screen footer={<AnswerButton {...answer} />}>
      <AssignmentHead item={item} />
      <AnswerFile {...answer} />
    </Screen>
  );
}
