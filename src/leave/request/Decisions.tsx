import { useState } from 'react';
import { View } from 'react-native';
import { type ApiCallResult, isDone, notSure, Problem, useAction } from '@/api';
import { Button, DecisionDialog, space } from '@/components';
import { useAccount } from '@/storage';
import { isTakenIn } from '../approvals';
import type { Raised } from '../records';
import { changedSince, type Decision, reasons } from './requests';

interface Props<Row extends Raised> {
  /** "request", or "cancellation request" where a leave is to be taken back. */
  what: string;
  /** As the page shows it. */
  shown: Row;
  /** Reads it anew. */
  read: () => Promise<Row | undefined>;
  /** Given it as it is by now, where that isn't what the approver has seen. */
  onNews: (now: Row | undefined) => void;
  isSame: (one: Row, other: Row) => boolean;
  send: (decision: Decision, remark: string) => Promise<ApiCallResult>;
  changes: readonly string[];
  /** Given what the portal says; the page tells it, since these buttons may be gone by then. */
  onDone: (message: string) => void;
}

/** How an approver answers, with a remark; for the foot of a page. */
export function Decisions<Row extends Raised>({ what, shown, read, isSame, send, ...on }: Props<Row>) {
  const { userId } = useAccount();
  /** With what was to be seen then: the page may change below the dialog. */
  const [asked, setAsked] = useState<{ verb: 'approve' | 'reject'; seen: Row }>();
  const [remark, setRemark] = useState('');
  const deciding = useAction({
    before: async () => {
      const now = await read();
      if (now && asked && isSame(now, asked.seen)) return now;
      on.onNews(now);
      throw new Problem('refused', { message: changedSince });
    },
    ask: ({ decision, text }: { decision: Decision; text: string }) => send(decision, text),
    accept: isDone,
    // Somebody else may have decided meanwhile, or who asked for it has changed it.
    arrived: async ({ decision }, before) => {
      const now = await read();
      const isIn = now ? isTakenIn(now, before, userId, decision) : undefined;
      return isIn === undefined ? notSure : isIn ? {} : undefined;
    },
    changes: on.changes,
    done: ({ message }, { decision }) => on.onDone(message || `Request ${decision} successfully.`),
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
      <Button full label="Approve" onPress={() => setAsked({ verb: 'approve', seen: shown })} />
      <Button full kind="tint" label="Reject" onPress={() => setAsked({ verb: 'reject', seen: shown })} />
      <DecisionDialog
        open={asked !== undefined}
        title={`Are you sure you want to ${asked?.verb} ${what} ?`}
        placeholder="Enter your remark here"
        maxLength={5000}
        decisions={asked ? decisions[asked.verb] : []}
        typed={remark}
        onClose={(typed) => {
          setRemark(typed);
          setAsked(undefined);
        }}
      />
    </View>
  );
}
