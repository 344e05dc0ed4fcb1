import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { acceptStatus, Problem, readNow, useAction, useLoad } from '@/api';
import { confirm, dateText, isOneOf, show, timeText, toast } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  PageTitle,
  ProgressDialog,
  ResultDialog,
  Row,
  Screen,
  Section,
  Status,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { hasDecided, isSameRegularization } from '../approvals';
import { backToList } from '../backToList';
import { Gone } from '../Gone';
import type { Regularization } from '../records';
import { Approvers } from '../request/Approvers';
import { Decisions } from '../request/Decisions';
import { changedSince, decideRegularization, deleteRegularization, reasons } from '../request/requests';
import { getRegularization, regularizationChanges } from '../requests';
import { statusOf } from '../words';

const undecided = ['Applied', 'Added', 'Approval in progress', 'Provisional approve'];

/** One corrected day: for who asked for it, and for who decides. */
export default function RegularizationPage() {
  const { name, params } = useRoute();
  const { regularizationDetails: given } = params as { regularizationDetails: Regularization };
  const ofTeam = name === 'TeamRegularizationViewScreen';
  const account = useAccount();
  const [decided, setDecided] = useState<string>();
  const latest = getRegularization(account, given, ofTeam);
  const load = useLoad(latest);
  // A file may have been added since, or somebody else has decided.
  const row = load.value ?? given;
  if (load.value === null && decided === undefined) return <Gone what="regularization" />;
  const isOpen = isOneOf(row.status, ...undecided) && !(ofTeam && hasDecided(row, account.userId));
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      footer={
        isOpen &&
        (ofTeam ? (
          <Decisions
            what="request"
            shown={row}
            read={async () => (await readNow(latest)) ?? undefined}
            onNews={(now) => load.replace(now ?? null)}
            isSame={isSameRegularization}
            send={(decision, remark) => decideRegularization(account, row, decision, remark)}
            changes={regularizationChanges}
            onDone={setDecided}
          />
        ) : (
          <OwnFoot row={row} onNews={load.replace} />
        ))
      }
    >
      <PageTitle text={(ofTeam && row.person) || row.typeTitle} />
      <Card>
        <Status {...statusOf(row.status)} />
        <Row label="Type" value={row.typeTitle} />
        <Row label="Date" value={dateText(row.date)} />
        <Row label="In Time" value={timeText(row.inTime)} />
        <Row label="Out Time" value={timeText(row.outTime)} />
        <Row label="Raised on" value={row.addedOn} />
        <Text>{row.reason}</Text>
      </Card>
      <Approvers request={row} />
      {row.file && (
        <Section title="Attachment(s)">
          <Attachments files={[row.file]} />
        </Section>
      )}
      <ResultDialog
        open={decided !== undefined}
        text={decided}
        closeAfter={3000}
        onClose={() => void backToList('TeamRegularization')}
      />
    </Screen>
  );
}

function OwnFoot({ row, onNews }: { row: Regularization; onNews: (now: Regularization) => void }) {
  const account = useAccount();
  const read = () => readNow(getRegularization(account, row, false));
  const deleting = useAction({
    // An approver may have been quicker.
    before: async () => {
      const now = await read();
      if (!now || isSameRegularization(now, row)) return;
      onNews(now);
      throw new Problem('refused', { message: changedSince });
    },
    ask: () => deleteRegularization(account, row.Uniqueid),
    accept: acceptStatus,
    arrived: async () => ((await read()) ? undefined : {}),
    changes: regularizationChanges,
    done: () => show(toast('You have deleted the regularization.', 'long')),
    opens: () => backToList('RegularizationScreen'),
    words: reasons,
  });
  const remove = async () => {
    const sure = await confirm({
      title: 'Delete Regularization?',
      message: 'Are you sure you want to Delete Regularization?',
      yes: 'Delete',
    });
    if (sure) void deleting.run();
  };
  return (
    <>
      <Button
        full
        label="Edit"
        onPress={() => void go('EditRegularization', { regularizationDetails: row })}
      />
      <Button full kind="tint" label="Delete" onPress={() => void remove()} />
      <ProgressDialog open={deleting.running} text="Deleting..." />
    </>
  );
}
