import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { acceptStatus, findRow, type Load, noConnection, reload, toRow, useAction, useLoad } from '@/api';
import { removeNonBasicChars, show, toast } from '@/basics';
import {
  Button,
  Card,
  PageTitle,
  QrCode,
  Screen,
  Section,
  Status,
  Text,
  TextField,
  Timeline,
} from '@/components';
import { closeScreen, useForm, useParams, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import { useHostelRights } from '../rights';
import { GatePassTimes, Line } from './GatePassCard';
import { type GatePass, isDecided, levelsOf, passStatus, statusOf } from './records';
import { type Decision, decide, getPasses, passesAction } from './requests';
import { codeOf, hasDecided } from './rules';

const wordOf = { Approve: 'Approve', Decline: 'Reject' } as const;

/** One gate pass: to look at, or to decide for whom it waits. */
export default function GatePassPage() {
  const { name } = useRoute();
  const { requestDetails } = useParams<'GatePassDetails' | 'GatePassRequestApprove'>();
  // The gate may lie where there is no network.
  useStaysInView();
  // Somebody may decide while it is open.
  const load = useLoad(toRow(requestDetails.id, getPasses(useAccount(), { from: '', to: '' })));
  const pass = load.value ?? requestDetails;
  return name === 'GatePassDetails' ? <Looking pass={pass} load={load} /> : <Deciding pass={pass} />;
}

interface LookingProps {
  pass: GatePass;
  load: Pick<Load<unknown>, 'refresh' | 'refreshing'>;
}

function Looking({ pass, load }: LookingProps) {
  const { kind } = useAccount();
  const code = kind === 'learner' && codeOf(pass);
  const levels = levelsOf(pass);
  return (
    <Screen onRefresh={load.refresh} refreshing={load.refreshing}>
      <Request pass={pass} />
      {!!code && (
        <Card style={{ alignItems: 'center' }}>
          <QrCode text={code} size={240} />
          <Text center>Show this code at the gate when you are back.</Text>
        </Card>
      )}
      {levels.length > 0 && (
        <Section title="Approver Details">
          <Card>
            <Timeline
              entries={levels.flatMap(({ title, approvers }) =>
                approvers.map(({ status, approved_by = '', approver_id, approved_on, remarks }) => ({
                  title,
                  note: [approved_by, Number(approver_id) > 0 && 'Employee', approved_on]
                    .filter(Boolean)
                    .join(' | '),
                  status: statusOf(status),
                  children: !!remarks && <Text>{remarks}</Text>,
                })),
              )}
            />
          </Card>
        </Section>
      )}
    </Screen>
  );
}

function Request({ pass }: { pass: GatePass }) {
  const { buildingName, floorName, roomNumber } = pass.room_details ?? {};
  return (
    <>
      <PageTitle text={pass.student_name || pass.gate_pass_reason || ''} />
      <Card>
        <Status {...passStatus(pass)} />
        <Text tone="quiet">{`Requested on : ${pass.requested_date ?? ''}.`}</Text>
        <GatePassTimes pass={pass} />
        <Line
          icon="building"
          label="Room Details"
          value={buildingName && [buildingName, floorName, roomNumber].join(' | ')}
        />
        <Line icon="comment-dots" label="Reason" value={pass.gate_pass_reason} />
      </Card>
    </>
  );
}

function Deciding({ pass }: { pass: GatePass }) {
  const account = useAccount();
  const { name, key } = useRoute();
  const isParent = account.kind === 'parent';
  const rights = useHostelRights();
  const form = useForm({ start: { remarks: '' } });
  const deciding = useAction<Decision>({
    ask: (decision) => decide(account, pass, decision),
    accept: acceptStatus,
    // Somebody else may have decided otherwise meanwhile.
    arrived: async ({ action }) => {
      const now = await findRow(getPasses(account, { from: '', to: '' }), ({ id }) => id === pass.id);
      const who = isParent ? 'parent' : { staffId: account.userId };
      return now && hasDecided(now, who, action) ? {} : undefined;
    },
    changes: [passesAction],
    done: ({ message }) => {
      form.saved();
      if (message) show(toast(message, 'long'));
      closeScreen(name as 'GatePassRequestApprove', key);
    },
    // Somebody else may have been faster.
    failed: () => void reload(passesAction),
    words: {
      offline: noConnection.wrongToast,
      failed: (message) => toast(message || 'Something went wrong', 'long'),
    },
  });
  const { remarks } = form.values;
  const isClosed = isDecided(pass) && !deciding.running;
  const [chosen, setChosen] = useState<Decision['action']>();
  const send = (action: Decision['action']) => {
    if (!isParent && !rights.can('Gate Pass Request', 'edit')) return;
    setChosen(action);
    void deciding.run({ action, remarks });
  };
  return (
    <Screen
      footer={
        !isClosed &&
        (['Approve', 'Decline'] as const).map((action) => (
          <Button
            key={action}
            full
            kind={action === 'Approve' ? 'filled' : 'tint'}
            label={wordOf[action]}
            loading={deciding.running && chosen === action}
            disabled={remarks === '' || deciding.running || rights.loading}
            onPress={() => send(action)}
          />
        ))
      }
    >
      {isClosed && <Text tone="amber">This gate pass has been decided meanwhile.</Text>}
      <Request pass={pass} />
      <TextField
        label="Remark"
        required
        multiline
        maxLength={100}
        disabled={deciding.running}
        {...form.field('remarks')}
        onChange={(text) => form.change({ remarks: removeNonBasicChars(text) })}
      />
    </Screen>
  );
}
