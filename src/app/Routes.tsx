import { useEffect } from 'react';
import { AppStateChange, onSessionEnd } from '@/api';
import { go, knowBell, knowRoutes, MainStack } from '@/navigation';
import { routes } from './allRoutes';
import { OfflineFrame } from './connectivity';
import { KeptWork } from './KeptWork';
import { CentralDataProvider } from './notifications/CentralDataProvider';
import { NotificationBell } from './notifications/NotificationBell';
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
