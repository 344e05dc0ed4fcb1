import { useEffect, useEffectEvent } from 'react';
import { network } from '@/platform/network';

/** Runs an action when the connection is back; `waiting` says whether something has failed meanwhile. */
export function useReconnect(waiting: boolean, action: () => void) {
  const act = useEffectEvent(action);
  useEffect(() => {
    if (!waiting) return;
    let away = false;
    const see = ({ connected }: { connected: boolean | null }) => {
      if (connected && away) act();
      away = connected === false;
    };
    void network.now().then(see);
    return network.watch(see);
  }, [waiting]);
}
