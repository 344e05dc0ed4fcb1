import { type ReactNode, useEffect, useState } from 'react';
import { ErrorState } from './ErrorState';
import { Spinner } from './Spinner';

const loaded = new Map<() => Promise<unknown>, unknown>();

export interface LaterProps<Module> {
  /** One function for each module, kept outside the component. */
  load: () => Promise<Module>;
  children: (module: Module) => ReactNode;
}

/** For code that comes when it is first needed; on a weak network it can be asked for again. */
export function Later<Module>({ load, children }: LaterProps<Module>) {
  const [, setCount] = useState(0);
  const [failed, setFailed] = useState(false);

  useEffect(() => {
    if (loaded.has(load) || failed) return;
    let here = true;
    load().then(
      (module) => {
        loaded.set(load, module);
        if (here) setCount((count) => count + 1);
      },
      () => here && setFailed(true),
    );
    return () => {
      here = false;
    };
  }, [load, failed]);

  if (loaded.has(load)) return children(loaded.get(load) as Module);
  return failed ? <ErrorState onRetry={() => setFailed(false)} /> : <Spinner />;
}
