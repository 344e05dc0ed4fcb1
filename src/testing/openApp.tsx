import { act, render, screen, waitFor } from '@testing-library/react-native';
import { createPortal, type Portal } from '#portal/portal';
import { queryClient } from '@/api';
import { http } from '@/api/http';
import { App } from '@/app/App';
import { homeRoutes } from '@/app/homeRoutes';
import { type RouteName, type RouteParams, resetTo } from '@/app/navigation';
import { navigationRef } from '@/app/navigation/go';
import { keepAccount, loginWithPassword } from '@/app/signIn/requests';
import { clearNotices } from '@/components/notices';
import { network } from '@/platform/network';
import { type AccountKind, store } from '@/storage';

/** Answers the application's requests in this process. */
export function answerFrom(portal: Portal) {
  http.defaults.adapter = 'fetch';
  http.defaults.env = {
    ...http.defaults.env,
    fetch: (request: string | URL | Request, options?: RequestInit) =>
      portal.fetch(new Request(request, options)),
  } as typeof http.defaults.env;
}

interface Opening<Name extends RouteName> {
  /** The account kind to sign in; without it the application starts signed out. */
  as?: AccountKind;
  /** The screen to open above the account's home. */
  at?: Name;
  params?: RouteParams[Name];
  portal?: Portal;
}

/**
 * Opens the real application against the portal. The clock stands under the test's control: `findBy` and
 * `jest.advanceTimersByTime` move it on.
 */
export async function openApp<Name extends RouteName>({
  as,
  at,
  params,
  portal = createPortal(),
}: Opening<Name> = {}) {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  answerFrom(portal);
  network.set({ connected: true, kind: 'wifi' });
  queryClient.clear();
  clearNotices();
  await store.clear();
  if (as) await keepAccount(await loginWithPassword(as, 'demo'));
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  if (as) {
    const home = { name: homeRoutes[as] };
    await act(() => (at ? resetTo(home, { name: at, params: params as object }) : resetTo(home)));
  }
  return portal;
}

export { screen };
