import { type ComponentType, useEffect, useState } from 'react';
import { ErrorState } from '@/components/ErrorState';
import { Spinner } from '@/components/Spinner';
import { crashReports } from '@/platform/crashReports';
import type { LoadScreen } from './routes';

const loaded = new Map<LoadScreen, ComponentType>();

/** A screen whose code comes when it is first opened; on a weak network the user can try again. */
export function LazyScreen({ load }: { load: LoadScreen }) {
  const [, setCount] = useState(0);
  const [failed, setFailed] = useState(false);
  const Screen = loaded.get(load);

  useEffect(() => {
    if (loaded.has(load) || failed) return;
    let here = true;
    load().then(
      (module) => {
        loaded.set(load, module.default);
        if (here) setCount((count) => count + 1);
      },
      (error) => {
        crashReports.error(error);
        if (here) setFailed(true);
      },
    );
    return () => {
      here = false;
    };
  }, [load, failed]);

  if (Screen) return <Screen />;
  if (failed) return <ErrorState text="This page couldn't be loaded." onRetry={() => setFailed(false)} />;
  return <Spinner />;
}
