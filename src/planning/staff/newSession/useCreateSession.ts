import { type Reply, readNow, useAction } from '@/api';
import { show, toast } from '@/basics';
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
  { saved, draft }: { saved: () => void; draft: { name: string } },
) {
  const account = useAccount();
  const idsOf = async ({ date }: Wanted) =>
    (await readNow(getTimeTable(account, date))).map(({ sessionId }) => String(sessionId));
  /** After a lost answer: the day has the session when it was created after all. */
  const findCreated = async (wanted: Wanted, before: string[]): Promise<Reply | undefined> => {
    const day = await readNow(getTimeTable(account, wanted.date));
    const found = day.some(
      (session) =>
        !before.includes(String(session.sessionId)) &&
        !isCanceled(session) &&
        session.start === wanted.start_time &&
        session.end === wanted.end_time &&
        String(session.course.subjectId) === String(course.subjectId) &&
        String(session.course.batchId) === String(course.batchId),
    );
    return found ? { message: 'The session has been created.' } : undefined;
  };
  return useAction<Wanted, string[]>({
    draft: { ...draft, keep: (wanted) => wanted },
    ask: (payload) => createSession(account, course, payload),
    before: idsOf,
    arrived: findCreated,
    changes: sessionLists,
    done: ({ message = '', insertUniqueId }) => {
      show(toast(message, 'long'));
      if (Number(insertUniqueId) === 0) return;
      saved();
      closeScreen('CreateNewSession');
    },
    words: {
      offline: toast('Please check your internet connectivity and try again.', 'long'),
      failed: (message) => toast(message ?? 'Something went wrong while adding the session....!', 'long'),
    },
  });
}
