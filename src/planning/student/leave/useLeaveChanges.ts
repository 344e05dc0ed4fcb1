import { useState } from 'react';
import { commonWords, readNow, useAction } from '@/api';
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
    arrived: async (_file: PickedFile, before) => {
      const fileName = (await storedNames()).find((name) => !before.includes(name));
      return fileName ? { status: 'success', message: 'The file has been added.', fileName } : undefined;
    },
    done: ({ status, message, fileName }) => {
      show(toast(message, 'long'));
      if (status === 'success') setChanged([...attachments, fileName]);
    },
    changes: [listAction],
    words: commonWords,
  });
  const remove = useAction({
    ask: ({ name }: ShownFile) => deleteAttachment(account, uid, name),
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
