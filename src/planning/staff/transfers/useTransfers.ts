import { useAction, usePagedList } from '@/api';
import { show, toast } from '@/basics';
import { useAccount } from '@/storage';
import { sessionLists } from '../requests';
import {
  getSessionTransferRequestList,
  type Side,
  type TransferDecision,
  updateTransactionRequest,
  wentWrong,
} from './requests';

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
      offline: toast('Please check your internet connectivity and try again.'),
      failed: wentWrong,
    },
  });
  return { list, decide: run, deciding: running };
}
