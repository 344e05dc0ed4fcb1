import { useState } from 'react';
import { noConnection, useAction, useLoad } from '@/api';
import { commonFunction, confirm, show, toast } from '@/basics';
import { Choice, Dialog, Text } from '@/components';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { type PlanningSession, sessionName, whenOf } from '../model/sessions';
import { getEmployeeDetails, transferSession } from './requests';

interface Props {
  session: PlanningSession;
  onClose: () => void;
}

const failed = toast('Something Went Wrong, please try again later.');

/** Offers a session to a colleague. */
export function TransferSession({ session, onClose }: Props) {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [colleague, setColleague] = useState<string>();
  const [error, setError] = useState<string>();
  const { value = [], ...found } = useLoad(getEmployeeDetails(account, search));
  const { subjectName, subjectType } = session.course;

  async function saySent({ transferToName }: { transferToName: string }) {
    const kind = [subjectType, session.sessionType].map(commonFunction.toCamelCase).join(' | ');
    const what = `${subjectName} (${kind})`;
    const message = `Session transfer request sent to ${transferToName} for ${what}, ${whenOf(session)}`;
    await confirm({ title: 'Success!', message, yes: 'Okay', no: '' });
    void goToTab('TransferSession');
  }

  const sending = useAction<string>({
    ask: (id) => transferSession(account, session, id),
    changes: ['getSessionTransferRequestList'],
    done: ({ message, transferRequestIdArray = [], RequestedSessionIdArray = {} }) => {
      onClose();
      const sent = transferRequestIdArray.length > 0;
      if (message) show(toast(message, 6000));
      else show(sent ? toast('Session Transferred Successfully', 6000) : failed);
      const [names] = Object.values(RequestedSessionIdArray) as { transferToName: string }[];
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
        options={search ? value : []}
        onSearch={setSearch}
        loading={found.loading}
        failed={found.failed}
        refresh={() => void found.refresh()}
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
