/*
 * Shows what is left of each type of leave, a chart of the same figures and the attendance of the
 * current week. The linked institutes are loaded first, as the dashboard request waits for their
 * ids, and a single answer then feeds all the sections. Today's figures and the marked card both
 * find today by its place in the week, which begins with Monday. The chart keeps its own choice of
 * leave type and filters what it was given without asking again.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import {
  BarChart,
  Card,
  chartColors,
  colors,
  EmptyState,
  Figures,
  Filters,
  Icon,
  type IconName,
  Loaded,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { useAccount } from '@/storage';
import { getDashboard, type TypeSummary, type WeekDay } from './requests';

/** What one has left of each type of leave, and the week so far. */
export default function LeaveDashboard() {
  const account = useAccount();
  const linked = useLinkedInstitutes();
  // The ids are undefined until the linked institutes have come, and the request is held back
  // until then. That is why their loading is added to the load's own below; otherwise the page
  // could look finished before anything was asked.
  const load = useLoad(getDashboard(account, linked.value?.ids));
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={{ ...load, loading: load.loading || linked.loading }} count={4}>
        {({ types, week }) => (
          <>
            <Today days={week} />
            {types.length > 0 ? (
              <>
                {types.map((type) => (
                  <TypeCard key={type.leaveTypeId} type={type} />
                ))}
                <LeaveChart types={types} />
              </>
            ) : (
              <EmptyState icon="calendar" text="No leave policy is assigned to you." />
            )}
            {week.length > 0 && (
              <Section title="My Attendance">
                {week.map((day, at) => (
                  <WeekCard key={at} day={day} isToday={at === new Date().getDay() - 1} />
                ))}
              </Section>
            )}
          </>
        )}
      </Loaded>
    </Screen>
  );
}

function Today({ days }: { days: WeekDay[] }) {
  // The week's first entry is Monday, so a Wednesday, day 3, reads place 2. On a Sunday the place
  // is -1, which gives undefined and leaves dashes in all three figures. The card marked as today
  // in the list is found by the same sum.
  const today = days[new Date().getDay() - 1];
  return (
    <Card>
      <Figures
        columns={3}
        figures={[
          { label: 'In', value: today?.in || '-' },
          { label: 'Out', value: today?.out || '-' },
          { label: 'Working Hours', value: today?.hours ? `${today.hours}:${today.minutes}` : '--:--' },
        ]}
      />
    </Card>
  );
}

/**
 * The figures arrive as texts and may be missing; a missing or empty one is shown as 0.
 */
const TypeCard = ({ type }: { type: TypeSummary }) => (
  <Card>
    <Text kind="heading">{type.leaveTypeTitle}</Text>
    <Figures
      figures={[
        { label: 'Assigned', value: type.assignedLeaves || 0 },
        { label: 'Carry Forwarded', value: type.carryForwardedLeaves || 0 },
        { label: 'Consumed', value: type.consumedLeaves || 0 },
        { label: 'Balance', value: type.balanceLeaves || 0 },
      ]}
    />
  </Card>
);

/**
 * The places along the chart and the values of each series are both made by going through this
 * list, so its order keeps label and figure together. A new bar needs only one entry here.
 */
const bars: { label: string; field: keyof TypeSummary }[] = [
  { label: 'Allocated', field: 'assignedLeaves' },
  { label: 'Approved', field: 'approvedLeaveCount' },
  { label: 'Carry Forward', field: 'carryForwardedLeaves' },
  { label: 'Approval Pending', field: 'consumedLeaves' },
  { label: 'Balance', field: 'balanceLeaves' },
];

/**
 * Serves types that come without a colour of their own. The chart takes them by position and
 * starts again at the first when there are more types than colours.
 */
const usual = Object.values(chartColors);

function LeaveChart({ types }: { types: TypeSummary[] }) {
  // Holds either "all" or the id of a type, so no type may have "all" as its id.
  const [chosen, setChosen] = useState('all');
  // A single chosen type leaves one series, while "all" stacks every type in the same bars. The
  // filter's options are made from the full list, so the other types can still be picked. Figures
  // are turned into numbers for the chart, and what can't be read counts as 0.
  const shown = types.filter(({ leaveTypeId }) => chosen === 'all' || leaveTypeId === chosen);
  return (
    <Section title="Leaves">
      <Filters
        label="Leave type"
        options={[
          { value: 'all', label: 'All Leaves' },
          ...types.map(({ leaveTypeId, leaveTypeTitle }) => ({ value: leaveTypeId, label: leaveTypeTitle })),
        ]}
        value={chosen}
        onChange={setChosen}
      />
      <Card>
        <BarChart
          stacked
          places={bars.map(({ label }) => label)}
          series={shown.map((type, at) => ({
            label: type.leaveTypeTitle,
            color: type.leaveColor?.toLowerCase() || (usual[at % usual.length] ?? colors.blue),
            values: bars.map(({ field }) => Number(type[field]) || 0),
          }))}
        />
      </Card>
    </Section>
  );
}

/**
 * Takes an empty time, as a day without punches has it, and shows a dash.
 */
const Punch = ({ icon, time }: { icon: IconName; time: string }) => (
  <View style={styles.punch}>
    <Icon name={icon} size={13} />
    <Text>{time || '-'}</Text>
  </View>
);

function WeekCard({ day, isToday }: { day: WeekDay; isToday: boolean }) {
  // A holiday goes before a leave on the same day. Either of them takes the place of the punches
  // and hours, which are then not shown at all.
  const free = day.holiday || day.leave;
  return (
    <Card style={[styles.day, isToday && { borderColor: colors.blue }]}>
      <View style={styles.date}>
        <Text kind="strong">{day.date}</Text>
        <Text kind="note" tone="quiet">
          {day.month}
        </Text>
      </View>
      {free ? (
        <Text tone="red" style={styles.hours}>
          {free}
        </Text>
      ) : (
        <View style={styles.hours}>
          <View style={styles.punches}>
            <Punch icon="sign-in-alt" time={day.in} />
            <Punch icon="sign-out-alt" time={day.out} />
          </View>
          <Text tone="quiet">{`Total Working Hours - ${day.hours}:${day.minutes} Hrs`}</Text>
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  day: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.page },
  // Below the date where they don't fit beside it.
  hours: { flex: 1, minWidth: 120, gap: space.tiny },
  date: { width: 48, alignItems: 'center' },
  punches: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.small },
  punch: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
