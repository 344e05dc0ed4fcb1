import { type Action, allRows, ask, isDone, Problem, type Reply, readNow, useAction } from '@/api';
import { isSameText, sameId } from '@/basics';
import { pickedOf } from '@/components';
import { useAccount } from '@/storage';
import { isOneOf, isShort, type StaffLeave, timeIn } from '../records';
import { reasons } from '../request/requests';
import { getOwnLeave, getOwnLeaves, leaveChanges, noFilter } from '../requests';
import type { LeaveType } from '../rules';
import type { LeaveService } from '../service';
import { askColleagues } from './askColleagues';
import { type FilledForm, readyToSend } from './checks';
import { applyForLeave, changeLeave, changeLeaveFile, type LeaveToSend } from './requests';

export interface Filled {
  form: FilledForm;
  type: LeaveType;
}

/** Whether a stored leave is for these very days and times. */
const isForTimesOf = (leave: LeaveToSend, stored: StaffLeave) =>
  stored.from === leave.from &&
  stored.to === leave.to &&
  stored.dayType === leave.dayType &&
  (!isShort(stored) || (stored.minutes === leave.minutes && stored.start === timeIn(leave.start)));

const isAsSent = (leave: LeaveToSend, stored: StaffLeave) =>
  isForTimesOf(leave, stored) &&
  sameId(stored.typeId, leave.typeId) &&
  isSameText(stored.reason, leave.reason);

const isStanding = ({ status }: StaffLeave) =>
  isOneOf(status, 'Applied', 'Approval in progress', 'Approved', 'Provisional approve');

interface Before {
  leave: LeaveToSend;
  known: string[];
}

interface Options {
  service: LeaveService;
  changed?: StaffLeave;
  draft: Action<Filled>['draft'];
  /** The rules that have just been read ask for more. */
  onProblems: (errors: Reply) => void;
  /** Nothing of the form is to be sent again. */
  onStands: () => void;
  /** An earlier attempt has arrived after all: what was typed since is to change that leave, not to make another. */
  onEarlier: (leave: StaffLeave) => void;
  /** The leave is saved, with its file. */
  onSaved: (message: string) => void;
  /** It is saved, but its file isn't: the form stays. */
  onFileFailed: (message: string) => void;
}

/** Sends the form with all that belongs to it. */
export function useSendLeave({ service, changed, draft, ...on }: Options) {
  const account = useAccount();
  const stored = changed?.file;

  const ownOf = ({ from, to }: Pick<LeaveToSend, 'from' | 'to'>) =>
    allRows(getOwnLeaves(account, service, { ...noFilter, from, to }));

  /** After a lost answer: the new leave among one's own, or the changed one when it is as it was sent. */
  const found = async ({ leave, known }: Before) => {
    if (!changed)
      return (await ownOf(leave)).find(
        (one) => !known.includes(String(one.Uniqueid)) && isAsSent(leave, one),
      );
    const now = await readNow(getOwnLeave(account, service, changed.Uniqueid));
    return now && isAsSent(leave, now) ? now : undefined;
  };

  const storedFile = async ({ files }: FilledForm): Promise<string | undefined> => {
    if (!changed) return undefined;
    const [picked] = pickedOf(files);
    const keeps = files.some(({ uri }) => uri === stored?.uri);
    if (!picked && (keeps || !stored)) return undefined;
    const removed = stored && !keeps ? [stored.path] : [];
    try {
      await ask(() => changeLeaveFile(account, changed.Uniqueid, removed, picked), { accept: isDone });
      return undefined;
    } catch (error) {
      const told = error instanceof Problem && error.kind === 'refused' && error.reply.message;
      return told || 'The attachment could not be changed. Please try again.';
    }
  };

  return useAction<Filled, Before>({
    draft,
    before: async ({ form, type }) => {
      const [leave, own] = await Promise.all([
        readyToSend({ account, service, changed }, form, type),
        changed ? [] : ownOf(form),
      ]);
      if (own.some((one) => isStanding(one) && isForTimesOf(leave, one)))
        throw new Problem('refused', { message: 'You have applied for this leave already.' });
      return { leave, known: own.map(({ Uniqueid }) => String(Uniqueid)) };
    },
    // The stored file stays until another has taken its place.
    ask: (_, { leave }) =>
      changed
        ? changeLeave(account, service, changed.Uniqueid, leave, stored?.path ?? '')
        : applyForLeave(account, service, leave),
    accept: isDone,
    arrived: async (_, before): Promise<Reply | undefined> => {
      const leave = await found(before);
      return leave && { message: 'Your leave request has been saved.', uid: leave.Uniqueid, leave };
    },
    overwrites: changed !== undefined,
    changes: leaveChanges,
    done: async ({ message, uid }, { form }) => {
      const leaveId = changed?.Uniqueid ?? uid;
      // Before anything else is waited for: after a restart the form would ask for the same leave again.
      if (!changed) on.onStands();
      if (leaveId !== undefined) await askColleagues(account, leaveId, form.colleagues);
      const problem = await storedFile(form);
      if (problem) return on.onFileFailed(problem);
      on.onStands();
      on.onSaved(message || 'Your leave request has been saved.');
    },
    failed: ({ errors }) => errors && on.onProblems(errors),
    earlier: ({ leave }) => on.onEarlier(leave),
    words: reasons,
  });
}
