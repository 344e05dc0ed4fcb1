import { useState } from 'react';
import type { Request } from './send';

/** What a request takes to tell how much of it has been sent, and to be called off. */
export type Watched = Pick<Request, 'onPercent' | 'signal'>;

/** How much of its files an action has sent, for a `ProgressDialog`; nothing where there are none. */
export function useUploadProgress() {
  const [percent, setPercent] = useState<number>();
  /** Begins anew, for one file or a list; `signal` is the one that `ask` gets. */
  const watch = (files: object | undefined, signal: AbortSignal): Watched => {
    const areThere = [files ?? []].flat().length > 0;
    setPercent(areThere ? 0 : undefined);
    return { onPercent: areThere ? setPercent : undefined, signal };
  };
  return { percent, watch };
}
