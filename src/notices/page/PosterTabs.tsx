import { useState } from 'react';
import { View } from 'react-native';
import { useLoad } from '@/api';
import { plainText } from '@/basics';
import { Card, EmptyState, Loaded, Section, space, TabBar, Text } from '@/components';
import { useAccount } from '@/storage';
import type { NoticeItem } from '../notice';
import { Analytics } from './Analytics';
import { NotificationHistory } from './NotificationHistory';
import { getReadHistory } from './requests';

const tabs = [
  { name: 'analytics', label: 'Analytics' },
  { name: 'readers', label: 'Read History' },
  { name: 'notifications', label: 'Notification' },
];

/** What the poster of a notice sees below it. */
export function PosterTabs({ notice }: { notice: NoticeItem }) {
  const [tab, setTab] = useState('analytics');
  return (
    <View style={{ gap: space.page }}>
      <TabBar inPage tabs={tabs} value={tab} onChange={setTab} />
      {tab === 'analytics' && <Analytics noticeId={notice.noticeId} />}
      {tab === 'readers' && <ReadHistory noticeId={notice.noticeId} />}
      {tab === 'notifications' && <NotificationHistory notice={notice} />}
    </View>
  );
}

function ReadHistory({ noticeId }: Pick<NoticeItem, 'noticeId'>) {
  const load = useLoad(getReadHistory(useAccount(), noticeId));
  return (
    <Loaded load={load} count={3} height={64}>
      {({ total, readers }) => (
        <Section title={`Read By ${total} Users`}>
          {readers.length === 0 && <EmptyState icon="users" text="Read History Not Available." />}
          {readers.map((reader) => (
            <Card key={reader.uniqueId} style={{ flexDirection: 'row', gap: space.medium }}>
              <View style={{ flex: 1 }}>
                <Text kind="strong">
                  {plainText(`${reader.userFirstName ?? ''} ${reader.userLastName ?? ''}`)}
                </Text>
                <Text tone="quiet">{reader.userRole}</Text>
              </View>
              <View style={{ alignItems: 'flex-end' }}>
                <Text>{reader.readDate}</Text>
                <Text tone="quiet">{reader.userTime}</Text>
              </View>
            </Card>
          ))}
        </Section>
      )}
    </Loaded>
  );
}
