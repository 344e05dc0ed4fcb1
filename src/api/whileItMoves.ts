import type { Request } from './send';

const patience = 180_000;

/** Posts something large: it may take as long as a weak network needs, and ends once nothing moves any more. */
export async function whileItMoves<T>(request: Request, post: (request: Request) => Promise<T>): Promise<T> {
  const { signal, onProgress } = request;
  const calling = new AbortController();
  const end = () => calling.abort();
  let timer = setTimeout(end, patience);
  signal?.addEventListener('abort', end);
  if (signal?.aborted) end();
  try {
    return await post({
      ...request,
      timeout: 0,
      signal: calling.signal,
      onProgress(progress) {
        clearTimeout(timer);
        timer = setTimeout(end, patience);
        onProgress?.(progress);
      },
    });
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', end);
  }
}
