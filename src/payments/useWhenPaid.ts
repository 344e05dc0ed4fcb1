import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { confirmed, timesPaid } from './follow';
import type { Payment } from './types';

/**
 * Runs when the portal has confirmed a payment: what somebody was about to pay may be paid by now. `isSame` tells
 * whether it was for the same as another.
 */
export function useWhenPaid(run: (isSame: (payment: Pick<Payment, 'paysFor'>) => boolean) => void) {
  const count = useSyncExternalStore(confirmed.watch, confirmed.now).length;
  const known = useRef(count);
  const tell = useEffectEvent(run);
  useEffect(() => {
    if (known.current === count) return;
    const before = known.current;
    known.current = count;
    tell((payment) => timesPaid(payment, before) > 0);
  }, [count]);
}
