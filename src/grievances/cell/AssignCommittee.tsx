import { useState } from 'react';
import { useAction, useLoad } from '@/api';
import { show, snackbar } from '@/basics';
import { Button, EmptyState, Loaded, Screen, TickList } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { committeesOf } from '../records';
import { acceptedAction, assignCommittees, getCommittees, wordsOf } from '../requests';

/** Chooses the committees that deal with a grievance. */
export default function AssignCommittee() {
  const { grievanceDetails: grievance, isEditing } = useParams<'AssignCommittee'>();
  const account = useAccount();
  const committees = useLoad(getCommittees(account));
  const [chosen, setChosen] = useState(() =>
    committeesOf(grievance).flatMap(({ id }) => (id ? String(id) : [])),
  );
  const sending = useAction({
    ask: (ids: string[]) => assignCommittees(account, grievance.Uniqueid, ids, isEditing === 'true'),
    mayRepeat: true,
    changes: [acceptedAction],
    done: () => show(snackbar('Committee updated successfully.', 'long')),
    opens: () => void go('OnlineGrievance'),
    words: wordsOf('The committees could not be saved. Please try again later.'),
  });
  return (
    <Screen
      ownScroll
      footer={
        (committees.value?.length ?? 0) > 0 && (
          <Button
            full
            label={isEditing === 'true' ? 'Update' : 'Add'}
            loading={sending.running}
            onPress={() => void sending.run(chosen)}
          />
        )
      }
    >
      <Loaded load={committees}>
        {(options) =>
          options.length > 0 ? (
            <TickList options={options} value={chosen} onChange={setChosen} selectAll={false} />
          ) : (
            <EmptyState icon="users" text="No committee takes up grievances." />
          )
        }
      </Loaded>
    </Screen>
  );
}
