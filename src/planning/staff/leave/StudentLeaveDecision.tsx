import { useState } from 'react';
import { View } from 'react-native';
import { commonWords, isDone, readNow, useAction } from '@/api';
import { commonFunction, showToastMessage } from '@/basics';
import { Button, DecisionDialog, Screen, space } from '@/components';
import { closeScreen, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { LeaveCard } from '../../shared/LeaveCard';
import { cardOf, isDecided, isDecidedAs, type LeaveDecision } from './leaveApprovals';
import { getStudentLeave, listAction, updateLeaveStatus } from './requests';

const decisions: Record<LeaveDecision, string> = { approved: 'Approve', rejected: 'Reject' };

/** One student's leave request, to be approved or rejected. */
export default function StudentLeaveDecision() {
  const { requestDetails } = useParams<'StudentLeaveDetailScreen'>();
  const account = useAccount();
  const [deciding, setDeciding] = useState<LeaveDecision>();

  const { run } = useAction<{ status: LeaveDecision; remark: string }>({
    ask: ({ status, remark }) => updateLeaveStatus(account, requestDetails, status, remark),
    accept: isDone,
    changes: [listAction],
    arrived: async ({ status }) => {
      const now = await readNow(getStudentLeave(account, requestDetails.uid));
      return now && isDecidedAs(status, now, requestDetails)
        ? { message: `Leave request has been ${status}.` }
        : undefined;
    },
    done: ({ message = '' }, { status }) => {
      showToastMessage('success', commonFunction.toCamelCase(status), message);
      closeScreen('StudentLeaveDetailScreen');
    },
    failed: ({ status, message = '' }) => {
      if (status) showToastMessage(status, 'Failed', message);
    },
    words: { ...commonWords, failed: (_, { status }) => (status ? undefined : commonWords.failed) },
  });

  const student = `${requestDetails.studentFirstName} ${requestDetails.studentLastName}`;
  return (
    <Screen
      footer={
        !isDecided(requestDetails) && (
          <View style={{ flexDirection: 'row', gap: space.small }}>
            <View style={{ flex: 1 }}>
              <Button full kind="tint" label="Reject" onPress={() => setDeciding('rejected')} />
            </View>
            <View style={{ flex: 1 }}>
              <Button full label="Approve" onPress={() => setDeciding('approved')} />
            </View>
          </View>
        )
      }
    >
      <LeaveCard {...cardOf(requestDetails)} />
      {deciding && (
        <DecisionDialog
          open
          title={`${decisions[deciding]} leave`}
          message={student}
          decisions={[{ label: decisions[deciding], decide: (remark) => run({ status: deciding, remark }) }]}
          onClose={() => setDeciding(undefined)}
        />
      )}
    </Screen>
  );
}
