import { useEffect, useState } from 'react';
import { AppStateChange, onSessionEnd } from '@/api';
import { go, knowBell, knowRoutes, MainStack, useSomethingNeedsNoSession } from '@/navigation';
import { CentralDataProvider, NotificationBell } from '@/notifications';
import { useSignedIn } from '@/storage';
import { routes } from './allRoutes';
import { OfflineFrame } from './connectivity';
import { KeptWork } from './KeptWork';
import { listenForMessages } from './push/pushSetUp';

knowRoutes(routes);
knowBell(() => <NotificationBell onClickRedirect="NotificationScreen" />);

/** Leads to "Session Expired", once the screen in view needs the session. */
function useSessionEnd() {
  const [ended, setEnded] = useState(false);
  const waits = useSomethingNeedsNoSession();
  const signedIn = useSignedIn() !== undefined;
  useEffect(() => onSessionEnd(() => setEnded(true)), []);
  useEffect(() => {
    if (!ended || (waits && signedIn)) return;
    setEnded(false);
    if (signedIn) void go('SessionExpired');
  }, [ended, waits, signedIn]);
}

/** The main stack with everything that watches over it. */
export function Routes() {
  useSessionEnd();
  useEffect(() => listenForMessages(), []);
  return (
    <CentralDataProvider>
      <OfflineFrame>
        <MainStack routes={routes} />
      </OfflineFrame>
      <KeptWork />
      <AppStateChange />
    </CentralDataProvider>
  );
}
