import type { Call } from './clients';
import type { Reply } from './result';
import type { ToLoad } from './useLoad';

/**
 * A request whose answer a screen shows, as `useLoad` takes it. An answer is kept by its action and payload, and as it
 * was read, since `read` may refuse it: where two screens read the same one differently, one gives it another `name`.
 */
export const toLoad = <T>(
  call: Call,
  path: string,
  action: string,
  payload: object,
  read: (reply: Reply) => T,
  more: Partial<ToLoad<T>> = {},
): ToLoad<T> => ({ name: action, input: payload, ask: () => call(path, action, payload), read, ...more });
