import { useState } from 'react';
import { findRow, isDone, useAction, usePagedList } from '@/api';
import { confirm } from '@/basics';
import { Button, Checkbox, EmptyState, List, ResultDialog, Screen } from '@/components';
import type { Year } from '@/institute';
import { useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { answerOr } from '../words';
import { AddAssignees } from './AddAssignees';
import { nobody, type RoleWiseAssignees } from './assignees';
import { addNoticeRoleWiseAssignee, assigneeList, getAssignees, removeNoticeAssignee } from './requests';

/** Those who get a posted notice; some can be taken off and others added. */
export default function AssigneeList() {
  const account = useAccount();
  const { noticeId, departments = [] } = useParams<'editAssignees'>();
  const list = usePagedList(getAssignees(account, noticeId));
  const [ticked, setTicked] = useState<Id[]>([]);
  const [choosing, setChoosing] = useState(false);
  const [result, setResult] = useState<string>();

  const removing = useAction({
    accept: isDone,
    changes: [assigneeList],
    ask: (ids: Id[]) => removeNoticeAssignee(account, noticeId, ids),
    arrived: async (ids) =>
      (await findRow(getAssignees(account, noticeId), ({ value }) => ids.includes(value)))
        ? undefined
        : { message: 'The assignees have been removed.' },
    done: ({ message }) => {
      setTicked([]);
      setResult(message ?? '');
    },
    words: answerOr('again'),
  });
  const adding = useAction({
    accept: isDone,
    changes: [assigneeList],
    ask: ({ assignees, year }: { assignees: RoleWiseAssignees; year: Year }) =>
      addNoticeRoleWiseAssignee(account, { noticeId, assignees, assigneeYearId: year.value }),
    done: ({ message }) => {
      setChoosing(false);
      setResult(message ?? '');
    },
    words: answerOr('again'),
  });
  const remove = async () => {
    const sure = await confirm({
      title: 'Remove Assignee',
      message: 'Are you sure, Do you want to remove selected assignee?',
      yes: 'Remove',
      no: 'Cancel',
    });
    if (sure) void removing.run(ticked);
  };
  const flip = (id: Id) =>
    setTicked(ticked.includes(id) ? ticked.filter((other) => other !== id) : [...ticked, id]);

  return (
    <Screen
      ownScroll
      footer={
        ticked.length > 0 ? (
          <Button
            full
            icon="user-minus"
            label={`Remove ${ticked.length} Assignees`}
            loading={removing.running}
            onPress={() => void remove()}
          />
        ) : (
          <Button full icon="plus" label="Add Assignee" onPress={() => setChoosing(true)} />
        )
      }
    >
      <List
        {...list}
        gap={0}
        renderRow={({ value, label }) => (
          <Checkbox label={label} value={ticked.includes(value)} onChange={() => flip(value)} />
        )}
        empty={
          <EmptyState
            icon="users"
            text="There are no assignee for this Notice you and Click on Add Assignee to Add them."
          />
        }
      />
      <AddAssignees
        open={choosing}
        start={nobody}
        departments={departments}
        running={adding.running}
        onClose={() => setChoosing(false)}
        onAdd={(assignees, year) => void adding.run({ assignees, year })}
      />
      <ResultDialog
        open={result !== undefined}
        title="Success"
        text={result}
        onClose={() => setResult(undefined)}
      />
    </Screen>
  );
}
