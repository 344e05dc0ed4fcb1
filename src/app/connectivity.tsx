import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { closeScreen, go, navigationRef } from '@/navigation';
import { type NetworkState, network } from '@/platform/network';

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
    if (isConnected) closeScreen('NoConnection');
    else void go('NoConnection');
  }, [isConnected]);
  return null;
}

/** Runs an action once, as soon as the device is online; answers with what calls that off. */
export function whenConnected(action: () => void): () => void {
  let waiting = true;
  const check = ({ connected }: NetworkState) => {
    if (!waiting || !connected) return;
    waiting = false;
    action();
  };
  const stop = network.watch(check);
  void network.now().then(check);
  return () => {
    waiting = false;
    stop();
  };
}
