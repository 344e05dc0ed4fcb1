/*
 * Asks the receiver of a transfer to confirm it, with a note and, where the load brings options, a
 * subject. The subjects come first: the dialog gets its Confirm decision once they have a value,
 * so nothing can be accepted while they load or after that load has failed. Confirming passes the
 * choice to the caller's decide, whose promise goes back to the dialog.
 */
import { useState } from 'react';
import { useLoad } from '@/api';
import { Choice, DecisionDialog, Loaded, Text } from '@/components';
import type { Id } from '@/storage';
import { getFacultyAssignedSubjectwithGroup, type TransferDecision } from './requests';
import { sessionOf, type TransferRecord } from './transfers';

interface Props {
  transfer: TransferRecord;
  decide: (decision: TransferDecision) => Promise<boolean>;
  onClose: () => void;
}

/** Takes over a session, into one of the teacher's own courses where there are any in its semester. */
export function AcceptTransfer({ transfer, decide, onClose }: Props) {
  const subjects = useLoad(getFacultyAssignedSubjectwithGroup(transfer));
  const [subjectId, setSubjectId] = useState<Id>();
  const [error, setError] = useState<string>();

  async function confirm(note: string) {
    // A choice is compulsory only where there is something to choose. With an empty list the
    // decision goes out without a subject, and updateTransactionRequest then sends 0.
    if (subjects.value?.length && subjectId === undefined) {
      setError('Please select subject to accept request');
      return false;
    }
    return decide({ transfer, status: 'accepted', subjectId, note });
  }

  return (
    <DecisionDialog
      open
      title="Accept Request"
      message={sessionOf(transfer)}
      label="Note"
      placeholder="Enter note"
      decisions={subjects.value ? [{ label: 'Confirm', decide: confirm }] : []}
      onClose={onClose}
    >
      <Loaded load={subjects} count={1} height={72}>
        {(options) =>
          options.length > 0 ? (
            <Choice
              label="Subject"
              placeholder="Select Subject"
              required
              options={options}
              value={subjectId}
              error={error}
              onChange={(chosen) => {
                setSubjectId(chosen);
                // Takes away the message left by an earlier Confirm without a subject.
                setError(undefined);
              }}
            />
          ) : (
            <Text>Note *: If accepted, the session will appear in My Calendar for updates.</Text>
          )
        }
      </Loaded>
    </DecisionDialog>
  );
}
