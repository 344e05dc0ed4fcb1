import { useState } from 'react';
import { type ToLoad, useLoad } from '@/api';

/** What the portal holds when a form opens that writes over it, not what was known before. It stays while one types. */
export function useFresh<T>(what: ToLoad<T>) {
  const load = useLoad({ ...what, onReturn: false });
  const [fresh, setFresh] = useState<T>();
  if (fresh === undefined && load.isFresh && !load.asking && load.value !== undefined) setFresh(load.value);
  return {
    value: fresh,
    loading: load.asking,
    failed: load.failed,
    refresh: load.refresh,
  };
}
