import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { commonWords, useAction } from '@/api';
import { go, takeFlag } from '@/navigation';
import { useLearner } from '../learner';
import { leavesOf } from './leaveRecords';
import { getLeaveRequest } from './requests';

/** Opens, once, the request that an opened message is about. True until that has ended, whichever way. */
export function usePushedRequest(): boolean {
  const account = useLearner();
  const [waiting, setWaiting] = useState(true);
  const { run } = useAction({
    ask: (reqId: string) => getLeaveRequest(account, reqId).ask(),
    mayRepeat: true,
    done: (reply) => {
      const [requestDetails] = leavesOf(reply);
      if (requestDetails) void go('LeaveRequestDetails', { requestDetails });
    },
    words: commonWords,
  });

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
