import { useFocusEffect } from '@react-navigation/native';
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import { AccessLockedModal, signOut } from '@/account';
import { ask, CommonServerLearnerAPI, sayProblem, type Words } from '@/api';
import { isYes } from '@/basics';
import { go } from '@/navigation';
import { crashReports } from '@/platform/crashReports';
import { accountOf, store } from '@/storage';

// How an institution locks a learner out. `AccountLock` stands around the learner's three tabs, and each tab's
// screen calls `useAccountLock()`. Nothing else is needed there: once locked, the tabs are gone.

const LockContext = createContext(() => {});

async function checkUserAccess(lock: () => void, words?: Words) {
  const session = store.session();
  const account = accountOf(store.now());
  if (account?.kind !== 'learner') return;
  try {
    const reply = await ask(() =>
      CommonServerLearnerAPI.postApiCall('api-app/learner/generic_api.php', 'getUserAccesibility', {
        studentId: account.userId,
      }),
    );
    if (isYes(reply.accessLocked) && store.session() === session) lock();
  } catch (problem) {
    sayProblem(problem, words);
  }
}

/**
 * Checks the signed-in learner each time this screen comes into view; for other account kinds it does nothing.
 * A check without an answer changes nothing, and says only what `words` hold. Gives the check, for pulling to refresh.
 */
export function useAccountLock(words?: Words): () => Promise<void> {
  const lock = useContext(LockContext);
  const check = () => checkUserAccess(lock, words);
  const onView = useEffectEvent(check);
  useFocusEffect(useCallback(() => void onView(), []));
  return check;
}

/** Once locked, the tabs give way to a dialog whose only way out is "Sign Out", and the device is emptied at once. */
export function AccountLock({ children }: { children: ReactNode }) {
  const [locked, setLocked] = useState(false);
  const lock = useCallback(() => setLocked(true), []);

  // The tabs are gone by now: none of them is drawn without its account.
  useEffect(() => {
    if (!locked) return;
    void go('StudentHomeScreen');
    signOut().catch(crashReports.error);
  }, [locked]);

  if (locked) return <AccessLockedModal show />;
  return <LockContext value={lock}>{children}</LockContext>;
}
