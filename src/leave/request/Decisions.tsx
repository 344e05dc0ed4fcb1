import { useState } from 'react';
import { View } from 'react-native';
import { type ApiCallResult, isDone, Problem, useAction } from '@/api';
import { Button, DecisionDialog, space } from '@/components';
import { changedSince, type Decision, reasons } from './requests';

interface Props {
  /** "request", or "cancellation request" where a leave is to be taken back. */
  what: string;
  /** Reads it anew and tells whether it is still as the approver sees it. */
  isAsSeen: () => Promise<boolean>;
  send: (decision: Decision, remark: string) => Promise<ApiCallResult>;
  changes: readonly string[];
  /** Given what the portal says; the page tells it, since these buttons may be gone by then. */
  onDone: (message: string) => void;
}

/** How an approver answers, with a remark; for the foot of a page. */
export function Decisions({ what, isAsSeen, send, changes, onDone }: Props) {
  const [asked, setAsked] = useState<'approve' | 'reject'>();
  const [remark, setRemark] = useState('');
  const deciding = useAction({
    before: async () => {
      if (!(await isAsSeen())) throw new Problem('refused', { message: changedSince });
    },
    ask: ({ decision, text }: { decision: Decision; text: string }) => send(decision, text),
    accept: isDone,
    arrived: async () => ((await isAsSeen()) ? undefined : {}),
    changes,
    done: ({ message }, { decision }) => onDone(message || `Request ${decision} successfully.`),
    failed: ({ message }, { text }) => {
      if (message !== changedSince) return;
      setRemark(text);
      setAsked(undefined);
    },
    words: reasons,
  });
  const choice = (label: string, decision: Decision) => ({
    label,
    decide: (text: string) => deciding.run({ decision, text }),
  });
  const decisions = {
    approve: [choice('Approve', 'Approved'), choice('Provisional Approval', 'Provisional approve')],
    reject: [choice('Reject', 'Rejected')],
  };
  return (
    <View style={{ gap: space.small }}>
      <Button full label="Approve" onPress={() => setAsked('approve')} />
      <Button full kind="tint" label="Reject" onPress={() => setAsked('reject')} />
      <DecisionDialog
        open={asked !== undefined}
        title={`Are you sure you want to ${asked} ${what} ?`}
        placeholder="Enter your remark here"
        maxLength={5000}
        decisions={asked ? decisions[asked] : []}
        typed={remark}
        onClose={(typed) => {
          setRemark(typed);
          setAsked(undefined);
        }}
      />
    </View>
  );
}
