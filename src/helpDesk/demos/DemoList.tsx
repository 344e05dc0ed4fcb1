/*
 * Shows booked demos page by page and leads on to two other screens: a row opens its demo by id,
 * and the button in the footer opens the booking form. That form names the action behind this list
 * among its `changes`.
 */
import { usePagedList } from '@/api';
import { formatDate, timeText } from '@/basics';
import { Button, Card, EmptyState, List, Screen, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getDemos } from '../requests';

/** Demonstrations that were booked, day by day. */
export default function DemoList() {
  // The request carries the institute and not the user, so it does not ask for one's own demos
  // alone.
  const demos = usePagedList(getDemos(useAccount()));
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Schedule Demo" onPress={() => void go('ScheduleDemoScreen')} />}
    >
      <List
        {...demos}
        renderRow={({ uniqueid, meeting_name, demo_date, start_time }) => (
          <Card onPress={() => void go('ViewDemoScreen', { demoId: uniqueid })}>
            <Text kind="strong" tone="blue">
              {[formatDate(demo_date, 'D MMM YYYY'), timeText(start_time)].filter(Boolean).join(', ')}
            </Text>
            <Text kind="heading">{meeting_name}</Text>
          </Card>
        )}
        empty={
          <EmptyState
            icon="video"
            text="No query posted yet, post your first query by pressing on the '+' icon."
          />
        }
      />
    </Screen>
  );
}
