import { type Action, noConnection, useAction } from '@/api';
import { show, toast } from '@/basics';
import {
  accept,
  type Change,
  groupList,
  type Register,
  readRegister,
  type Semester,
  sendChange,
  streamList,
} from './requests';

/** Changes the register of practicals. After a lost answer the register tells whether it was done. */
export const useChange = (
  semester: Semester,
  { done, ...more }: { done: () => void } & Pick<Action<Change>, 'latest' | 'earlier'>,
) =>
  useAction<Change, Register>({
    before: () => readRegister(semester),
    ...more,
    ask: sendChange,
    arrived: async ({ isDone }, before) => (isDone(await readRegister(semester), before) ? {} : undefined),
    accept,
    changes: [groupList, streamList],
    done: ({ message = 'Course added successfully.' }) => {
      done();
      show(toast(message));
    },
    words: {
      offline: noConnection.retryToast,
      failed: (message) => toast(message ?? 'Error occoured please try again later.'),
    },
  });
