import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { type ApiCallResult, commonWords, type Reply, useAction } from '@/api';
import { takeFlag } from '@/navigation';

/**
 * Asks, once, for the leave request that an opened message is about, and opens it. True until that has ended, whichever
 * way.
 */
export function usePushedRequest(
  ask: (id: string) => Promise<ApiCallResult>,
  open: (reply: Reply) => void,
): boolean {
  const [waiting, setWaiting] = useState(true);
  const { run } = useAction({ ask, mayRepeat: true, done: open, words: commonWords });

  useFocusEffect(
    useCallback(() => {
      takeFlag('leaveNotificationClick');
      const pushed = takeFlag('leaveUid');
      if (pushed) void run(pushed).then(() => setWaiting(false));
      else setWaiting(false);
    }, []),
  );
  return waiting;
}
