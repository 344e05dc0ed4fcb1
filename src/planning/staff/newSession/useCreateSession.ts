import { foundNew, readNow, useAction } from '@/api';
import { isOneOf, sameId, show, toast } from '@/basics';
import { closeScreen } from '@/navigation';
import { useAccount } from '@/storage';
import { isCanceled } from '../../shared/progress';
import { getTimeTable, sessionLists } from '../requests';
import type { CreateSessionItems } from '../routes';
import type { payloadOf } from './newSession';
import { createSession } from './requests';

type Wanted = ReturnType<typeof payloadOf>;

/** Creates the session and goes back; whatever goes wrong leaves the form as it is. */
export function useCreateSession(
  { course }: CreateSessionItems,
  { saved, draft }: { saved: () => void; draft: string },
) {
  const account = useAccount();
  const close = () => {
    saved();
    closeScreen('CreateNewSession');
  };
  return useAction<Wanted, string[]>({
    draft,
    ask: (payload) => createSession(account, course, payload),
    ...foundNew({
      rows: async ({ date }: Wanted) => {
        const day = await readNow(getTimeTable(account, date));
        return day.filter((session) => !isCanceled(session));
      },
      idOf: ({ sessionId }) => sessionId,
      isSent: (session, { start_time, end_time, type }) =>
        session.start === start_time &&
        session.end === end_time &&
        sameId(session.course.subjectId, course.subjectId) &&
        sameId(session.course.batchId, course.batchId) &&
        isOneOf(session.sessionType, type, ...(type === 'session' ? ['regular'] : [])),
    }),
    earlierText:
      'Your first attempt has arrived after all, but not what you have changed since. You find the session in your plan, where it can be changed.',
    earlier: close,
    changes: sessionLists,
    done: ({ message, insertUniqueId, found }) => {
      show(toast(message || 'The session has been created.', 'long'));
      if (found || Number(insertUniqueId) !== 0) close();
    },
    words: {
      offline: toast('Please check your internet connectivity and try again.', 'long'),
      failed: (message) => toast(message ?? 'Something went wrong while adding the session....!', 'long'),
    },
  });
}
