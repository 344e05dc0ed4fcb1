import { useEffect, useEffectEvent } from 'react';
import { lastPaid } from './follow';
import type { Payment } from './types';

/**
 * Runs when the portal has confirmed a payment: what somebody was about to pay may be paid by now. `isSame` tells
 * whether it was for the same as another.
 */
export function useWhenPaid(run: (isSame: (payment: Pick<Payment, 'paysFor'>) => boolean) => void) {
  const tell = useEffectEvent(() => run(({ paysFor }) => paysFor === lastPaid.now()));
  useEffect(() => lastPaid.watch(() => tell()), []);
}
