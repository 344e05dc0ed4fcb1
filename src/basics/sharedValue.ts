/** A value that lives outside the screens; `useSyncExternalStore(thing.watch, thing.now)` follows it. */
export function sharedValue<T>(first: T) {
  let value = first;
  const listeners = new Set<() => void>();
  return {
    now: () => value,
    set(next: T) {
      value = next;
      for (const listener of listeners) listener();
    },
    watch(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}
