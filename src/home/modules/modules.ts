import {
  type ApiCallResult,
  CommonServerAPI,
  CommonServerLearnerAPI,
  CommonServerParentAPI,
  type Reply,
} from '@/api';
import type { RouteName } from '@/app/navigation';
import type { Account, AccountKind } from '@/storage';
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

const path = 'api-app/helpDesk/employee/moduleInformation.php';
const action = 'GetHelpDeskModuleList';

export const getModuleDetails: Record<AccountKind, (account: Account) => Promise<ApiCallResult>> = {
  learner: () => CommonServerLearnerAPI.postApiCall(path, action),
  parent: () => CommonServerParentAPI.makeApiCall(path, action),
  faculty: ({ instituteId, userId }) =>
    CommonServerAPI.makeApiCall('api-app/summary/summaryModuleBookmark.php', 'summary_getTotalModuleList', {
      iid: instituteId,
      facultyId: userId,
      userId,
    }),
};

/** The portal's modules in the order of their ids. */
export const readModules = ({ data }: Reply): ListedModule[] =>
  Object.values<Reply>(data ?? {}).map((record) => ({
    moduleName: record.module_name ?? record.moduleName,
    icon: record.font_awesome_icon ?? record.icon,
    description: record.description,
    unreadItems: Number(record.unreadItems),
    options: record.options,
  }));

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
