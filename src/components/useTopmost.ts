import { useEffect, useId, useSyncExternalStore } from 'react';

let layers: string[] = [];
const listeners = new Set<() => void>();

function change(next: string[]) {
  layers = next;
  for (const listener of listeners) listener();
}

function watch(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/**
 * A phone draws a dialog above the whole application, so what belongs on top of everything is
 * mounted at the root and again inside each dialog. Only the one mounted last draws.
 * `kind` names what is drawn: each kind has its own order.
 */
export function useTopmost(kind: 'notices' | 'questions') {
  const id = `${kind} ${useId()}`;
  useEffect(() => {
    change([...layers, id]);
    return () => change(layers.filter((layer) => layer !== id));
  }, [id]);
  return useSyncExternalStore(watch, () => layers.findLast((layer) => layer.startsWith(kind)) === id);
}
