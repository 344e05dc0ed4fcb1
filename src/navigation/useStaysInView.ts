import { useEffect, useSyncExternalStore } from 'react';
import { sharedValue } from '@/basics';
import { keepScreenOn } from '@/platform/screenLight';

const staying = sharedValue(0);

/**
 * For what goes on without a connection: a running exam, a timed test, an upload, a payment that waits. While `when`
 * holds, the offline page doesn't cover the screens, a strip says so instead; nor does the phone fall asleep.
 */
export function useStaysInView(when = true) {
  useEffect(() => {
    if (!when) return;
    staying.set(staying.now() + 1);
    const release = keepScreenOn();
    return () => {
      release();
      staying.set(staying.now() - 1);
    };
  }, [when]);
}

export const useSomethingStays = () => useSyncExternalStore(staying.watch, () => staying.now() > 0);
