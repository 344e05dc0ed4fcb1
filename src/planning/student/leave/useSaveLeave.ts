import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ask, commonWords, useAction } from '@/api';
import { show, toast } from '@/basics';
import type { ShownFile } from '@/components';
import { useLeaveQuestion } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { useLearner } from '../learner';
import { type LeaveForm, payloadOf } from './leaveForm';
import type { StudentLeaveRequest } from './leaveRecords';
import { deleteAttachment, saveLeaveRequest } from './requests';

interface Filled {
  form: LeaveForm;
  picked: PickedFile[];
  /** Stored files that were taken off the form. */
  removed: ShownFile[];
}

/** Sends the form and goes back to the list; whatever goes wrong leaves the form as it is. */
export function useSaveLeave(request: StudentLeaveRequest | undefined, hasChanged: boolean) {
  const account = useLearner();
  const navigation = useNavigation();
  const { key } = useRoute();
  const [saved, setSaved] = useState(false);

  const removeStored = async (uid: StudentLeaveRequest['uid'], files: ShownFile[]) => {
    for (const { name } of files) {
      const reply = await ask(() => deleteAttachment(account, uid, name)).catch(() => undefined);
      if (reply?.status !== 'success') show(toast(`${name} could not be removed.`, 'long'));
    }
  };

  const { run, running } = useAction({
    ask: ({ form, picked }: Filled) => saveLeaveRequest(account, payloadOf(form, request?.uid), picked),
    done: async ({ status, message }, { removed }) => {
      show(toast(message, 'long'));
      if (status !== 'success') return;
      if (request) await removeStored(request.uid, removed);
      setSaved(true);
    },
    words: commonWords,
  });

  useLeaveQuestion(hasChanged && !saved, {
    title: 'Discard this request?',
    message: 'What you have entered has not been sent and will be lost.',
    yes: 'Discard',
    no: 'Stay',
  });

  // Once the form knows that it is saved, it lets itself be left without a question.
  useEffect(() => {
    if (!saved) return;
    // A changed request is opened from its details, which show it as it was.
    const screens = request ? 2 : 1;
    navigation.dispatch((state) => ({ ...StackActions.pop(screens), source: key, target: state.key }));
  }, [saved]);

  return { run, running };
}
