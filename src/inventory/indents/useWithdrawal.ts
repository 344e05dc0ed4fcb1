/*
 * Asks the user to confirm, sends the ids to withdraw and tells the outcome in a toast. If the
 * outcome has to be found out from the list, it is put into the same form as the portal's reply,
 * so one text function serves both. The caller then learns through onDone whether at least one
 * indent was withdrawn.
 */
import { findRow, type Reply, useAction } from '@/api';
import { show, toast } from '@/basics';
import { type Id, useAccount } from '@/storage';
import { isPending } from '../records';
import { useInventoryRoles } from '../roles';
import { actionWords, confirmInactive } from '../words';
import { getOwnIndents, indentChanges, withdrawIndents } from './requests';

/**
 * Works for arrays and objects alike, as Object.keys gives the indexes of an array; undefined,
 * null and "" count as 0.
 */
const count = (ids: unknown) => Object.keys((ids || {}) as object).length;

/** What the portal has done of it. */
export function withdrawalText({ CanceledIndentIds, notCanceledIndentIds }: Reply) {
  const [gone, kept] = [count(CanceledIndentIds), count(notCanceledIndentIds)];
  if (!gone) return 'Indent could not be set to inactive as selected indent is already approved or rejected.';
  return kept
    ? `You have successfully updated status to inactive of  ${gone} indent. However, ${kept} not updated as already approved or rejected`
    : 'You have successfully updated status to inactive a indent.';
}

/** Makes one's own indents inactive; the portal leaves alone those that are decided. */
export function useWithdrawal(onDone: (anyGone: boolean) => void) {
  const account = useAccount();
  const { own } = useInventoryRoles();
  const withdrawal = useAction({
    ask: (ids: Id[]) => withdrawIndents(account, ids),
    // Once it has arrived, only those that are decided are left among the active ones.
    arrived: async (ids) => {
      const kept: Id[] = [];
      // True is returned only for an asked indent that is still pending, which means the
      // withdrawal hasn't taken effect. Decided ones are noted in kept on the way.
      const open = await findRow(getOwnIndents(account, own, 'active'), (indent) => {
        if (!ids.includes(indent.uniqueId)) return false;
        if (!isPending(indent)) kept.push(indent.uniqueId);
        return isPending(indent);
      });
      // If 1, 2 and 3 were asked and only 2 is found, already decided, then 1 and 3 count as
      // withdrawn and 2 as kept.
      return open
        ? undefined
        : { CanceledIndentIds: ids.filter((id) => !kept.includes(id)), notCanceledIndentIds: kept };
    },
    changes: indentChanges,
    done: (reply) => {
      show(toast(withdrawalText(reply), 'long'));
      onDone(count(reply.CanceledIndentIds) > 0);
    },
    words: actionWords('Something went wrong while making the Indent inactive'),
  });
  const ask = async (ids: Id[]) => {
    // Without a yes nothing is sent.
    if (await confirmInactive('Nobody will decide about it any more.')) await withdrawal.run(ids);
  };
  return { ask, running: withdrawal.running };
}
