import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { acceptStatus, useAction, usePagedList } from '@/api';
import { confirm, dateText, formatDate, plainText, show, timeText, toast } from '@/basics';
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
import { backToList } from '../backToList';
import { fileName } from '../form/start';
import { isSameRegularization, type Regularization, statusOf } from '../records';
import { Approvers } from '../request/Approvers';
import { Decisions } from '../request/Decisions';
import { decideRegularization, deleteRegularization, reasons } from '../request/requests';
import { getRegularizationsOf, regularizationChanges, rowsNow } from '../requests';

const undecided = ['Applied', 'Added', 'Approval in progress', 'Provisional approve'];

/** One corrected day: for who asked for it, and for who decides. */
export default function RegularizationPage() {
  const { name, params } = useRoute();
  const { regularizationDetails: given } = params as { regularizationDetails: Regularization };
  const ofTeam = name === 'TeamRegularizationViewScreen';
  const account = useAccount();
  const [decided, setDecided] = useState<string>();
  const ofThatDay = getRegularizationsOf(account, given, ofTeam);
  const list = usePagedList(ofThatDay);
  const ownIn = (rows: readonly Regularization[]) =>
    rows.find(({ Uniqueid }) => String(Uniqueid) === String(given.Uniqueid));
  // A file may have been added since, or somebody else has decided.
  const row = ownIn(list.rows) ?? given;
  const isOpen = undecided.includes(row.status ?? '');
  const files =
    row.attachment && row.attachmentUploadedPath
      ? [{ name: fileName(row.attachment), uri: row.attachmentUploadedPath }]
      : [];
  return (
    <Screen
      footer={
        isOpen &&
        (ofTeam ? (
          <Decisions
            what="request"
            isAsSeen={async () => {
              const now = ownIn(await rowsNow(ofThatDay));
              if (now && isSameRegularization(now, row)) return true;
              list.refresh();
              return false;
            }}
            send={(decision, remark) => decideRegularization(account, row, decision, remark)}
            changes={regularizationChanges}
            onDone={setDecided}
          />
        ) : (
          <OwnFoot row={row} />
        ))
      }
    >
      <PageTitle text={plainText((ofTeam && row.employeeName) || (row.regularizationTypeTitle ?? ''))} />
      <Card>
        <Status {...statusOf(row.status)} />
        <Row label="Type" value={plainText(row.regularizationTypeTitle ?? '')} />
        <Row label="Date" value={dateText(row.regularizationDate)} />
        <Row label="In Time" value={timeText(row.userInTime)} />
        <Row label="Out Time" value={timeText(row.userOutTime)} />
        <Row label="Raised on" value={formatDate(row.addedOn, 'DD MMM, YYYY')} />
        <Text>{plainText(row.reason ?? '')}</Text>
      </Card>
      <Approvers request={row} />
      {files.length > 0 && (
        <Section title="Attachment(s)">
          <Attachments files={files} />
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

function OwnFoot({ row }: { row: Regularization }) {
  const account = useAccount();
  const deleting = useAction({
    ask: () => deleteRegularization(account, row.Uniqueid),
    accept: acceptStatus,
    changes: regularizationChanges,
    done: () => {
      show(toast('You have deleted the regularization.', 'long'));
      void backToList('RegularizationScreen');
    },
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
