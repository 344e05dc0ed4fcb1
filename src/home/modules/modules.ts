import type { RouteName } from '@/navigation';
import type { AccountKind } from '@/storage';
import { moduleGroups } from './moduleTables';

/** A module as the portal lists it. */
export interface ListedModule {
  moduleName: string;
  icon?: string;
  description?: string;
  unreadItems?: number;
  /** Parameters for the module's screen. */
  options?: object;
}

export interface Module extends ListedModule {
  screen: RouteName;
}

/** Sorts the portal's modules into the account kind's groups; one without a screen here is left out. */
export function filterModulesByCategory(kind: AccountKind, listed: ListedModule[]) {
  const groups = moduleGroups[kind];
  const groupOf = (name: string) => groups.find(({ screens }) => Object.hasOwn(screens, name));
  return groups.map((group) => ({
    ...group,
    modules: listed
      .filter(({ moduleName }) => groupOf(moduleName) === group)
      .map((module): Module => ({ ...module, screen: group.screens[module.moduleName] as RouteName }))
      .concat(group.always),
  }));
}
