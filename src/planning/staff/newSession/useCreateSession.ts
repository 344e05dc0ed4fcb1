import { useAction } from '@/api';
import { show, toast } from '@/basics';
import { goBack } from '@/navigation';
import { useAccount } from '@/storage';
import { sessionLists } from '../requests';
import type { CreateSessionItems } from '../routes';
import type { payloadOf } from './newSession';
import { createSession } from './requests';

/** Creates the session and goes back; whatever goes wrong leaves the form as it is. */
export function useCreateSession({ course }: CreateSessionItems, onSaved: () => void) {
  const account = useAccount();
  return useAction<ReturnType<typeof payloadOf>>({
    ask: (payload) => createSession(account, course, payload),
    changes: sessionLists,
    done: ({ message = '', insertUniqueId }) => {
      show(toast(message, 'long'));
      if (Number(insertUniqueId) === 0) return;
      onSaved();
      goBack();
    },
    words: {
      offline: toast('Please check your internet connectivity and try again.', 'long'),
      failed: (message) => toast(message ?? 'Something went wrong while adding the session....!', 'long'),
    },
  });
}
