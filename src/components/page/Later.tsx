import { type ReactNode, useEffect, useState } from 'react';
import { crashReports } from '@/platform/crashReports';
import { page } from '@/platform/page';
import { ErrorState } from './ErrorState';
import { Screen } from './Screen';
import { Skeleton } from './Skeleton';
import { Spinner } from './Spinner';

const loaded = new Map<() => Promise<unknown>, unknown>();

export interface LaterProps<Module> {
  /** One function for each module, kept outside the component. */
  load: () => Promise<Module>;
  /** The code draws a whole page. */
  page?: boolean;
  /** Stands above that page until it draws its own. */
  head?: ReactNode;
  children: (module: Module) => ReactNode;
}

/** For code that comes when it is first needed; on a weak network it can be asked for again. */
export function Later<Module>({ load, page: isPage, head, children }: LaterProps<Module>) {
  const [tries, setTries] = useState(1);
  const [failed, setFailed] = useState(false);
  const [, setLoaded] = useState(false);

  useEffect(() => {
    if (loaded.has(load)) return;
    let here = true;
    async function fetchCode() {
      try {
        loaded.set(load, await load());
        if (here) setLoaded(true);
      } catch (problem) {
        crashReports.error(problem);
        if (tries > 1) await page.reload();
        if (here) setFailed(true);
      }
    }
    void fetchCode();
    return () => {
      here = false;
    };
  }, [load, tries]);

  const retry = () => {
    setFailed(false);
    setTries(tries + 1);
  };

  if (loaded.has(load)) return children(loaded.get(load) as Module);
  const instead = failed ? (
    <ErrorState text="This couldn't be loaded. Please try again." onRetry={retry} />
  ) : isPage ? (
    <Skeleton count={3} />
  ) : (
    <Spinner />
  );
  if (!isPage) return instead;
  return (
    <>
      {head}
      <Screen>{instead}</Screen>
    </>
  );
}
