import { useState } from 'react';
import { View } from 'react-native';
import { commonWords, isDone, Problem, readNow, useAction } from '@/api';
import { commonFunction, showToastMessage } from '@/basics';
import { Button, DecisionDialog, Screen, space } from '@/components';
import { closeScreen, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { LeaveCard } from '../../shared/LeaveCard';
import {
  cardOf,
  isAsSeen,
  isDecided,
  isDecidedAs,
  type LeaveApproval,
  type LeaveDecision,
} from './leaveApprovals';
import { getStudentLeave, listAction, updateLeaveStatus } from './requests';

const changedSince = 'This request has changed since you opened it. Please look at it again.';
const isGone = 'This request is no longer there.';

const decisions: Record<LeaveDecision, string> = { approved: 'Approve', rejected: 'Reject' };

/** One student's leave request, to be approved or rejected. */
export default function StudentLeaveDecision() {
  const { requestDetails } = useParams<'StudentLeaveDetailScreen'>();
  const account = useAccount();
  const [changed, setChanged] = useState<LeaveApproval>();
  const leave = changed?.uid === requestDetails.uid ? changed : requestDetails;
  const [deciding, setDeciding] = useState<LeaveDecision>();
  const [typed, setTyped] = useState('');
  const close = (text: string) => {
    setTyped(text);
    setDeciding(undefined);
  };
  const readAgain = () => readNow(getStudentLeave(account, leave.uid));

  const { run } = useAction<{ status: LeaveDecision; remark: string }>({
    // The learner may have changed the dates, or a colleague decided.
    before: async () => {
      const now = await readAgain();
      if (now && isAsSeen(now, leave)) return;
      setChanged(now);
      throw new Problem('refused', { status: 'fail', message: now ? changedSince : isGone });
    },
    ask: ({ status, remark }) => updateLeaveStatus(account, leave, status, remark),
    accept: isDone,
    changes: [listAction],
    arrived: async ({ status }) => {
      const now = await readAgain();
      return now && isDecidedAs(status, now, leave)
        ? { message: `Leave request has been ${status}.` }
        : undefined;
    },
    done: ({ message = '' }, { status }) => {
      showToastMessage('success', commonFunction.toCamelCase(status), message);
      closeScreen('StudentLeaveDetailScreen');
    },
    failed: ({ status, message = '' }, { remark }) => {
      if (status) showToastMessage(status, 'Failed', message);
      // What has changed stands under the dialog.
      if (message === changedSince) close(remark);
    },
    words: { ...commonWords, failed: (_, { status }) => (status ? undefined : commonWords.failed) },
  });

  const student = `${leave.studentFirstName} ${leave.studentLastName}`;
  return (
    <Screen
      footer={
        !isDecided(leave) && (
          <View style={{ flexDirection: 'row', gap: space.small }}>
            <View style={{ flex: 1 }}>
              <Button full label="Approve" onPress={() => setDeciding('approved')} />
            </View>
            <View style={{ flex: 1 }}>
              <Button full kind="tint" label="Reject" onPress={() => setDeciding('rejected')} />
            </View>
          </View>
        )
      }
    >
      <LeaveCard {...cardOf(leave)} />
      {deciding && (
        <DecisionDialog
          open
          title={`${decisions[deciding]} leave`}
          message={student}
          decisions={[{ label: decisions[deciding], decide: (remark) => run({ status: deciding, remark }) }]}
          typed={typed}
          onClose={close}
        />
      )}
    </Screen>
  );
}
