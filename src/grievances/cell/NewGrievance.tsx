import { useState } from 'react';
import { findRow, isDone, readNow, useAction } from '@/api';
import { confirm, sameId, show, snackbar } from '@/basics';
import { Button, Screen, Text } from '@/components';
import { goBack, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { GrievanceFacts } from '../GrievanceFacts';
import { codes, type Grievance } from '../records';
import {
  acceptedAction,
  countsAction,
  getNew,
  getTakenUp,
  newAction,
  updateStatus,
  wordsOf,
} from '../requests';

type Decision = typeof codes.accepted | typeof codes.declined;

/** A grievance that nobody has looked at yet: the cell takes it up, or not. */
export default function NewGrievance() {
  const { grievanceDetails: grievance } = useParams<'ViewLatestGrievanceDetails'>();
  const account = useAccount();
  /** A colleague has decided: what is left is to read it. */
  const [isDecided, setDecided] = useState(false);
  const isNew = ({ Uniqueid }: Grievance) => sameId(Uniqueid, grievance.Uniqueid);
  const deciding = useAction({
    ask: (decision: Decision) => updateStatus(account, grievance.Uniqueid, decision),
    accept: isDone,
    // Asked again, the portal would say that it is decided already.
    arrived: async (decision) => {
      const isTakenUp = (await readNow(getTakenUp(account, grievance))) !== null;
      const arrived =
        decision === codes.accepted ? isTakenUp : !isTakenUp && !(await findRow(getNew(account), isNew));
      return arrived ? {} : undefined;
    },
    changes: [newAction, acceptedAction, countsAction],
    done: () => show(snackbar('Status updated successfully...', 'long')),
    opens: () => void goBack(),
    failed: async (_reply, _decision, problem) => {
      if (problem !== 'refused') return;
      const row = await findRow(getNew(account), isNew).catch(() => grievance);
      setDecided(row === undefined);
    },
    words: wordsOf('Failed to update status, please try again later.'),
  });
  const decline = async () => {
    const sure = await confirm({
      title: 'Decline this grievance?',
      message: 'The redressal cell won’t see it again.',
      yes: 'Decline',
      no: 'Cancel',
    });
    if (sure) void deciding.run(codes.declined);
  };
  return (
    <Screen
      footer={
        !isDecided && (
          <>
            <Button
              full
              label="Accept"
              loading={deciding.running}
              onPress={() => void deciding.run(codes.accepted)}
            />
            <Button
              full
              kind="plain"
              label="Decline"
              disabled={deciding.running}
              onPress={() => void decline()}
            />
          </>
        )
      }
    >
      {isDecided && <Text tone="amber">A colleague has decided about this grievance.</Text>}
      <GrievanceFacts grievance={grievance} withRaiser />
    </Screen>
  );
}
