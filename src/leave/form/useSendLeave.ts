import { ask, isDone, Problem, type Reply, readNow, useAction } from '@/api';
import { confirm, plainText, timeText } from '@/basics';
import { pickedOf } from '@/components';
import { type Account, type Id, useAccount } from '@/storage';
import { dayTypeOf, isShort, type StaffLeave } from '../records';
import { reasons } from '../request/requests';
import { getOwnLeave, getOwnLeaves, leaveChanges, noFilter, rowsNow } from '../requests';
import type { Colleague, LeaveType } from '../rules';
import type { LeaveService } from '../service';
import { type FilledForm, readyToSend } from './checks';
import { applyForLeave, askColleague, changeLeave, changeLeaveFile, type LeaveToSend } from './requests';
import { dayIn } from './start';

interface Filled {
  form: FilledForm;
  type: LeaveType;
}

const isForDaysOf = (leave: LeaveToSend, stored: StaffLeave) =>
  dayIn(stored.Fromdate) === leave.from && dayIn(stored.Todate) === leave.to;

/** Whether a stored leave is for these very days and times. */
const isForTimesOf = (leave: LeaveToSend, stored: StaffLeave) =>
  isForDaysOf(leave, stored) &&
  dayTypeOf(stored) === leave.dayType &&
  (!isShort(stored) ||
    (Number(stored.shortLeaveDuration) === leave.minutes &&
      timeText(stored.shortLeaveStartTime) === timeText(leave.start)));

const standing = ['Applied', 'Approval in progress', 'Approved', 'Provisional approve'];

interface Before {
  leave: LeaveToSend;
  known: string[];
}

/** Asks colleagues to stand in; who couldn't be asked is named and asked again, since the leave stands already. */
async function askColleagues(account: Account, leaveId: Id, colleagues: readonly Colleague[]): Promise<void> {
  const answers = await Promise.allSettled(
    colleagues.map(({ id }) => ask(() => askColleague(account, leaveId, id), { mayRepeat: true })),
  );
  const missed = colleagues.filter((_, at) => answers[at]?.status === 'rejected');
  if (missed.length === 0) return;
  const again = await confirm({
    title: 'Not everybody could be asked',
    message: `Your leave is saved, but ${missed.map(({ name }) => name).join(' and ')} couldn't be asked to stand in for you.`,
    yes: 'Ask again',
    no: 'Later',
  });
  if (again) await askColleagues(account, leaveId, missed);
}

interface Options {
  service: LeaveService;
  changed?: StaffLeave;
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
export function useSendLeave({ service, changed, ...on }: Options) {
  const account = useAccount();
  const storedName = changed?.attachment_path ?? '';

  const ownOf = ({ from, to }: Pick<LeaveToSend, 'from' | 'to'>) =>
    rowsNow(getOwnLeaves(account, service, { ...noFilter, from, to }));

  /** After a lost answer: the new leave among one's own, or the changed one when it is as it was sent. */
  const found = async ({ form }: Filled, { leave, known }: Before) => {
    if (!changed)
      return (await ownOf(leave)).find(
        (one) => !known.includes(String(one.Uniqueid)) && isForDaysOf(leave, one),
      );
    const now = await readNow(getOwnLeave(account, service, changed.Uniqueid));
    return now &&
      isForTimesOf(leave, now) &&
      String(now.leaveType) === String(leave.typeId) &&
      plainText(now.Reason) === plainText(form.reason)
      ? now
      : undefined;
  };

  const storedFile = async ({ files }: FilledForm): Promise<string | undefined> => {
    if (!changed) return undefined;
    const [picked] = pickedOf(files);
    const keeps = files.some(({ uri }) => uri === changed.attachmentUploadedPath);
    if (!picked && (keeps || !storedName)) return undefined;
    const removed = storedName && !keeps ? [storedName] : [];
    try {
      await ask(() => changeLeaveFile(account, changed.Uniqueid, removed, picked), { accept: isDone });
      return undefined;
    } catch (error) {
      const told = error instanceof Problem && error.kind === 'refused' && error.reply.message;
      return told || 'The attachment could not be changed. Please try again.';
    }
  };

  return useAction<Filled, Before>({
    before: async ({ form, type }) => {
      const [leave, own] = await Promise.all([
        readyToSend({ account, service, changed }, form, type),
        changed ? [] : ownOf(form),
      ]);
      // It may come from another device, or from here before a restart.
      if (own.some((one) => standing.includes(one.Status ?? '') && isForTimesOf(leave, one)))
        throw new Problem('refused', { message: 'You have applied for this leave already.' });
      return { leave, known: own.map(({ Uniqueid }) => String(Uniqueid)) };
    },
    // The stored file stays until another has taken its place.
    ask: (_, { leave }) =>
      changed
        ? changeLeave(account, service, changed.Uniqueid, leave, storedName)
        : applyForLeave(account, service, leave),
    accept: isDone,
    arrived: async (filled, before): Promise<Reply | undefined> => {
      const leave = await found(filled, before);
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
    earlier: ({ leave }) => on.onEarlier(leave),
    words: reasons,
  });
}
