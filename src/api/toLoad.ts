import type { Call } from './clients';
import type { Reply } from './result';
import type { ToLoad } from './useLoad';

/**
 * A request whose answer a screen shows, as `useLoad` takes it. An answer is kept by its script, action and payload, as
 * it was read: where two screens read the same one differently, which tests find out, one gives it another `name`.
 * A payload that holds the time is a function, so that it is written when it is sent.
 */
export const toLoad = <T>(
  call: Call,
  path: string,
  action: string,
  payload: object | (() => object),
  read: (reply: Reply) => T,
  more: Partial<ToLoad<T>> = {},
): ToLoad<T> => {
  const write = typeof payload === 'function' ? (payload as () => object) : () => payload;
  const input = typeof payload === 'function' ? undefined : payload;
  return { name: action, path, input, ask: () => call(path, action, write()), read, ...more };
};
