/*
 * Lists the modules open to the asker's kind of account, each with a number of unread
 * notifications. Both endpoints share `modulesOf` and differ in the names they give to the fields,
 * so a change there reaches both answers.
 */
import { type Handlers, ok, only } from '#portal/handlers';
import { modules as allModules } from '#portal/institute/modules';
import type { Account } from '#portal/institute/people';
import type { World } from '#portal/world';

/** Modules whose card counts what is new. */
const counted = [18, 42];

/**
 * A notification counts when it belongs to this account and module and is unread. Modules outside
 * `counted` get 0 even if such notifications exist.
 */
const modulesOf = (account: Account, world: World) =>
  allModules
    .filter(({ kinds }) => kinds.includes(account.kind))
    .map(({ id, name, icon, description }) => ({
      id,
      name,
      icon,
      description,
      unreadItems: world.notifications.filter(
        (one) => counted.includes(id) && one.moduleId === id && one.accountId === account.id && !one.isRead,
      ).length,
    }));

export const modules: Handlers = {
  'api-app/helpDesk/employee/moduleInformation.php': {
    // Not limited to faculty like the summary list below; the choice by `account.kind` in
    // `modulesOf` decides what is shown.
    GetHelpDeskModuleList: ({ account, world }) =>
      ok({
        data: Object.fromEntries(
          modulesOf(account, world).map(({ id, name, icon, ...more }) => [
            id,
            { module_name: name, font_awesome_icon: icon, ...more },
          ]),
        ),
      }),
  },
  'api-app/summary/summaryModuleBookmark.php': {
    summary_getTotalModuleList: only('faculty', ({ account, world }) =>
      ok({
        data: Object.fromEntries(
          modulesOf(account, world).map(({ id, name, ...more }) => [id, { moduleName: name, ...more }]),
        ),
      }),
    ),
  },
};
