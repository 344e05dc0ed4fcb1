import { Image } from 'react-native';
import { orderedRecords, useAction, usePagedList } from '@/api';
import { snackbar } from '@/basics';
import { EmptyState, List, Screen } from '@/components';
import picture from '@/images/noNotifications.png';
import { useAccount } from '@/storage';
import { useCentralDataContext } from './CentralDataProvider';
import { NotificationRow } from './NotificationRow';
import { getNotifications, isRead, listAction, markRead, type WebNotification } from './notifications';

const pageSize = 10;
const offline = snackbar('Please check your internet connectivity and try again.', 'long');

export default function NotificationScreen() {
  const account = useAccount();
  const { readNotificationReceipt } = useCentralDataContext();
  const list = usePagedList<WebNotification>({
    name: listAction,
    when: account !== undefined,
    onReturn: false,
    ask: (page) => getNotifications(account, page * pageSize, pageSize),
    rows: (reply) => orderedRecords(reply),
    total: (reply) => Number(reply.totalCount),
    keyOf: (row) => String(row.uniqueId),
    pageSize,
    words: {
      offline,
      failed: snackbar(
        'Something went wrong while getting notification data, Please try again later',
        'long',
      ),
    },
  });
  const updateNotification = useAction({
    rowOf: (row) => String(row.uniqueId),
    ask: (row: WebNotification) => markRead(account, row.uniqueId),
    mayRepeat: true,
    done: (_reply, row) => {
      if (isRead(row)) return;
      list.replace({ ...row, isRead: 'true' });
      readNotificationReceipt();
    },
    words: { offline },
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
