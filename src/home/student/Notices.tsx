import { StyleSheet } from 'react-native';
import { Card, Section, Skeleton, Strip, Text } from '@/components';
import { go } from '@/navigation';
import { titleOf } from '@/notices';
import { DateLine } from './DateLine';
import { MoreTile } from './MoreTile';
import type { Notice } from './requests';
import type { HomeData } from './useHomeData';

/** Without notices there is no such section. */
export function Notices({ notices: { value, failed } }: Pick<HomeData, 'notices'>) {
  if (failed && !value) return null;
  if (value?.length === 0) return null;
  return (
    <Section title="Notices">
      {value ? (
        <Strip
          items={value}
          render={(notice) => <Tile notice={notice} />}
          end={<MoreTile of="Notices" onPress={() => void go('NoticeDashboardLearnerScreen')} />}
        />
      ) : (
        <Skeleton height={112} />
      )}
    </Section>
  );
}

const Tile = ({ notice }: { notice: Notice }) => (
  <Card
    onPress={() => void go('viewnotice', { notice, admin: false, noticeId: notice.noticeId })}
    style={styles.tile}
  >
    <Text kind="strong" style={styles.title}>
      {titleOf(notice)}
    </Text>
    <DateLine day={notice.formattedNoticeDate} />
  </Card>
);

const styles = StyleSheet.create({
  tile: { width: 220 },
  title: { flex: 1 },
});
