import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { ask, readNow, useAction } from '@/api';
import { formatDate, show, toast } from '@/basics';
import { pickedOf } from '@/components';
import type { useKeptForm } from '@/navigation';
import { useLearner } from '../learner';
import { type LeaveForm, payloadOf } from './leaveForm';
import { filesOf, type StudentLeaveRequest } from './leaveRecords';
import {
  changeWords,
  deleteAttachment,
  getLeaveRequest,
  getLeaveRequests,
  listAction,
  noFilters,
  readUndecided,
  saveLeaveRequest,
} from './requests';

const dayOf = (day: string) => formatDate(day, 'YYYY-MM-DD');

/** Sends the form and goes back to the list; whatever goes wrong leaves the form as it is. */
export function useSaveLeave(
  request: StudentLeaveRequest | undefined,
  { saved, draft }: Pick<ReturnType<typeof useKeptForm<LeaveForm>>, 'saved' | 'draft'>,
) {
  const account = useLearner();
  const navigation = useNavigation();
  const { key } = useRoute();

  const removeStored = async (changed: StudentLeaveRequest, { files }: LeaveForm) => {
    const removed = filesOf(changed).filter(({ uri }) => !files.some((file) => file.uri === uri));
    for (const { name } of removed) {
      const reply = await ask(() => deleteAttachment(account, changed.uid, name)).catch(() => undefined);
      if (reply?.status !== 'success') show(toast(`${name} could not be removed.`, 'long'));
    }
  };

  /** The changed request as the portal has it, or the newest ones, among which a new one appears. */
  const inPortal = async () => {
    if (request) return [(await readNow(getLeaveRequest(account, request.uid))) ?? request];
    const list = getLeaveRequests(account, noFilters);
    return list.rows(await ask(() => list.ask(0, []), { mayRepeat: true }));
  };
  const hasArrived = (form: LeaveForm, before: StudentLeaveRequest[], now: StudentLeaveRequest[]) => {
    const namesOf = (requests: StudentLeaveRequest[]) =>
      requests.flatMap(({ attachments = [] }) => attachments);
    // Without a new file a change may be sent again: it does no harm.
    if (request) return namesOf(now).some((name) => !namesOf(before).includes(name));
    const known = before.map(({ uid }) => String(uid));
    return now.some(
      ({ uid, fromDate, toDate }) =>
        !known.includes(String(uid)) && dayOf(fromDate) === form.fromDate && dayOf(toDate) === form.toDate,
    );
  };

  const [percent, setPercent] = useState<number>();
  const saving = useAction({
    draft,
    ask(form: LeaveForm) {
      const files = pickedOf(form.files);
      setPercent(files.length > 0 ? 0 : undefined);
      return saveLeaveRequest(account, payloadOf(form, request?.uid), files, setPercent);
    },
    before: async () => (request ? [(await readUndecided(account, request.uid)) ?? request] : inPortal()),
    overwrites: request !== undefined,
    changes: [listAction],
    arrived: async (form: LeaveForm, before) =>
      hasArrived(form, before, await inPortal())
        ? { status: 'success', message: 'Your leave request has been saved.' }
        : undefined,
    done: async ({ status, message }, form) => {
      show(toast(message, 'long'));
      if (status !== 'success') return;
      if (request) await removeStored(request, form);
      saved();
      // A changed request is opened from its details, which show it as it was.
      const screens = request ? 2 : 1;
      navigation.dispatch((state) => ({ ...StackActions.pop(screens), source: key, target: state.key }));
    },
    words: changeWords,
  });
  return { ...saving, percent };
}
