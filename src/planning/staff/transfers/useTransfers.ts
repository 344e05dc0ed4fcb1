/*
 * Joins the list of one side with the two ways to decide about its requests. A caller of decide
 * gives the whole decision, while end asks the user first and takes the status from the side. Both
 * run through one action, so they share the deciding flag, the toasts and the refresh that brings
 * the new status to the cards.
 */
import { acceptStatus, findRow, noConnection, useAction, usePagedList } from '@/api';
import { confirm, isOneOf, show, toast } from '@/basics';
import { useAccount } from '@/storage';
import { sessionLists } from '../requests';
import {
  getSessionTransferRequestList,
  type Side,
  type TransferDecision,
  updateTransactionRequest,
  wentWrong,
} from './requests';
import { sessionOf, type TransferRecord } from './transfers';

/** How each side puts an end to a request. */
const endings = {
  sent: {
    status: 'cancelled',
    yes: 'Cancel Request',
    text: ({ transfer_to_name: name }: TransferRecord) =>
      `This transfer request was sent to ${name}. Once you cancel the request it will not be revoked.`,
  },
  received: {
    status: 'rejected',
    yes: 'Decline',
    text: ({ transfer_from_name: name }: TransferRecord) =>
      `This transfer request was sent by ${name}. Once you decline the request it will not be revoked.`,
  },
} as const;

/** The requests of one side with what decides about them; the list is read anew after that. */
export function useTransfers(side: Side) {
  const account = useAccount();
  const list = usePagedList(getSessionTransferRequestList(account, side));
  const { run, running } = useAction<TransferDecision>({
    ask: (decision) => updateTransactionRequest(account, decision),
    accept: acceptStatus,
    rowOf: ({ transfer }) => transfer.id,
    // Tells whether a decision took effect by reading the request anew. If a rejected transfer now
    // says "rejected", the empty object stands in for the reply; if it still waits or is not
    // found, undefined says that there is no proof.
    arrived: async ({ transfer, status }) => {
      const now = await findRow(getSessionTransferRequestList(account, side), ({ id }) => id === transfer.id);
      return isOneOf(now?.status, status) ? {} : undefined;
    },
    // An accepted session moves to the receiver's day.
    changes: sessionLists,
    done: (_, { status }) => {
      // "accepted" and "rejected" end the sentence as they are; only a cancellation gets a further
      // word.
      const how = status === 'cancelled' ? 'cancelled successfully' : status;
      show(toast(`Session transfer request ${how}`));
      void list.refresh();
    },
    failed: (_reply, _decision, problem) => {
      // The other one may have been faster.
      if (problem !== 'offline') void list.refresh();
    },
    words: {
      offline: noConnection.retryToast,
      // A message is shown in its own words only with the status "fail"; an empty one, or another
      // status, gives the general text.
      failed: (message, { status }) => (status === 'fail' && message ? toast(message, 'long') : wentWrong),
    },
  });
  const end = async (transfer: TransferRecord) => {
    const { status, yes, text } = endings[side];
    const message = `${sessionOf(transfer)}\n\n${text(transfer)}`;
    const sure = await confirm({ title: 'Are you Sure?', message, yes, no: 'Close' });
    // Passes neither subject nor note, so updateTransactionRequest fills in 0 and an empty text.
    if (sure) void run({ transfer, status });
  };
  return { list, decide: run, end, deciding: running };
}
