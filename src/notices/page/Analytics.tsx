import { useLoad } from '@/api';
import { Card, EmptyState, Figures, Loaded } from '@/components';
import { type Id, useAccount } from '@/storage';
import { getNoticeAnalytics } from './requests';

/** How many have seen the notice, by day and by role. */
export function Analytics({ noticeId }: { noticeId: Id }) {
  const load = useLoad(getNoticeAnalytics(useAccount(), noticeId));
  return (
    <Loaded load={load}>
      {({ assignees, views, bookmarks }) =>
        assignees > 0 ? (
          <Card>
            <Figures
              columns={3}
              figures={[
                { label: 'To be viewed by', value: assignees },
                { label: 'Total Views', value: views },
                { label: 'Bookmarked By', value: bookmarks },
              ]}
            />
          </Card>
        ) : (
          <EmptyState icon="chart-line" text="Analytical data is not available." />
        )
      }
    </Loaded>
  );
}
