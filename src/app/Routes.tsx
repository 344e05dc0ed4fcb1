import { useEffect } from 'react';
import { AppStateChange, onSessionEnd } from '@/api';
import { go, knowBell, knowRoutes, MainStack } from '@/navigation';
import { CentralDataProvider, NotificationBell } from '@/notifications';
import { routes } from './allRoutes';
import { OfflineFrame } from './connectivity';
import { KeptWork } from './KeptWork';
import { listenForMessages } from './push/pushSetUp';

knowRoutes(routes);
knowBell(() => <NotificationBell onClickRedirect="NotificationScreen" />);

/** The main stack with everything that watches over it. */
export function Routes() {
  useEffect(() => {
    onSessionEnd(() => void go('SessionExpired'));
    return listenForMessages();
  }, []);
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
