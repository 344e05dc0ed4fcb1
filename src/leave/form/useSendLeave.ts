import { useRef } from 'react';
import {
  allRows,
  foundNew,
  isDone,
  notSure,
  Problem,
  type Reply,
  readNow,
  useAction,
  useUploadProgress,
} from '@/api';
import { isOneOf, isSameData, saysWhatWasSent, timeIn } from '@/basics';
import { pickedOf } from '@/components';
import type { useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { type Colleague, isShort, type StaffLeave, type StoredFile } from '../records';
import { reasons } from '../request/requests';
import { getOwnLeave, getOwnLeaves, leaveChanges, noFilter } from '../requests';
import type { LeaveType } from '../rules';
import type { LeaveService } from '../service';
import { askColleagues } from './askColleagues';
import { changeFile } from './changeFile';
import { type FilledForm, readyToSend } from './checks';
import { applyForLeave, changeLeave, type LeaveToSend } from './requests';
import { toldOf } from './start';
import { typeOf } from './types';

/** Whether a stored leave is for these very days and times, as far as it tells them. */
const isForTimesOf = (leave: LeaveToSend, stored: StaffLeave) =>
  stored.from === leave.from &&
  stored.to === leave.to &&
  (!stored.dayType || stored.dayType === leave.dayType) &&
  (!isShort(stored) ||
    (stored.minutes === leave.minutes && (!stored.start || stored.start === timeIn(leave.start))));

const isSent = (stored: StaffLeave, leave: LeaveToSend) =>
  isForTimesOf(leave, stored) &&
  saysWhatWasSent([stored.typeId || undefined, leave.typeId], [stored.reason || undefined, leave.reason]);

const isStanding = ({ status }: StaffLeave) =>
  isOneOf(status, 'Applied', 'Approval in progress', 'Approved', 'Provisional approve');

interface Before {
  leave: LeaveToSend;
  /** As the portal has it by now. */
  file?: StoredFile | null;
  known: string[];
}

interface Options {
  form: ReturnType<typeof useKeptForm<FilledForm>>;
  service: LeaveService;
  changed?: StaffLeave;
  /** The types that can be chosen. */
  types: readonly LeaveType[];
  /** An earlier attempt has arrived after all: what was typed since is to change that leave, not to make another. */
  onEarlier: (leave: StaffLeave) => void;
  /** The leave is saved, with its file. */
  onSaved: (message: string) => void;
}

/** Sends the form with all that belongs to it. */
export function useSendLeave({ form, service, changed, types, ...on }: Options) {
  const account = useAccount();
  const { percent, watch } = useUploadProgress();
  /** Also what follows the leave itself ends when it is called off. */
  const calling = useRef(new AbortController().signal);
  /** The file that the leave had just before it was sent, and what the form makes of it. Not known after a restart. */
  const certificate = useRef<Pick<StaffLeave, 'file'> & Pick<FilledForm, 'files'>>(undefined);

  const ownOf = ({ from, to }: LeaveToSend) =>
    allRows(getOwnLeaves(account, service, { ...noFilter, from, to }));
  const added = foundNew<LeaveToSend, StaffLeave>({
    rows: ownOf,
    idOf: ({ Uniqueid }) => Uniqueid,
    isSent,
  });
  const now = async () => changed && readNow(getOwnLeave(account, service, changed.Uniqueid));

  const sending = useAction<FilledForm, Before>({
    draft: form.draft,
    before: async () => {
      const stored = await now();
      // It may have been changed on another device meanwhile.
      const latest = form.onTop(changed ? stored && toldOf(service, stored) : {});
      const type =
        types.find(({ key }) => key === latest.type) ?? (stored ? typeOf(stored, service) : undefined);
      if (!type) throw new Problem('refused', { message: 'Please select leave type' });
      const leave = await readyToSend({ account, service, isChange: changed !== undefined }, latest, type);
      if (changed) {
        const file = stored?.file === undefined ? changed.file : stored.file;
        certificate.current = { file, files: latest.files };
        return { leave, file, known: [] };
      }
      const own = await ownOf(leave);
      if (own.some((one) => isStanding(one) && isForTimesOf(leave, one)))
        throw new Problem('refused', { message: 'You have applied for this leave already.' });
      return { leave, known: own.map(({ Uniqueid }) => String(Uniqueid)) };
    },
    // The stored file stays until another has taken its place.
    ask: (_, { leave, file }, signal) => {
      calling.current = signal;
      const watched = watch(changed ? undefined : leave.file, signal);
      return changed
        ? changeLeave(account, service, changed.Uniqueid, leave, file?.path ?? '')
        : applyForLeave(account, service, leave, watched);
    },
    accept: isDone,
    arrived: async (_, { leave, known }): Promise<Reply | typeof notSure | undefined> => {
      if (!changed) return added.arrived(leave, known);
      const found = await now();
      const isIn = found && isSent(found, leave);
      return isIn ? { found } : found && isIn === undefined ? notSure : undefined;
    },
    overwrites: changed !== undefined,
    changes: leaveChanges,
    done: async ({ message, uid, found }, filled) => {
      const leaveId = changed?.Uniqueid ?? found?.Uniqueid ?? uid;
      // Before anything else is waited for: after a restart the form would ask for the same leave again.
      if (!changed) form.saved();
      if (leaveId !== undefined) await askColleagues(account, leaveId, filled.colleagues);
      if (changed) {
        const { file, files } = certificate.current ?? { file: changed.file, files: filled.files };
        const watched = watch(pickedOf(files)[0], calling.current);
        const problem = await changeFile({ account, service, leave: { ...changed, file }, files, watched });
        if (problem) return void form.showErrors({ files: problem });
      }
      form.saved();
      on.onSaved(message || 'Your leave request has been saved.');
    },
    failed: ({ errors }) => errors && form.showErrors(errors),
    earlier: async ({ found }, sent) => {
      on.onEarlier(found);
      // The user may leave it at that: who was to stand in from the start is asked now.
      const isStill = ({ id }: Colleague) => form.values.colleagues.some((one) => one.id === id);
      const asked = sent.colleagues.filter(isStill);
      form.change(({ colleagues, files }) => ({
        colleagues: colleagues.map((one) =>
          asked.some(({ id }) => id === one.id) ? { ...one, status: 'Pending' } : one,
        ),
        // Its certificate has arrived with it.
        ...(found.file && isSameData(files, sent.files) && { files: [found.file] }),
      }));
      await askColleagues(account, found.Uniqueid, asked);
    },
    words: reasons,
  });
  return { ...sending, percent };
}
