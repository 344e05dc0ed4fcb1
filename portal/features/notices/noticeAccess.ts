/*
 * Tells an account which of the two notice rights it has and who else holds them, and takes
 * requests for a right. Rights are read from the grants of the faculty; a request is only noted
 * down with the notice settings and changes no grant here.
 */
import { type Handlers, ok, only, own } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import type { World } from '#portal/world';
import { noticeRights } from './noticeSettings';

/**
 * Read from the grants at each call, so a right given or taken shows at once.
 */
const holders = (world: World, right: string) =>
  world.faculty
    .filter(({ grants }) => grants.includes(right))
    .map((member) => ({ name: fullName(member), UID: member.id }));

/** Who may post notices and manage their categories, and who asks for it. */
export const noticeAccess: Handlers = {
  'api-app/instructor/noticeboard.php': {
    GetNoticeBoardAccessDetails: own('user_id', ({ account, world }) => {
      // Accounts without a grants field, which the check with 'in' looks for, simply have no
      // right. The answer is the string 'true' or 'false', not a boolean.
      const right = (name: string) => ({
        accessGrantedTo: holders(world, name),
        isAccessGranted: String('grants' in account && account.grants.includes(name)),
      });
      return ok({
        access_provided: {
          manage_notice: right('manage_notice'),
          manage_notice_category: right('manage_notice_category'),
        },
      });
    }),
  },
  'api-app/accessRequest/accessRequest.php': {
    sendAccessRequestMail: only('faculty', ({ payload, account, world }) => {
      // Keeps the account object itself and not just its id, together with the name of the right
      // as sent.
      noticeRights(world).requests.push({ member: account, right: payload.request_string });
      return ok({ message: 'The request has been sent.' });
    }),
  },
};
