import { useState } from 'react';
import { useAction, usePagedList } from '@/api';
import { Button, List, ResultDialog, Screen } from '@/components';
import { useAccount } from '@/storage';
import { courseWords } from '../requests';
import { startPlace } from '../syllabus/requests';
import { AssignForm } from './AssignForm';
import { LearnerCard } from './LearnerCard';
import { type Assignment, assignCourse, getLearners, learnersAction } from './learners';

/** Those to whom the course was assigned, and more of them. */
export function AssignLearners({ courseId }: { courseId: string }) {
  const account = useAccount();
  const learners = usePagedList(getLearners(account, courseId, 'assigned'));
  const nobody: Assignment = { role: 'learner', place: startPlace(account), people: [] };
  const [open, setOpen] = useState(false);
  const [chosen, setChosen] = useState(nobody);
  const [result, setResult] = useState<{ failed: boolean; text: string }>();
  const assign = useAction({
    ask: () => assignCourse(account, courseId, chosen),
    changes: [learnersAction],
    words: courseWords,
    done({ courseAssignedToCount, courseAlreadyAssigned }) {
      const failed = !(Number(courseAssignedToCount) > 0);
      // Such as after a lost answer.
      const reason =
        courseAlreadyAssigned === 'yes' ? 'Course is already assigned' : 'Course could not be assigned.';
      setResult({ failed, text: failed ? reason : 'Course assigned successfully.' });
      if (failed) return;
      setOpen(false);
      setChosen({ ...nobody, role: chosen.role });
    },
  });
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Assign Course" onPress={() => setOpen(true)} />}
    >
      <List
        {...learners}
        emptyText="No learner has been assigned for this course. Click on the ' + ' icon to assign learners."
        renderRow={(learner) => <LearnerCard learner={learner} enrolled="assigned" />}
      />
      <AssignForm
        open={open}
        value={chosen}
        onChange={setChosen}
        running={assign.running}
        onAssign={() => void assign.run()}
        onClose={() => setOpen(false)}
      />
      <ResultDialog
        open={result !== undefined}
        {...result}
        closeAfter={result?.failed ? 3000 : 2000}
        onClose={() => setResult(undefined)}
      />
    </Screen>
  );
}
