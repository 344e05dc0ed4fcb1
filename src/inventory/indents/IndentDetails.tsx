import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { findRow, isDone, Problem, toRow, useAction, useLoad } from '@/api';
import { capitalised, dateText, plainText, sameId, show, textIn, toast, wordIn } from '@/basics';
import {
  Button,
  Card,
  PageTitle,
  Row,
  Screen,
  Section,
  Status,
  Text,
  TextField,
  Timeline,
} from '@/components';
import { closeScreen, go, useForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { decisionState, type Indent, isPending, mayReceive, number, quantityText } from '../records';
import { useInventoryRoles } from '../roles';
import {
  approvedText,
  asksTheSame,
  decisionFor,
  grantedSoFar,
  isQuantity,
  levelsOf,
  quantityToApprove,
  timesDecided,
} from '../rules';
import { actionWords } from '../words';
import { Receipt } from './Receipt';
import {
  type Decision,
  decideIndent,
  getIndentsToApprove,
  getOwnIndents,
  getStock,
  indentChanges,
} from './requests';
import { useWithdrawal } from './useWithdrawal';

/** One indent: for who raised it, and for who decides. */
export default function IndentDetails() {
  const { indent, isApproverList, isInactive } = useParams<'IndentDetails' | 'StudentIndentDetails'>();
  if (isInactive)
    return (
      <Screen>
        <About indent={indent} />
        <Text tone="quiet" center>
          This indent is inactive.
        </Text>
      </Screen>
    );
  return isApproverList ? <Approver indent={indent} /> : <Requester indent={indent} />;
}

function About({ indent }: { indent: Indent }) {
  const { kind } = useAccount();
  const { own, isReady } = useInventoryRoles();
  const stock = useLoad({ ...getStock(indent, own), when: isReady && kind === 'faculty' });
  const { UoM } = indent;
  const levels = levelsOf(indent).filter(({ approverName }) => approverName);
  const rows: [label: string, value: unknown][] = [
    ['Available Stock', stock.value],
    ['Approved Quantity', number(indent.approvedQuantity) > 0 && indent.approvedQuantity],
    ['Issued Quantity', number(indent.issuedQuantity) > 0 && indent.issuedQuantity],
    ['Returned Quantity', number(indent.returnedQuantity) > 0 && indent.returnedQuantity],
    ['Store', plainText(indent.issuerDepartment)],
    ['Raised By', plainText(indent.raisedByUserName)],
    ['For', plainText(indent.departmentName)],
    ['Raised On', indent.raisedOn],
    ['Expected Date', dateText(indent.requestor_expected_date)],
    ['Number of Days', indent.number_of_days],
    ['Number of Hours', indent.number_of_hours],
  ];
  return (
    <>
      <PageTitle text={plainText(indent.assetName)} />
      <Card>
        <Status {...decisionState(indent)} />
        <Row label="Indent Number" value={indent.indentNumber} />
        <Row label="Requested Quantity" value={quantityText(indent.requestedQuantity, UoM)} />
        {rows
          .filter(([, value]) => value || value === 0)
          .map(([label, value]) => (
            <Row key={label} label={label} value={String(value)} />
          ))}
        {!!indent.request_note && <Text>{plainText(indent.request_note)}</Text>}
      </Card>
      {levels.length > 0 && (
        <Section title="Approvers">
          <Card>
            <Timeline
              entries={levels.map(({ approverName = '', approvedStatus }) => {
                const status = wordIn(approvedStatus);
                const tone = ({ approved: 'green', rejected: 'red', declined: 'red' } as const)[status];
                return {
                  title: plainText(approverName),
                  status: { word: tone ? capitalised(status) : 'Pending', tone: tone ?? 'amber' },
                };
              })}
            />
          </Card>
        </Section>
      )}
    </>
  );
}

const leave = (route: { name: string; key: string }) => closeScreen(route.name as 'IndentDetails', route.key);

function Requester({ indent: opened }: { indent: Indent }) {
  const route = useRoute();
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  // It may have been decided since the list was read.
  const now = useLoad({
    ...toRow(String(opened.uniqueId), getOwnIndents(account, own, 'active')),
    when: isReady,
  });
  const indent = { ...opened, ...now.value };
  const [receives, setReceives] = useState(false);
  const withdrawal = useWithdrawal((anyGone) => anyGone && leave(route));
  return (
    <Screen
      refreshing={now.refreshing}
      onRefresh={now.refresh}
      footer={
        isPending(indent) ? (
          <>
            <Button
              full
              label="Edit"
              disabled={withdrawal.running}
              onPress={() => void go('CreateIndentRequest', { indentDetails: indent })}
            />
            <Button
              full
              kind="tint"
              label="Mark as Inactive"
              loading={withdrawal.running}
              onPress={() => void withdrawal.ask([indent.uniqueId])}
            />
          </>
        ) : (
          mayReceive(indent) && <Button full label="Receive Assets" onPress={() => setReceives(true)} />
        )
      }
    >
      <About indent={indent} />
      {receives && (
        <Receipt
          indentIds={[indent.uniqueId]}
          onClose={() => setReceives(false)}
          onDone={() => leave(route)}
        />
      )}
    </Screen>
  );
}

function Approver({ indent: opened }: { indent: Indent }) {
  const [indent, setIndent] = useState(opened);
  const account = useAccount();
  const route = useRoute();
  const { own, isReady } = useInventoryRoles();
  const { isClosed, status, by } = decisionFor(indent, account.userId);
  const form = useForm({ start: { quantity: textIn(quantityToApprove(indent)), comment: '' } });
  const { quantity, comment } = form.values;
  const granted = grantedSoFar(indent);

  const findNow = () =>
    findRow(getIndentsToApprove(account, own, 'active'), ({ uniqueId }) => sameId(uniqueId, indent.uniqueId));
  const deciding = useAction<Decision, Indent>({
    // Another approver may have decided since the list was read: that decision goes along, or it would be lost.
    before: async () => {
      const now = await findNow();
      const refuse = (message: string) => new Problem('refused', { message });
      if (!now) throw refuse('This indent is no longer active.');
      setIndent(now);
      if (decisionFor(now, account.userId).isClosed) throw refuse('This indent has been decided already.');
      if (asksTheSame(now, indent)) return now;
      form.change({ quantity: textIn(quantityToApprove(now)) });
      throw refuse('This indent has been changed since you opened it. Please look again.');
    },
    ask: (decision, now) => decideIndent(account, own, now, decision),
    accept: isDone,
    arrived: async (_, before) => {
      const now = await findNow();
      return now && timesDecided(now, account.userId) > timesDecided(before, account.userId) ? {} : undefined;
    },
    changes: indentChanges,
    done: ({ message }) => {
      form.saved();
      show(toast(message || 'Your decision has been saved.', 'long'));
    },
    opens: () => leave(route),
    words: actionWords('Something went wrong while processing your action. Please try again.'),
  });
  const [chosen, setChosen] = useState<Decision['decision']>();
  const decide = (decision: Decision['decision']) => {
    // Without a quantity the store would hand out as much as it likes.
    if (decision === 'approve' && !(number(quantity) > 0))
      return form.showErrors({ quantity: 'Enter how much is approved.' });
    setChosen(decision);
    void deciding.run({ decision, quantity, comment });
  };
  const type = (text: string) => {
    const typed = text.trim();
    if (!isQuantity(typed)) return show(toast('Approval quantity should be greater than 0.5.'));
    form.change({ quantity: approvedText(quantity, typed, number(indent.requestedQuantity)) });
  };

  return (
    <Screen
      footer={
        !isClosed && (
          <>
            <Button
              full
              label="Approve"
              disabled={!isReady || deciding.running}
              loading={deciding.running && chosen === 'approve'}
              onPress={() => decide('approve')}
            />
            <Button
              full
              kind="tint"
              label="Decline"
              disabled={!isReady || deciding.running}
              loading={deciding.running && chosen === 'decline'}
              onPress={() => decide('decline')}
            />
          </>
        )
      }
    >
      <About indent={indent} />
      {isClosed ? (
        !!status && (
          <Text tone="quiet" center>
            {[capitalised(status), by].filter(Boolean).join(' by ')}
          </Text>
        )
      ) : (
        <>
          <TextField
            label="Approved Quantity"
            keyboardType="decimal-pad"
            note={[
              `Up to ${quantityText(indent.requestedQuantity, indent.UoM)}`,
              ...(granted > 0 && by ? [`${quantityText(granted, indent.UoM)} granted by ${by}`] : []),
            ].join('. ')}
            disabled={deciding.running}
            {...form.field('quantity')}
            onChange={type}
          />
          <TextField label="Comment" multiline disabled={deciding.running} {...form.field('comment')} />
        </>
      )}
    </Screen>
  );
}
