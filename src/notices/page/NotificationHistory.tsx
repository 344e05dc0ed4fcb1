import { useState } from 'react';
import { acceptStatus, useAction, useLoad } from '@/api';
import { Button, Card, colors, Dialog, EmptyState, Icon, Loaded, ResultDialog, Text } from '@/components';
import { useAccount } from '@/storage';
import type { NoticeItem } from '../notice';
import { getNotificationHistory, getReadHistory, historyAction, notifyAgain, notifyWords } from './requests';

/** When the assignees were told of the notice; those who haven't read it yet can be told again. */
export function NotificationHistory({ notice: { noticeId, assigneeCount } }: { notice: NoticeItem }) {
  const account = useAccount();
  const history = useLoad(getNotificationHistory(account, noticeId));
  const readers = useLoad(getReadHistory(account, noticeId));
  const [asking, setAsking] = useState(false);
  const [notified, setNotified] = useState<string>();
  const read = readers.value?.total;
  // Unknown while the readers couldn't be counted.
  const unread = read === undefined ? '' : String(Math.max(0, (Number(assigneeCount) || 0) - read));

  const send = useAction({
    ask: () => notifyAgain(account, noticeId),
    accept: acceptStatus,
    changes: [historyAction],
    done: () => setNotified(unread),
    words: notifyWords,
  });

  return (
    <>
      <Loaded load={history} count={2} height={56}>
        {(sent) => (
          <>
            {sent.length === 0 && (
              <EmptyState
                icon="bell"
                text={'Notification is not sent yet. Click on "Notify Again" to send notification.'}
              />
            )}
            {sent.map(({ uniqueId, notificationDateTime }) => (
              <Card key={uniqueId} style={{ flexDirection: 'row', alignItems: 'center' }}>
                <Icon name="clock" size={16} color={colors.quiet} />
                <Text kind="strong" style={{ flex: 1 }}>
                  {notificationDateTime}
                </Text>
              </Card>
            ))}
          </>
        )}
      </Loaded>
      <Button full label="Notify Again" loading={readers.loading} onPress={() => setAsking(true)} />
      <Dialog
        open={asking}
        closeOnPressMask
        title={`This will notify again to ${unread} assignees who have yet not read the notice.`.replace(
          '  ',
          ' ',
        )}
        message="Are you sure you want to Notify?"
        onClose={() => setAsking(false)}
        action={{
          label: 'Yes',
          loading: send.running,
          onPress: () => void send.run().then(() => setAsking(false)),
        }}
        cancel={{ label: 'No', onPress: () => setAsking(false) }}
      />
      <ResultDialog
        open={notified !== undefined}
        text={`You have successfully notified to ${notified} Users !!`.replace('  ', ' ')}
        onClose={() => setNotified(undefined)}
      />
    </>
  );
}
