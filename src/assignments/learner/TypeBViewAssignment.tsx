import { useLoad } from '@/api';
import { EmptyState, Loaded, Screen, Tabs } from '@/components';
import { useParams } from '@/navigation';
import { Paper } from '../PaperView';
import { AnswerButton, AnswerFile, useAnswerFile } from './AnswerFile';
import { AssignmentHead } from './AssignmentHead';
import { getPaper } from './requests';

/** An assignment with a question paper that is answered by one file. */
export default function TypeBViewAssignment() {
  const { item } = useParams<'TypeBViewAssignment'>();
  const paper = useLoad(getPaper(item));
  const answer = useAnswerFile(item);
  return (
    <Tabs
      tabs={[
        {
          name: 'question',
          label: 'Question',
          render: () => (
            <Screen>
              <AssignmentHead item={item} />
              <Loaded load={paper}>
                {(parts) =>
                  parts.length > 0 ? <Paper parts={parts} /> : <EmptyState text="There are no questions." />
                }
              </Loaded>
            </Screen>
          ),
        },
        {
          name: 'answers',
          label: 'Answers',
          render: () => (
            <Screen footer={<AnswerButton {...answer} />}>
              <AssignmentHead item={item} />
              <AnswerFile {...answer} />
            </Screen>
          ),
        },
      ]}
    />
  );
}
