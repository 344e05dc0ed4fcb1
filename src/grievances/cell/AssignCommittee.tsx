import { readNow, useAction, useLoad } from '@/api';
import { show, snackbar } from '@/basics';
import { Button, optionsFrom, Screen, TickList } from '@/components';
import { go, useForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { committeesOf, type Grievance } from '../records';
import { acceptedAction, assignCommittees, getCommittees, getTakenUp, wordsOf } from '../requests';

const idsOf = (grievance: Grievance) => committeesOf(grievance).flatMap(({ id }) => (id ? String(id) : []));

/** Chooses the committees that deal with a grievance. */
export default function AssignCommittee() {
  const { grievanceDetails: grievance, isEditing } = useParams<'AssignCommittee'>();
  const account = useAccount();
  const committees = useLoad(getCommittees(account));
  const form = useForm({ start: { ids: idsOf(grievance), hadSome: isEditing === 'true' } });
  const sending = useAction({
    latest: async (typed: typeof form.values) => {
      const now = await readNow(getTakenUp(account, grievance));
      if (now?.AssignedCommittee === undefined) return typed;
      return form.onTop({ ids: idsOf(now), hadSome: idsOf(now).length > 0 });
    },
    ask: ({ ids, hadSome }) => assignCommittees(account, grievance.Uniqueid, ids, hadSome),
    mayRepeat: true,
    changes: [acceptedAction],
    done: () => {
      form.saved();
      show(snackbar('Committee updated successfully.', 'long'));
    },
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
            onPress={() => form.submit(sending.run)}
          />
        )
      }
    >
      <TickList
        {...optionsFrom(committees)}
        emptyText="No committee takes up grievances."
        selectAll={false}
        {...form.field('ids')}
      />
    </Screen>
  );
}
