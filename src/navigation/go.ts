import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationAction,
  StackActions,
} from '@react-navigation/native';
import type { Route, RouteName, RouteParams } from './routes';

export const navigationRef = createNavigationContainerRef<RouteParams>();

// A phone may draw the application anew in the same run, so this is asked each time.
let waiting: (() => void)[] = [];
const ready = () =>
  navigationRef.isReady() ? undefined : new Promise<void>((resolve) => waiting.push(resolve));

export function onNavigationReady() {
  for (const resolve of waiting) resolve();
  waiting = [];
}

let known: readonly Route[] = [];
export const knowRoutes = (routes: readonly Route[]) => {
  known = routes;
};

/** Fetches a screen's code before it is opened, and answers whether it came. */
export async function preload(name: RouteName): Promise<boolean> {
  try {
    await known.find((route) => route.name === name)?.load?.();
    return true;
  } catch {
    return false;
  }
}

type ParamsOf<Name extends RouteName> = undefined extends RouteParams[Name]
  ? [RouteParams[Name]?]
  : [RouteParams[Name]];

const openRoutes = (): string[] =>
  navigationRef.isReady() ? (navigationRef.getRootState()?.routes.map(({ name }) => name) ?? []) : [];

/** Every screen lies in the one main stack, so the step is taken there and not in a tab bar inside it. */
const onMainStack = (action: NavigationAction) =>
  navigationRef.dispatch({ ...action, target: navigationRef.getRootState()?.key });

/** Whether a screen lies in the main stack, in view or below others. */
export const isOpen = (name: RouteName) => openRoutes().includes(name);

function open(name: string, params: object | undefined) {
  onMainStack(
    openRoutes().includes(name)
      ? StackActions.popTo(name, params, { merge: params === undefined })
      : StackActions.push(name, params),
  );
}

/** Goes to a screen wherever it lies, tabs included; an open one is returned to as it was left, and keeps its parameters unless it gets others. */
export async function go<Name extends RouteName>(name: Name, ...[params]: ParamsOf<Name>): Promise<void> {
  await ready();
  open(name, params);
}

/** Goes to a tab by its name, in the open screen that holds it or else in the first that could. */
export function goToTab(tab: string, params?: object): Promise<void> {
  const shells: string[] = known.filter(({ tabs }) => tabs?.includes(tab)).map(({ name }) => name);
  if (shells.length === 0 && process.env.NODE_ENV !== 'production')
    throw new Error(`No route names the tab "${tab}" among its tabs.`);
  return (async () => {
    await ready();
    const shell = openRoutes().findLast((name) => shells.includes(name)) ?? shells[0];
    if (shell) open(shell, { screen: tab, params });
  })();
}

/** Puts a screen in the place of another, given by its key; answers false when that one is gone. */
export async function replaceScreen<Name extends RouteName>(
  key: string,
  name: Name,
  ...[params]: ParamsOf<Name>
): Promise<boolean> {
  await ready();
  const isOpen = navigationRef.getRootState()?.routes.some((route) => route.key === key) ?? false;
  if (isOpen) onMainStack({ ...StackActions.replace(name, params), source: key });
  return isOpen;
}

/** Puts a fresh screen in the place of the open one that is called so. */
export async function openAnew(name: RouteName): Promise<void> {
  const route = navigationRef.getRootState()?.routes.findLast((one) => one.name === name);
  if (route) onMainStack({ ...StackActions.replace(name), source: route.key });
}

/**
 * Takes one screen away, wherever it lies, such as below the offline page; those below and above it stay as they were
 * left. `key` of `useRoute` names one of several that are called alike.
 */
export function closeScreen(name: RouteName, key?: string) {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  const isMeant = (route: { name: string; key: string }) =>
    route.name === name && (!key || route.key === key);
  const routes = state?.routes.filter((route) => !isMeant(route)) ?? [];
  if (!state || routes.length === 0 || routes.length === state.routes.length) return;
  onMainStack(CommonActions.reset({ ...state, index: routes.length - 1, routes }));
}

export interface Opened {
  name: RouteName;
  params?: object;
}

/** Leaves only these screens open, the last one in view. */
export async function resetTo(...routes: Opened[]): Promise<void> {
  await ready();
  navigationRef.reset({ index: routes.length - 1, routes: routes as never });
}

export const canGoBack = () => navigationRef.isReady() && navigationRef.canGoBack();

/** Leaves the screen that the user is on, also where the offline page covers it for the moment. */
export function goBack(): boolean {
  if (!canGoBack()) return false;
  const routes = navigationRef.getRootState()?.routes ?? [];
  const covered = routes.at(-1)?.name === 'NoConnection' ? routes.at(-2) : undefined;
  if (!covered) navigationRef.goBack();
  else if (routes.length > 2) closeScreen(covered.name as RouteName, covered.key);
  return true;
}
