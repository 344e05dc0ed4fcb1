import { act, cleanup, render, screen, waitFor } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { createPortal, type Portal } from '#portal/portal';
import { queryClient } from '@/api';
import { App } from '@/app/App';
import { keepAccount, loginWithPassword } from '@/app/signIn/requests';
import { clearNotices } from '@/basics/notices';
import { type RouteName, type RouteParams, resetTo } from '@/navigation';
import { navigationRef } from '@/navigation/go';
import { homeRoutes } from '@/navigation/homeRoutes';
import { lastingValues } from '@/platform/keyValue';
import { network } from '@/platform/network';
import { type AccountKind, store } from '@/storage';
import { AnsweredRequest } from './AnsweredRequest';

/** Answers the application's requests in this process. */
export function answerFrom(portal: Pick<Portal, 'fetch'>) {
  const answer = (request: string | URL | Request, options?: RequestInit) =>
    portal.fetch(new Request(request, options));
  globalThis.fetch = answer as typeof fetch;
  globalThis.XMLHttpRequest = AnsweredRequest as unknown as typeof XMLHttpRequest;
}

/**
 * A device that has just been set up, with an account signed in when one is named. For tests without a
 * screen; `openApp` starts with it. The clock stands under the test's control: `findBy`, `settled` and
 * `jest.advanceTimersByTime` move it on.
 */
export async function freshDevice({
  as,
  user = as,
  portal = createPortal(),
  now,
}: {
  as?: AccountKind;
  user?: string;
  portal?: Portal;
  /** The time on the device, where the test depends on it. */
  now?: Date;
} = {}) {
  // The last test's clock has stopped.
  jest.useRealTimers();
  jest.useFakeTimers({ now: now ?? new Date(), doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  answerFrom(portal);
  network.set({ connected: true, kind: 'wifi' });
  queryClient.clear();
  clearNotices();
  await store.clear();
  await lastingValues.clear();
  if (user) await signInAs(user);
  return portal;
}

export const signInAs = async (user: string) => keepAccount(await loginWithPassword(user, 'demo'));

/** What each request for an action carried. */
export const sent = ({ log }: Pick<Portal, 'log'>, action: string) =>
  log.filter((request) => request.action === action).map(({ payload }) => payload);

/** The outcome of work that waits for the clock. */
export async function settled<T>(work: Promise<T>): Promise<T> {
  let done = false;
  const end = () => {
    done = true;
  };
  work.then(end, end);
  while (!done) await act(() => jest.advanceTimersByTimeAsync(100));
  return work;
}

interface Opening<Name extends RouteName> {
  /** The account kind to sign in; without it the application starts signed out. */
  as?: AccountKind;
  /** Another of that kind than the one who is called like it. */
  user?: string;
  /** The screen to open above the account's home; 'Root' starts the application as the user does. */
  at?: Name;
  params?: RouteParams[Name];
  portal?: Portal;
  now?: Date;
}

interface Drawn {
  type: string;
  props: Record<string, unknown>;
  children: (Drawn | string)[] | null;
}

/** Leaves out the screens below the one in view, and boxes that say nothing themselves. */
function inView(drawn: Drawn | string): (Drawn | string)[] {
  if (typeof drawn === 'string') return [drawn];
  const { type, props } = drawn;
  if (type === 'RNSScreen' && props['aria-hidden']) return [];
  drawn.children = (drawn.children ?? []).flatMap(inView);
  return type.startsWith('Text') || props.role || props.accessibilityLabel ? [drawn] : drawn.children;
}

/** What a search that finds nothing prints is short enough to be read. */
function renderApp() {
  const { toJSON } = render(<App />);
  screen.toJSON = () => [toJSON() ?? []].flat().flatMap(inView);
}

/** Opens the real application against the portal; called again, it starts anew on a fresh device. */
export async function openApp<Name extends RouteName>(opening: Opening<Name> = {}) {
  const { as, at, params } = opening;
  cleanup();
  const answering = await freshDevice(opening);
  renderApp();
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  if (as && at !== 'Root') {
    const home = { name: homeRoutes[as] };
    await act(() => (at ? resetTo(home, { name: at, params: params as object }) : resetTo(home)));
  }
  return answering;
}

/** Closes the application as if it had crashed and opens it anew: only what the device holds is left. */
export async function reopenApp() {
  cleanup();
  await new Promise((gone) => setImmediate(gone));
  // Clearing the timers sets the clock back.
  const now = Date.now();
  jest.clearAllTimers();
  jest.setSystemTime(now);
  queryClient.clear();
  clearNotices();
  renderApp();
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
}

/** Sends the application to the background or brings it back: "background", "inactive", "active". */
export const setAppState = (state: AppStateStatus) =>
  act(async () => {
    const { calls, results } = jest.mocked(AppState.addEventListener).mock;
    calls.forEach(([type, listener], at) => {
      const gone = jest.mocked(results[at]?.value.remove).mock.calls.length > 0;
      if (type === 'change' && !gone) listener(state);
    });
  });

/** Scrolls the list in view to its end, where it asks for its next page. */
export const scrollToEnd = () =>
  act(async () => {
    const lists = screen.UNSAFE_root.findAll(
      ({ type, props }: { type: unknown; props: { onEndReached?: () => void } }) =>
        type === 'RCTScrollView' && props.onEndReached,
    );
    lists.at(-1)?.props.onEndReached();
  });

export { screen };
