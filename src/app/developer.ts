import { homeRoutes, type RouteName, resetTo } from '@/navigation';
import type { AccountKind } from '@/storage';
import { keepAccount, loginWithPassword } from './signIn/requests';

/** For looking at screens while developing: opens one as an account, without the way there. */
export async function open(kind: AccountKind, name?: RouteName, params?: object) {
  await keepAccount(await loginWithPassword(kind, 'demo'));
  const home = { name: homeRoutes[kind] };
  await (name ? resetTo(home, { name, params }) : resetTo(home));
}
