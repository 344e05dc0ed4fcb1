import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { ask, commonWords, useAction } from '@/api';
import { show, toast } from '@/components';
import type { ShownFile } from '@/components/attachments';
import type { PickedFile } from '@/platform/files';
import { useLearner } from '../learner';
import { deleteAttachment, saveLeaveRequest } from './leaveApi';
import { type LeaveForm, payloadOf } from './leaveForm';
import type { StudentLeaveRequest } from './leaveRequests';

interface Filled {
  form: LeaveForm;
  picked: PickedFile[];
  /** Stored files that were taken off the form. */
  removed: ShownFile[];
}

/** Sends the form and goes back to the list; whatever goes wrong leaves the form as it is. */
export function useSaveLeave(request: StudentLeaveRequest | undefined) {
  const learner = useLearner();
  const navigation = useNavigation();
  const { key } = useRoute();

  const removeStored = async (uid: StudentLeaveRequest['uid'], files: ShownFile[]) => {
    for (const { name } of files) {
      const reply = await ask(() => deleteAttachment(learner, uid, name)).catch(() => undefined);
      if (reply?.status !== 'success') show(toast(`${name} could not be removed.`, 'long'));
    }
  };

  return useAction({
    ask: ({ form, picked }: Filled) => saveLeaveRequest(learner, payloadOf(form, request?.uid), picked),
    done: async ({ status, message }, { removed }) => {
      show(toast(message, 'long'));
      if (status !== 'success') return;
      if (request) await removeStored(request.uid, removed);
      // A changed request is opened from its details, which show it as it was.
      const screens = request ? 2 : 1;
      navigation.dispatch((state) => ({ ...StackActions.pop(screens), source: key, target: state.key }));
    },
    words: commonWords,
  });
}
