import { homeRoutes, type RouteName, resetTo } from '@/navigation';
import type { AccountKind } from '@/storage';
import { routes } from './allRoutes';
import { keepAccount, loginWithPassword } from './signIn/requests';

/** For looking at screens while developing: opens one as an account, without the way there. */
export async function open(kind: AccountKind, name?: RouteName, params?: object) {
  if (name && !routes.some((route) => route.name === name)) {
    const shells = routes.filter(({ tabs }) => tabs?.includes(name)).map((route) => route.name);
    const hint =
      shells.length > 0 ? `: it is a tab of ${shells.join(', ')}, whose parameter "screen" opens it` : '';
    throw new Error(`"${name}" is no screen${hint}.`);
  }
  await keepAccount(await loginWithPassword(kind, 'demo'));
  const home = { name: homeRoutes[kind] };
  await (name ? resetTo(home, { name, params }) : resetTo(home));
}
