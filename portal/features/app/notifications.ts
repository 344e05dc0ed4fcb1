/*
 * Lists the notifications of the signed-in account in slices and marks single ones as read. The
 * handlers share the records in world.notifications, so an update shows in the next list and
 * lowers its unread count.
 */
import { type Handlers, ok, own, refused } from '#portal/handlers';
import type { WebNotification } from '#portal/institute/notifications';
import { listed, sameId } from '#portal/lists';
import { dayAndTime, readableDay, time } from '#portal/text';

const shown = ({ id, from, text, moduleId, moduleName, addedOn, isRead }: WebNotification) => ({
  uniqueId: id,
  userName: from,
  notificationText: text,
  moduleId,
  moduleName,
  addedOn: dayAndTime(addedOn),
  addedOnDateTime: `${readableDay(addedOn)}, ${time(addedOn).slice(0, 5)}`,
  isRead: String(isRead),
});

export const notifications: Handlers = {
  'api-app/webNotification/webNotification.php': {
    webNotificationGetNotification: own('userId', ({ payload, account, world }) => {
      // Both counts are taken from this full list, not from the slice. With offset 20 and limit 10
      // the reply holds entries 20 to 29, yet still counts all of them.
      const mine = world.notifications.filter(({ accountId }) => accountId === account.id);
      const offset = Number(payload.offset);
      return ok({
        ...listed(mine.slice(offset, offset + Number(payload.limit)).map(shown), 'uniqueId'),
        totalCount: mine.length,
        unReadMessageCount: mine.filter(({ isRead }) => !isRead).length,
      });
    }),
    webNotificationUpdateNotification: own('userId', ({ payload, account, world }) => {
      // The owner must match as well as the id, so a notification of another account is refused
      // like one that does not exist.
      const notification = world.notifications.find(
        ({ id, accountId }) => sameId(id, payload.uniqueId) && accountId === account.id,
      );
      if (!notification) return refused('This notification does not exist.');
      notification.isRead = true;
      return ok();
    }),
  },
};
