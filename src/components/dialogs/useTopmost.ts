import { useEffect, useId, useSyncExternalStore } from 'react';
import { sharedValue } from '@/basics';

const layers = sharedValue<string[]>([]);

/**
 * A phone draws a dialog above the whole application, so what belongs on top of everything is
 * mounted at the root and again inside each dialog. Only the one mounted last draws.
 * `kind` names what is drawn: each kind has its own order.
 */
export function useTopmost(kind: 'notices' | 'questions') {
  const id = `${kind} ${useId()}`;
  useEffect(() => {
    layers.set([...layers.now(), id]);
    return () => layers.set(layers.now().filter((layer) => layer !== id));
  }, [id]);
  return useSyncExternalStore(
    layers.watch,
    () => layers.now().findLast((layer) => layer.startsWith(kind)) === id,
  );
}
