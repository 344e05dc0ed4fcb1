import { useState } from 'react';
import { View } from 'react-native';
import { commonWords, isDone, useAction } from '@/api';
import { commonFunction, showToastMessage } from '@/basics';
import { Button, DecisionDialog, Screen, space } from '@/components';
import { closeScreen, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { LeaveCard } from '../../shared/LeaveCard';
import { cardOf, isDecided } from './leaveApprovals';
import { updateLeaveStatus } from './requests';

const decisions = { approved: 'Approve', rejected: 'Reject' };
type Status = keyof typeof decisions;

/** One student's leave request, to be approved or rejected. */
export default function StudentLeaveDecision() {
  const { requestDetails } = useParams<'StudentLeaveDetailScreen'>();
  const account = useAccount();
  const [deciding, setDeciding] = useState<Status>();

  const { run } = useAction<{ status: Status; remark: string }>({
    ask: ({ status, remark }) => updateLeaveStatus(account, requestDetails, status, remark),
    accept: isDone,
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
