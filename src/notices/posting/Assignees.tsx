import { type ReactNode, useState } from 'react';
import { isDone, useAction } from '@/api';
import { Button, ProgressDialog, ResultDialog, Screen, Text } from '@/components';
import type { Year } from '@/institute';
import { goBack, useLeaveQuestion } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { answerToCloseOr } from '../words';
import { AddAssignees } from './AddAssignees';
import { countDepartments, nobody } from './assignees';
import { addNoticeRoleWiseAssignee, findAssigned, type NoticeDetails } from './requests';

interface Props {
  noticeId: Id;
  details: NoticeDetails;
  children: ReactNode;
}

interface Chosen {
  assignees: typeof nobody;
  year?: Year;
}

const leaving = {
  title: 'Leave without assignees?',
  message: 'The notice is posted, but nobody gets it until you add assignees.',
  yes: 'Leave',
  no: 'Stay',
  better: 'no',
} as const;

/** Names those who get a notice that has just been posted. */
export function Assignees({ noticeId, details, children }: Props) {
  const account = useAccount();
  const [chosen, setChosen] = useState<Chosen>({ assignees: nobody });
  const [choosing, setChoosing] = useState(false);
  const [added, setAdded] = useState<string>();
  const count = countDepartments(chosen.assignees);

  const saving = useAction({
    ask: ({ assignees, year }: Chosen) =>
      addNoticeRoleWiseAssignee(account, {
        noticeId,
        yearId: details.academicYear?.value,
        assignees,
        assigneeYearId: year?.value ?? 0,
      }),
    arrived: () => findAssigned(account, noticeId),
    accept: isDone,
    done: ({ message }) => setAdded(message ?? ''),
    words: answerToCloseOr('list'),
  });
  useLeaveQuestion(added === undefined, leaving);

  return (
    <Screen footer={<Button full label="Save" onPress={() => void saving.run(chosen)} />}>
      {children}
      <Text center tone={count > 0 ? 'plain' : 'quiet'}>
        {count > 0
          ? `You have ${count} departments Assignee selected in order to post notice`
          : 'You have 0 selected Assignees, Please add assignees in order to post notice'}
      </Text>
      <Button
        full
        kind="tint"
        icon="users"
        label={count > 0 ? 'Edit Assignees' : 'Add Assignees'}
        onPress={() => setChoosing(true)}
      />
      <AddAssignees
        open={choosing}
        start={chosen.assignees}
        year={chosen.year ?? details.academicYear}
        departments={details.department}
        onClose={() => setChoosing(false)}
        onAdd={(assignees, year) => {
          setChosen({ assignees, year });
          setChoosing(false);
        }}
      />
      <ProgressDialog open={saving.running} text="Adding..." />
      <ResultDialog open={added !== undefined} text={added} onClose={() => void goBack()} />
    </Screen>
  );
}
