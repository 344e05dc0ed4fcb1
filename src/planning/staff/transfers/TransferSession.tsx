/*
 * Lets the teacher search for a colleague and offer them a session. Typing drives the paged
 * search, a choice sets the colleague, and Transfer runs the action with that id. The outcome
 * closes the dialog and leads to a toast, a success message or both; after the success message the
 * planner opens anew.
 */
import { useState } from 'react';
import { firstRows, foundNew, noConnection, useAction, usePagedList } from '@/api';
import { commonFunction, confirm, formatDate, listIn, sameId, saysWhatWasSent, show, toast } from '@/basics';
import { Choice, Dialog, Text } from '@/components';
import { getEmployees } from '@/institute';
import { openAnew } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { type PlanningSession, sessionName, whenOf } from '../model/sessions';
import { getSessionTransferRequestList, transferSession } from './requests';
import { isWaiting } from './transfers';

interface Props {
  session: PlanningSession;
  onClose: () => void;
}

/**
 * Serves two cases: a call that fails, and one that is answered with neither a message nor the id
 * of a new request.
 */
const failed = toast('Something Went Wrong, please try again later.');

/** Offers a session to a colleague. */
export function TransferSession({ session, onClose }: Props) {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [colleague, setColleague] = useState<Id>();
  const [error, setError] = useState<string>();
  const found = usePagedList({
    ...getEmployees(account, { search, limit: 10, firstOnly: true }),
    when: search !== '',
  });
  // The search can find the teacher too, who is left out here. The count under each name is taken
  // afterwards, so a search that matches the teacher alone ends in the empty text.
  const colleagues = found.rows.filter(({ value }) => !sameId(value, account.userId));
  const { subjectName, subjectType } = session.course;

  // Waits for the message to be closed before it opens the planner, which would otherwise change
  // behind it.
  async function saySent({ transferToName }: { transferToName: string }) {
    const kind = [subjectType, session.sessionType].map(commonFunction.toCamelCase).join(' | ');
    const what = `${subjectName} (${kind})`;
    const message = `Session transfer request sent to ${transferToName} for ${what}, ${whenOf(session)}`;
    await confirm({ title: 'Success!', message, yes: 'Okay', no: '' });
    // A new planner begins with the requests that were sent.
    void openAnew('AcademicPlanning');
  }

  const sending = useAction<Id, string[]>({
    ask: (id) => transferSession(account, session, id),
    ...foundNew({
      rows: () => firstRows(getSessionTransferRequestList(account, 'sent')),
      idOf: ({ id }) => id,
      // A listed request is taken for this one if it still waits and its receiver, subject and day
      // agree with what was sent. Its date is in the form that is shown, so it is first brought to
      // "YYYY-MM-DD", as session.date has it; an empty name or date is passed on as undefined.
      isSent: (transfer, colleagueId: Id) =>
        isWaiting(transfer) &&
        saysWhatWasSent(
          [transfer.transfer_to, colleagueId],
          [transfer.requestedSubjectName || undefined, subjectName],
          [formatDate(transfer.ProposedSessionDate, 'YYYY-MM-DD') || undefined, session.date],
        ),
    }),
    changes: ['getSessionTransferRequestList'],
    done: ({ found, message, transferRequestIdArray, RequestedSessionIdArray }) => {
      onClose();
      // The found row names the receiver itself, so the arrays of a reply are not needed.
      if (found) return void saySent({ transferToName: found.transfer_to_name });
      // Success is judged by the ids of new requests, not by the call being answered. A session
      // offered before can come back with a message and an empty array: the message is shown, and
      // no success dialog follows.
      const sent = listIn(transferRequestIdArray).length > 0;
      if (message) show(toast(message, 6000));
      else show(sent ? toast('Session Transferred Successfully', 6000) : failed);
      // The first entry is enough, since transferSession sends a single session.
      const [names] = listIn<{ transferToName: string }>(RequestedSessionIdArray);
      if (sent && names) void saySent(names);
    },
    words: { offline: noConnection.retryToast, failed },
  });

  return (
    <Dialog
      open
      title="Transfer Session"
      onClose={sending.running ? undefined : onClose}
      action={{
        label: 'Transfer',
        loading: sending.running,
        // Without a colleague nothing is sent, and the field shows the error until one is chosen.
        onPress: () => (colleague ? void sending.run(colleague) : setError('Please select the faculty...')),
      }}
      cancel={{ label: 'Cancel', disabled: sending.running, onPress: onClose }}
    >
      <Text tone="quiet">{sessionName(session)}</Text>
      <Choice
        people
        label="Faculty"
        placeholder="Search Faculty"
        searchLabel="Search Faculty"
        {...found}
        options={(search ? colleagues : []).map((one) => ({
          ...one,
          under: `${colleagues.length} Employee${colleagues.length > 1 ? 's' : ''}`,
        }))}
        onSearch={setSearch}
        emptyText={search ? 'Employees Not Found' : 'Type the name of a colleague.'}
        value={colleague}
        error={error}
        disabled={sending.running}
        onChange={(id) => {
          setColleague(id);
          setError(undefined);
        }}
      />
    </Dialog>
  );
}
