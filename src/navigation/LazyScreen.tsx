import { type ComponentType, useEffect, useState } from 'react';
import { ErrorState, Spinner } from '@/components';
import { crashReports } from '@/platform/crashReports';
import type { LoadScreen } from './routes';

const loaded = new Map<LoadScreen, ComponentType>();

/** A screen whose code comes when it is first opened; on a weak network the user can try again. */
export function LazyScreen({ load }: { load: LoadScreen }) {
  const [Screen, setScreen] = useState(() => loaded.get(load));
  const [failed, setFailed] = useState(false);

  useEffect(() => {
    if (Screen || failed) return;
    let here = true;
    load().then(
      (module) => {
        loaded.set(load, module.default);
        if (here) setScreen(() => module.default);
      },
      (error) => {
        crashReports.error(error);
        if (here) setFailed(true);
      },
    );
    return () => {
      here = false;
    };
  }, [load, Screen, failed]);

  if (Screen) return <Screen />;
  if (failed) return <ErrorState text="This page couldn't be loaded." onRetry={() => setFailed(false)} />;
  return <Spinner />;
}
