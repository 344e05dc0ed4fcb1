import { useRoute } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { confirm, formatDate, plainText, show, toast } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  EmptyState,
  ErrorState,
  Loaded,
  PageTitle,
  ProgressDialog,
  ResultDialog,
  Row,
  Screen,
  Section,
  Skeleton,
  Status,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { backToList } from '../backToList';
import { fileName } from '../form/start';
import { periodText } from '../lists/LeaveCard';
import { appliedOn, durationText, isCancellation, isSameLeave, type StaffLeave, statusOf } from '../records';
import { getOwnLeave, getTeamLeave, leaveChanges } from '../requests';
import type { OpenedLeave } from '../routes';
import { type LeaveService, unknownService, useLeaveService } from '../service';
import { Approvers } from './Approvers';
import { Decisions } from './Decisions';
import { cancelLeave, decideLeave, reasons } from './requests';

/** One leave as it is now: for who asked for it, and for who decides. */
export default function LeavePage() {
  const { name, params } = useRoute();
  const { Uniqueid: id } = (params as OpenedLeave).leaveDetails;
  const ofTeam = name === 'TeamLeaveView';
  const account = useAccount();
  const service = useLeaveService();
  const get = ofTeam ? getTeamLeave : getOwnLeave;
  const load = useLoad({
    ...get(account, service.value ?? unknownService, id),
    when: service.value !== undefined,
  });
  const [decided, setDecided] = useState<string>();
  if (service.failed)
    return (
      <Screen>
        <ErrorState onRetry={service.refresh} />
      </Screen>
    );
  if (!service.value)
    return (
      <Screen>
        <Skeleton count={3} />
      </Screen>
    );
  const leave = load.value;
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      footer={
        leave &&
        (ofTeam ? (
          <TeamFoot leave={leave} service={service.value} onRead={load.replace} onDone={setDecided} />
        ) : (
          <OwnFoot leave={leave} />
        ))
      }
    >
      {leave ? (
        <Details leave={leave} ofTeam={ofTeam} />
      ) : load.failed || load.loading ? (
        <Loaded load={load}>{() => null}</Loaded>
      ) : (
        load.endedAt > 0 && <EmptyState icon="calendar-times" text="This leave request is no longer there." />
      )}
      <ResultDialog
        open={decided !== undefined}
        text={decided}
        closeAfter={3000}
        onClose={() => void backToList('TeamLeave')}
      />
    </Screen>
  );
}

const fileOf = ({ attachment_path, AttachmentPath, attachmentUploadedPath = '' }: StaffLeave) => {
  const name = attachment_path || AttachmentPath || '';
  return name && attachmentUploadedPath ? [{ name: fileName(name), uri: attachmentUploadedPath }] : [];
};

function Details({ leave, ofTeam }: { leave: StaffLeave; ofTeam: boolean }) {
  const colleagues = Object.values(leave.alternateResponsibleArray ?? {});
  const files = fileOf(leave);
  return (
    <>
      <PageTitle text={plainText((ofTeam && leave.EmployeeName) || (leave.leaveTypeTitle ?? ''))} />
      <Card>
        <Status {...statusOf(leave.Status)} />
        <Row label="Type" value={plainText(leave.leaveTypeTitle ?? '')} />
        <Row label="Dates" value={periodText(leave)} />
        <Row label="Duration" value={durationText(leave)} />
        <Row label="Applied on" value={formatDate(appliedOn(leave), 'DD MMM, YYYY')} />
        <Text>{plainText(leave.Reason ?? '').trim()}</Text>
      </Card>
      {colleagues.length > 0 && (
        <Section title="Alternative Resposible">
          <Card>
            {colleagues.map(({ alternateResponsibleId, alternateResponsibleName, requestStatus }) => (
              <Row
                key={alternateResponsibleId ?? alternateResponsibleName}
                label={plainText(alternateResponsibleName ?? '')}
                value={<Status {...statusOf(requestStatus)} />}
              />
            ))}
          </Card>
        </Section>
      )}
      <Approvers request={leave} byAdmin={String(leave.isAddedByAdmin) === 'true'} />
      {files.length > 0 && (
        <Section title="Attachment(s)">
          <Attachments files={files} />
        </Section>
      )}
    </>
  );
}

const decidable = ['Applied', 'Approval in progress', 'Provisional approve'];

interface TeamFootProps {
  leave: StaffLeave;
  service: LeaveService;
  /** Given the leave as it is by now. */
  onRead: (now: StaffLeave | undefined) => void;
  onDone: (message: string) => void;
}

function TeamFoot({ leave, service, onRead, onDone }: TeamFootProps): ReactNode {
  const account = useAccount();
  const isBack = isCancellation(leave);
  if (!isBack && !decidable.includes(leave.Status ?? '')) return null;
  return (
    <Decisions
      key={leave.Uniqueid}
      what={isBack ? 'cancellation request' : 'request'}
      isAsSeen={async () => {
        const now = await readNow(getTeamLeave(account, service, leave.Uniqueid));
        onRead(now);
        return now !== undefined && isSameLeave(now, leave);
      }}
      send={(decision, remark) => decideLeave(account, service, leave, decision, remark)}
      changes={leaveChanges}
      onDone={onDone}
    />
  );
}

const underWay = toast(
  'Leave cancellation is not permissible once approval has been granted by any approver.',
  'long',
);

function OwnFoot({ leave }: { leave: StaffLeave }): ReactNode {
  const account = useAccount();
  const { Status: status = '' } = leave;
  const cancelling = useAction({
    ask: () => cancelLeave(account, leave.Uniqueid),
    accept: isDone,
    changes: leaveChanges,
    done: ({ message }) => {
      show(toast(message || 'Cancel leave request sent successfully .', 'long'));
      void backToList('LeaveScreen');
    },
    words: reasons,
  });
  const cancel = async () => {
    const sure = await confirm({
      title: 'Cancel Leave?',
      message: 'Are you sure you want to Cancel Leave?',
      yes: 'Yes',
      no: 'No',
    });
    if (sure) void cancelling.run();
  };
  if (status === 'Approval in progress')
    return <Button full kind="tint" label="Cancel Leave" onPress={() => show(underWay)} />;
  if (status !== 'Applied' && status !== 'Approved')
    return (
      <Text tone="quiet" center>
        {`Editing or canceling the leave is not permitted because the status is currently set to "${status}".`}
      </Text>
    );
  return (
    <>
      {status === 'Applied' && (
        <Button full label="Edit" onPress={() => void go('EditLeaveScreen', { leaveDetails: leave })} />
      )}
      <Button full kind="tint" label="Cancel Leave" onPress={() => void cancel()} />
      <ProgressDialog open={cancelling.running} text="Cancelling Request" />
    </>
  );
}
