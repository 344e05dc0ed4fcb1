import { useState } from 'react';
import { commonWords, notSure, readNow, useAction } from '@/api';
import { confirm, show, toast } from '@/basics';
import { chooseFiles, type ShownFile } from '@/components';
import { closeScreen } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { useLearner } from '../learner';
import type { StudentLeaveRequest } from './leaveRecords';
import {
  addAttachment,
  changeWords,
  deleteAttachment,
  deleteLeaveRequest,
  getLeaveRequest,
  listAction,
  readUndecided,
} from './requests';

const types = ['application/pdf', 'image/*'];

/** What a learner can do to a request without opening the form. */
export function useLeaveChanges({ uid, attachments: listed = [] }: StudentLeaveRequest) {
  const account = useLearner();
  /** The names as they are after a change made here. */
  const [changed, setChanged] = useState<string[]>();
  const attachments = changed ?? listed;

  const storedNames = async () => (await readNow(getLeaveRequest(account, uid)))?.attachments ?? [];
  const add = useAction({
    ask: (file: PickedFile) => addAttachment(account, uid, file),
    before: storedNames,
    arrived: async (file: PickedFile, before) => {
      const added = (await storedNames()).filter((name) => !before.includes(name));
      // The portal may have numbered it.
      const fileName = added.find((name) => name.startsWith(file.name.replace(/\.\w+$/, '')));
      if (fileName) return { status: 'success', message: 'The file has been added.', fileName };
      return added.length > 0 ? notSure : undefined;
    },
    done: ({ status, message, fileName }) => {
      show(toast(message, 'long'));
      if (status === 'success') setChanged([...attachments, fileName]);
    },
    changes: [listAction],
    words: commonWords,
  });
  const remove = useAction({
    rowOf: ({ name }: ShownFile) => name,
    ask: ({ name }) => deleteAttachment(account, uid, name),
    arrived: async ({ name }) => {
      const now = await readNow(getLeaveRequest(account, uid));
      const isGone = now && !now.attachments?.includes(name);
      return isGone ? { status: 'success', message: 'The file has been deleted.' } : undefined;
    },
    done: ({ status, message }, { name }) => {
      show(toast(message, 'long'));
      if (status === 'success') setChanged(attachments.filter((other) => other !== name));
    },
    changes: [listAction],
    words: commonWords,
  });
  const withdraw = useAction({
    before: () => readUndecided(account, uid),
    ask: () => deleteLeaveRequest(account, uid),
    arrived: async () =>
      (await readNow(getLeaveRequest(account, uid)))
        ? undefined
        : { message: 'The leave request has been deleted.' },
    done: ({ message }) => {
      show(toast(message, 'long'));
      closeScreen('LeaveRequestDetails');
    },
    changes: [listAction],
    words: changeWords,
  });

  return {
    attachments,
    addFile: async () => {
      const [file] = await chooseFiles({ held: attachments.length, single: true, types });
      if (file) await add.run(file);
    },
    removeFile: async (file: ShownFile) => {
      const question = { title: 'Delete Attachment', message: `Do you want to delete ${file.name}?` };
      if (await confirm({ ...question, yes: 'Delete' })) await remove.run(file);
    },
    deleteRequest: async () => {
      const question = { title: 'Delete Request', message: 'Do you want to delete this leave request?' };
      if (await confirm({ ...question, yes: 'Delete' })) await withdraw.run();
    },
    progress: add.running ? 'Uploading...' : remove.running || withdraw.running ? 'Deleting...' : undefined,
  };
}
