import { useEffect } from 'react';
import { onSessionEnd } from '@/api';
import { routes } from './allRoutes';
import { AppStateChange } from './clock';
import { OfflineRedirect } from './connectivity';
import { go } from './navigation';
import { knowRoutes } from './navigation/go';
import { MainStack } from './navigation/MainStack';
import { CentralDataProvider } from './notifications/CentralDataProvider';
import { listenForMessages } from './push/pushSetUp';

knowRoutes(routes);

/** The main stack with everything that watches over it. */
export function Routes() {
  useEffect(() => {
    onSessionEnd(() => void go('SessionExpired'));
    return listenForMessages();
  }, []);
  return (
    <CentralDataProvider>
      <MainStack routes={routes} />
      <OfflineRedirect />
      <AppStateChange />
    </CentralDataProvider>
  );
}
