import { useEffect, useSyncExternalStore } from 'react';
import { sharedValue } from '@/basics';
import { keepScreenOn } from '@/platform/screenLight';

/** How many of the open screens want something. */
function wishOfScreens() {
  const count = sharedValue(0);
  return {
    add() {
      count.set(count.now() + 1);
      return () => count.set(count.now() - 1);
    },
    useAny: () => useSyncExternalStore(count.watch, () => count.now() > 0),
  };
}

const staying = wishOfScreens();
const sessionless = wishOfScreens();

/**
 * For what goes on without a connection: a running exam, a timed test, an upload, a payment that waits. While `when`
 * holds, the offline page doesn't cover the screens, a strip says so instead; nor does the phone fall asleep, unless it
 * may: over a list that only leads to such a screen.
 */
export function useStaysInView(when = true, { maySleep = false } = {}) {
  useEffect(() => {
    if (!when) return;
    const releases = [staying.add(), ...(maySleep ? [] : [keepScreenOn()])];
    return () => {
      for (const release of releases) release();
    };
  }, [when]);
}

export const useSomethingStays = staying.useAny;

/** For what goes on though the session has ended: while it is open, "Session Expired" waits. */
export function useNeedsNoSession() {
  useEffect(() => sessionless.add(), []);
}

export const useSomethingNeedsNoSession = sessionless.useAny;
