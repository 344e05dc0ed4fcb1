import { useLoad } from '@/api';
import { BarChart, Card, colors, EmptyState, Figures, LineChart, Loaded, Ring, Text } from '@/components';
import { type Id, useAccount } from '@/storage';
import { getNoticeAnalytics, type RoleViews } from './requests';

const roles = [
  { name: 'student', label: 'Student', color: colors.blue },
  { name: 'teaching', label: 'Teaching', color: colors.green },
  { name: 'nonteaching', label: 'Non-teaching', color: colors.amber },
] as const;

/** The three roles, and others that the portal may name. */
function rolesWith(counts: [string, RoleViews][]) {
  const known = new Map(counts.map(([name, views]) => [name.toLowerCase(), { label: name, ...views }]));
  const usual = roles.map(({ name, label }) => ({ ...known.get(name), label }));
  const others = [...known].filter(([name]) => !roles.some((role) => role.name === name));
  return [...usual, ...others.map(([, views]) => views)];
}

const count = (value: unknown) => Number(value) || 0;

/** How many have seen the notice, by day and by role. */
export function Analytics({ noticeId }: { noticeId: Id }) {
  const load = useLoad(getNoticeAnalytics(useAccount(), noticeId));
  return (
    <Loaded load={load}>
      {({ assignees, views, bookmarks, days, roles: counts }) => {
        if (assignees <= 0) return <EmptyState icon="chart-line" text="Analytical data is not available." />;
        const seen = Math.min(views, assignees);
        const byRole = rolesWith(counts);
        return (
          <>
            <Card>
              <Figures
                figures={[
                  { label: 'To be viewed by', value: assignees },
                  { label: 'Total Views', value: views },
                  { label: 'Bookmarked By', value: bookmarks },
                ]}
              />
            </Card>
            <Card>
              <Text kind="heading">Notice View</Text>
              <LineChart
                across="Days"
                up="No of views"
                places={days.map(([day]) => day.slice(0, 2))}
                series={roles.map(({ name, label, color }) => ({
                  label,
                  color,
                  values: days.map(([, views]) => count(views?.[name])),
                }))}
                top={assignees}
              />
            </Card>
            <Card>
              <Text kind="heading">Percentage View</Text>
              <Ring
                total={`${Math.round((seen / assignees) * 100)}%`}
                caption="Viewed"
                slices={[
                  { label: 'Viewed', value: seen, color: colors.green },
                  { label: 'Not viewed yet', value: assignees - seen, color: colors.line },
                ]}
              />
            </Card>
            <Card>
              <Text kind="heading">Views</Text>
              <BarChart
                places={byRole.map(({ label }) => label)}
                series={[
                  {
                    label: 'Assigned',
                    color: colors.blue,
                    values: byRole.map(({ assigned }) => count(assigned)),
                  },
                  { label: 'View', color: colors.green, values: byRole.map(({ viewed }) => count(viewed)) },
                ]}
              />
            </Card>
          </>
        );
      }}
    </Loaded>
  );
}
