import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { ask, commonWords, useAction } from '@/api';
import { formatDate, show, toast } from '@/basics';
import { pickedOf } from '@/components';
import { useLearner } from '../learner';
import { type LeaveForm, payloadOf } from './leaveForm';
import { filesOf, type StudentLeaveRequest } from './leaveRecords';
import { deleteAttachment, getLeaveRequests, noFilters, saveLeaveRequest } from './requests';

/** Sends the form and goes back to the list; whatever goes wrong leaves the form as it is. */
export function useSaveLeave(request: StudentLeaveRequest | undefined, onSaved: () => void) {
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

  /** The newest requests, by which a new one is known; a changed one is there already. */
  const newest = async () => {
    if (request) return [];
    const list = getLeaveRequests(account, noFilters);
    return list.rows(await ask(() => list.ask(0, []), { mayRepeat: true }));
  };
  const dayOf = (day: string) => formatDate(day, 'YYYY-MM-DD');

  return useAction({
    ask: (form: LeaveForm) => saveLeaveRequest(account, payloadOf(form, request?.uid), pickedOf(form.files)),
    before: newest,
    arrived: async ({ fromDate, toDate }: LeaveForm, before) => {
      const known = before.map(({ uid }) => String(uid));
      const isThere = (await newest()).some(
        (one) =>
          !known.includes(String(one.uid)) &&
          dayOf(one.fromDate) === fromDate &&
          dayOf(one.toDate) === toDate,
      );
      return isThere ? { status: 'success', message: 'Your leave request has been sent.' } : undefined;
    },
    done: async ({ status, message }, form) => {
      show(toast(message, 'long'));
      if (status !== 'success') return;
      if (request) await removeStored(request, form);
      onSaved();
      // A changed request is opened from its details, which show it as it was.
      const screens = request ? 2 : 1;
      navigation.dispatch((state) => ({ ...StackActions.pop(screens), source: key, target: state.key }));
    },
    words: commonWords,
  });
}
