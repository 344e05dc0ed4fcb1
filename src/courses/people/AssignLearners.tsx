import { useState } from 'react';
import { useAction, usePagedList } from '@/api';
import { Button, List, PageTitle, ResultDialog, Screen } from '@/components';
import type { RouteParams } from '@/navigation';
import { useAccount } from '@/storage';
import { courseWords } from '../requests';
import { startPlace } from '../syllabus/requests';
import { AssignForm } from './AssignForm';
import { LearnerCard } from './LearnerCard';
import { type Assignment, assignCourse, getLearners, learnersAction } from './learners';

function resultText(count: number, wanted: number, hadIt: boolean) {
  if (count === 0) return hadIt ? 'Course is already assigned' : 'Course could not be assigned.';
  const whole = 'Course assigned successfully.';
  return count < wanted ? `${whole} It is new to ${count} of the ${wanted} chosen.` : whole;
}

/** Those to whom the course was assigned, and more of them. */
export function AssignLearners({ courseId, courseTitle }: RouteParams['LearnersTopNavigatorScreen']) {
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
      const count = Number(courseAssignedToCount) || 0;
      const failed = count === 0;
      setResult({ failed, text: resultText(count, chosen.people.length, courseAlreadyAssigned === 'yes') });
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
        header={<PageTitle text={courseTitle} />}
        emptyText="No learner has been assigned for this course. Click on the ' + ' icon to assign learners."
        renderRow={(learner) => <LearnerCard learner={learner} enrolled="assigned" />}
      />
      <AssignForm
        open={open}
        courseTitle={courseTitle}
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
