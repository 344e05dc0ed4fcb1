import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { network } from '@/platform/network';
import { go } from './navigation';
import { goBack, navigationRef } from './navigation/go';

/** True until the device has reported otherwise; null when it can't tell. */
const Connectivity = createContext<boolean | null>(true);

export function ConnectivityProvider({ children }: { children: ReactNode }) {
  const [isConnected, setConnected] = useState<boolean | null>(true);
  useEffect(() => {
    void network.now().then(({ connected }) => setConnected(connected));
    return network.watch(({ connected }) => setConnected(connected));
  }, []);
  return <Connectivity value={isConnected}>{children}</Connectivity>;
}

export const useConnectivity = () => ({ isConnected: useContext(Connectivity), navigation: navigationRef });

/** Shows the offline screen over whatever is open, and takes just that one away again. */
export function OfflineRedirect() {
  const { isConnected } = useConnectivity();
  useEffect(() => {
    if (!isConnected) void go('NoConnection');
    else if (navigationRef.getCurrentRoute()?.name === 'NoConnection') goBack();
  }, [isConnected]);
  return null;
}

/** Runs an action as soon as the device is online again. */
export function whenConnected(action: () => void): () => void {
  const stop = network.watch(({ connected }) => {
    if (!connected) return;
    stop();
    action();
  });
  return stop;
}
