import { ask, isDone, Problem, type Reply, readNow, useAction } from '@/api';
import { confirm, plainText, readDay, timeText, writeDay } from '@/basics';
import { pickedOf } from '@/components';
import { type Account, type Id, useAccount } from '@/storage';
import { dayTypeOf, isShort, type StaffLeave } from '../records';
import { reasons } from '../request/requests';
import { getOwnLeave, getOwnLeaves, leaveChanges, noFilter, rowsNow } from '../requests';
import type { Colleague, LeaveType } from '../rules';
import type { LeaveService } from '../service';
import { type FilledForm, readyToSend } from './checks';
import { applyForLeave, askColleague, changeLeave, changeLeaveFile, type LeaveToSend } from './requests';

interface Filled {
  form: FilledForm;
  type: LeaveType;
}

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
  /** The leave is saved, with its file. */
  onSaved: (message: string) => void;
  /** It is saved, but its file isn't: the form stays. */
  onFileFailed: (message: string) => void;
}

/** Sends the form with all that belongs to it. */
export function useSendLeave({ service, changed, onStands, onSaved, onFileFailed }: Options) {
  const account = useAccount();
  const storedName = changed?.attachment_path ?? '';

  const ownOf = ({ from, to }: Pick<LeaveToSend, 'from' | 'to'>) =>
    rowsNow(getOwnLeaves(account, service, { ...noFilter, from, to }));
  const isOf = ({ from, to }: LeaveToSend, leave: StaffLeave) =>
    [
      [leave.Fromdate, from],
      [leave.Todate, to],
    ].every(([stored = '', wanted = '']) => {
      const day = readDay(stored);
      return day !== undefined && writeDay(day) === wanted;
    });

  /** After a lost answer: the new leave among one's own, or the changed one as it was sent. */
  const arrived = async ({ form }: Filled, { leave, known }: Before): Promise<Reply | undefined> => {
    const message = 'Your leave request has been saved.';
    if (changed) {
      const now = await readNow(getOwnLeave(account, service, changed.Uniqueid));
      const same =
        now &&
        isOf(leave, now) &&
        String(now.leaveType) === String(leave.typeId) &&
        dayTypeOf(now) === leave.dayType &&
        (!isShort(now) ||
          (Number(now.shortLeaveDuration) === leave.minutes &&
            timeText(now.shortLeaveStartTime) === timeText(leave.start))) &&
        plainText(now.Reason) === plainText(form.reason);
      return same ? { status: 'success', message } : undefined;
    }
    const found = (await ownOf(leave)).find(
      (one) => !known.includes(String(one.Uniqueid)) && isOf(leave, one),
    );
    return found && { status: 'success', message, uid: found.Uniqueid };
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
      const [leave, known] = await Promise.all([
        readyToSend({ account, service, changed }, form, type),
        changed ? [] : ownOf(form),
      ]);
      return { leave, known: known.map(({ Uniqueid }) => String(Uniqueid)) };
    },
    ask: ({ form }, { leave }) => {
      if (!changed) return applyForLeave(account, service, leave);
      const keeps = form.files.some(({ uri }) => uri === changed.attachmentUploadedPath);
      return changeLeave(account, service, changed.Uniqueid, leave, {
        kept: keeps ? storedName : '',
        removed: keeps || !storedName ? [] : [storedName],
      });
    },
    accept: isDone,
    arrived,
    overwrites: changed !== undefined,
    changes: leaveChanges,
    done: async ({ message, uid }, { form }) => {
      const leaveId = changed?.Uniqueid ?? uid;
      // Before anything else is waited for: after a restart the form would ask for the same leave again.
      if (!changed) onStands();
      if (leaveId !== undefined) await askColleagues(account, leaveId, form.colleagues);
      const problem = await storedFile(form);
      if (problem) return onFileFailed(problem);
      onStands();
      onSaved(message || 'Your leave request has been saved.');
    },
    words: reasons,
  });
}
