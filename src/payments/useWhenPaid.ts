import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { confirmed } from './follow';

/** Runs when the portal has confirmed a payment: what somebody was about to pay may be paid by now. */
export function useWhenPaid(run: () => void) {
  const count = useSyncExternalStore(confirmed.watch, confirmed.now);
  const known = useRef(count);
  const tell = useEffectEvent(run);
  useEffect(() => {
    if (known.current === count) return;
    known.current = count;
    tell();
  }, [count]);
}
