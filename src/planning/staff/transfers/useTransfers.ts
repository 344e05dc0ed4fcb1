import { noConnection, useAction, usePagedList } from '@/api';
import { confirm, show, toast } from '@/basics';
import { useAccount } from '@/storage';
import { sessionLists } from '../requests';
import {
  getSessionTransferRequestList,
  type Side,
  type TransferDecision,
  updateTransactionRequest,
  wentWrong,
} from './requests';
import type { TransferRecord } from './transfers';

/** How each side puts an end to a request. */
const endings = {
  sent: {
    status: 'cancelled',
    yes: 'Cancel Request',
    message: ({ transfer_to_name: name }: TransferRecord) =>
      `This transfer request was sent to ${name}. Once you cancel the request it will not be revoked.`,
  },
  received: {
    status: 'rejected',
    yes: 'Decline',
    message: ({ transfer_from_name: name }: TransferRecord) =>
      `This transfer request was sent by ${name}. Once you decline the request it will not be revoked.`,
  },
} as const;

/** The requests of one side with what decides about them; the list is read anew after that. */
export function useTransfers(side: Side) {
  const account = useAccount();
  const list = usePagedList(getSessionTransferRequestList(account, side));
  const { run, running } = useAction<TransferDecision>({
    ask: (decision) => updateTransactionRequest(account, decision),
    // An accepted session moves to the receiver's day.
    changes: sessionLists,
    done: (_, { status }) => {
      const how = status === 'cancelled' ? 'cancelled successfully' : status;
      show(toast(`Session transfer request ${how}`));
      void list.refresh();
    },
    failed: (_reply, _decision, problem) => {
      if (problem === 'unanswered') void list.refresh();
    },
    words: {
      offline: noConnection.retryToast,
      failed: wentWrong,
    },
  });
  const end = async (transfer: TransferRecord) => {
    const { status, yes, message } = endings[side];
    const sure = await confirm({ title: 'Are you Sure?', message: message(transfer), yes, no: 'Close' });
    if (sure) void run({ transfer, status });
  };
  return { list, decide: run, end, deciding: running };
}
