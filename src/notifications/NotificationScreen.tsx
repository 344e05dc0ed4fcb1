import { Image } from 'react-native';
import { noConnection, useAction, usePagedList } from '@/api';
import { EmptyState, List, Screen } from '@/components';
import picture from '@/images/noNotifications.png';
import { useAccount } from '@/storage';
import { useCentralDataContext } from './CentralDataProvider';
import { NotificationRow } from './NotificationRow';
import { getNotifications, isRead, markRead, type WebNotification } from './notifications';

export default function NotificationScreen() {
  const account = useAccount();
  const { readNotificationReceipt } = useCentralDataContext();
  const list = usePagedList(getNotifications(account));
  const updateNotification = useAction({
    rowOf: (row) => String(row.uniqueId),
    ask: (row: WebNotification) => markRead(account, row.uniqueId),
    mayRepeat: true,
    done: (_reply, row) => {
      if (isRead(row)) return;
      list.replace({ ...row, isRead: 'true' });
      readNotificationReceipt();
    },
    words: { offline: noConnection.retrySnackbar },
  });

  return (
    <Screen ownScroll>
      <List
        {...list}
        renderRow={(row) => <NotificationRow row={row} onPress={() => void updateNotification.run(row)} />}
        empty={
          <EmptyState
            text="You have no notifications."
            picture={<Image source={picture} resizeMode="contain" style={{ width: 220, height: 180 }} />}
          />
        }
      />
    </Screen>
  );
}
