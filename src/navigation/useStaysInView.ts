import { useEffect, useSyncExternalStore } from 'react';
import { sharedValue } from '@/basics';

const staying = sharedValue(0);

/**
 * For what goes on without a connection: a running exam, a timed test, a payment that waits. While `when` holds, the
 * offline page doesn't cover the screens; a strip says so instead.
 */
export function useStaysInView(when = true) {
  useEffect(() => {
    if (!when) return;
    staying.set(staying.now() + 1);
    return () => staying.set(staying.now() - 1);
  }, [when]);
}

export const useSomethingStays = () => useSyncExternalStore(staying.watch, () => staying.now() > 0);
