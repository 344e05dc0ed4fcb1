import { useRoute } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { isDone, Problem, readNow, useAction, useLoad } from '@/api';
import { confirm, isOneOf, show, toast } from '@/basics';
import {
  Attachments,
  Button,
  Card,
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
import { hasDecided, isSameLeave } from '../approvals';
import { backToList } from '../backToList';
import { Gone } from '../Gone';
import type { StaffLeave } from '../records';
import { getOwnLeave, getTeamLeave, leaveChanges } from '../requests';
import type { OpenedLeave } from '../routes';
import { type LeaveService, unknownService, useLeaveService } from '../service';
import { durationText, isCancellation, periodText, statusOf } from '../words';
import { Approvers } from './Approvers';
import { Decisions } from './Decisions';
import { cancelLeave, decideLeave, reasons } from './requests';

/** One leave as it is now: for who asked for it, and for who decides. */
export default function LeavePage() {
  const { name, params } = useRoute();
  const { Uniqueid: id } = (params as OpenedLeave).leaveDetails;
  const ofTeam = name === 'TeamLeaveView';
  const account = useAccount();
  const service = useLeaveService({ asKnown: true });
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
          <TeamFoot leave={leave} service={service.value} onNews={load.replace} onDone={setDecided} />
        ) : (
          <OwnFoot leave={leave} service={service.value} onNews={load.replace} />
        ))
      }
    >
      {leave ? (
        <Details leave={leave} ofTeam={ofTeam} />
      ) : load.failed || load.loading ? (
        <Loaded load={load}>{() => null}</Loaded>
      ) : (
        load.endedAt > 0 && <Gone what="leave request" />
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

function Details({ leave, ofTeam }: { leave: StaffLeave; ofTeam: boolean }) {
  const { colleagues = [], file } = leave;
  return (
    <>
      <PageTitle text={(ofTeam && leave.person) || leave.typeTitle} />
      <Card>
        <Status {...statusOf(leave.status)} />
        <Row label="Type" value={leave.typeTitle} />
        <Row label="Dates" value={periodText(leave)} />
        <Row label="Duration" value={durationText(leave)} />
        <Row label="Applied on" value={leave.appliedOn} />
        <Text>{leave.reason}</Text>
      </Card>
      {colleagues.length > 0 && (
        <Section title="Alternative Resposible">
          <Card>
            {colleagues.map(({ id, name, status }) => (
              <Row key={id || name} label={name} value={<Status {...statusOf(status)} />} />
            ))}
          </Card>
        </Section>
      )}
      <Approvers request={leave} byAdmin={leave.byAdmin} />
      {file && (
        <Section title="Attachment(s)">
          <Attachments files={[file]} />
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
  onNews: (now: StaffLeave | undefined) => void;
  onDone: (message: string) => void;
}

function TeamFoot({ leave, service, onNews, onDone }: TeamFootProps): ReactNode {
  const account = useAccount();
  const isBack = isCancellation(leave);
  if (!isBack && (!isOneOf(leave.status, ...decidable) || hasDecided(leave, account.userId))) return null;
  return (
    <Decisions
      key={leave.Uniqueid}
      what={isBack ? 'cancellation request' : 'request'}
      shown={leave}
      read={() => readNow(getTeamLeave(account, service, leave.Uniqueid))}
      onNews={onNews}
      isSame={isSameLeave}
      send={(decision, remark) => decideLeave(account, service, leave, decision, remark)}
      changes={leaveChanges}
      onDone={onDone}
    />
  );
}

/** Only what nobody has decided on is changed, and what is under way isn't taken back. */
const mayEdit = ({ status }: StaffLeave) => isOneOf(status, 'Applied');
const mayCancel = ({ status }: StaffLeave) => isOneOf(status, 'Applied', 'Approved');

const notAllowed = (leave: StaffLeave) =>
  `${mayCancel(leave) ? 'Editing' : 'Editing or canceling'} the leave is not permitted because the status is currently set to "${leave.status}".`;

interface OwnFootProps {
  leave: StaffLeave;
  service: LeaveService;
  /** Given the leave as it is by now. */
  onNews: (now: StaffLeave | undefined) => void;
}

function OwnFoot({ leave, service, onNews }: OwnFootProps): ReactNode {
  const account = useAccount();
  const read = () => readNow(getOwnLeave(account, service, leave.Uniqueid));
  const cancelling = useAction({
    // An approver may have been quicker.
    before: async () => {
      const now = await read();
      if (!now || mayCancel(now)) return;
      onNews(now);
      const message = isOneOf(now.status, 'Approval in progress')
        ? 'Leave cancellation is not permissible once approval has been granted by any approver.'
        : notAllowed(now);
      throw new Problem('refused', { message });
    },
    ask: () => cancelLeave(account, leave.Uniqueid),
    accept: isDone,
    arrived: async () => {
      const now = await read();
      return now && (isCancellation(now) || isOneOf(now.status, 'Cancelled', 'Canceled')) ? {} : undefined;
    },
    changes: leaveChanges,
    done: ({ message }) => show(toast(message || 'Cancel leave request sent successfully .', 'long')),
    opens: () => backToList('LeaveScreen'),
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
  return (
    <>
      {mayEdit(leave) ? (
        <Button
          full
          label="Edit"
          onPress={() => void go('EditLeaveScreen', { leaveDetails: { Uniqueid: leave.Uniqueid } })}
        />
      ) : (
        <Text tone="quiet" center>
          {notAllowed(leave)}
        </Text>
      )}
      {mayCancel(leave) && <Button full kind="tint" label="Cancel Leave" onPress={() => void cancel()} />}
      <ProgressDialog open={cancelling.running} text="Cancelling Request" />
    </>
  );
}
