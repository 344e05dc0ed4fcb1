import { useEffect } from 'react';
import { AppStateChange, onSessionEnd } from '@/api';
import { go, knowBell, knowRoutes, MainStack } from '@/navigation';
import { routes } from './allRoutes';
import { OfflineFrame } from './connectivity';
import { useKeptWork } from './keptWork';
import { CentralDataProvider } from './notifications/CentralDataProvider';
import { NotificationBell } from './notifications/NotificationBell';
import { OpenPayments } from './OpenPayments';
import { listenForMessages } from './push/pushSetUp';

knowRoutes(routes);
knowBell(() => <NotificationBell onClickRedirect="NotificationScreen" />);

/** The main stack with everything that watches over it. */
export function Routes() {
  useKeptWork();
  useEffect(() => {
    onSessionEnd(() => void go('SessionExpired'));
    return listenForMessages();
  }, []);
  return (
    <CentralDataProvider>
      <OfflineFrame>
        <MainStack routes={routes} />
      </OfflineFrame>
      <OpenPayments />
      <AppStateChange />
    </CentralDataProvider>
  );
}
