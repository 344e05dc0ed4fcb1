import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import {
  BarChart,
  Card,
  chartColors,
  colors,
  EmptyState,
  Filters,
  Icon,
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

const Count = ({ value, label }: { value?: string; label: string }) => (
  <View style={styles.count}>
    <Text kind="amount">{value || 0}</Text>
    <Text kind="note" tone="quiet" center>
      {label}
    </Text>
  </View>
);

function Today({ days }: { days: WeekDay[] }) {
  const today = days[new Date().getDay() - 1];
  return (
    <Card style={styles.counts}>
      <Count value={today?.in || '-'} label="In" />
      <Count value={today?.out || '-'} label="Out" />
      <Count value={today?.hours ? `${today.hours}:${today.minutes}` : '--:--'} label="Working Hours" />
    </Card>
  );
}

const TypeCard = ({ type }: { type: TypeSummary }) => (
  <Card>
    <Text kind="heading">{type.leaveTypeTitle}</Text>
    <View style={styles.counts}>
      <Count value={type.assignedLeaves} label="Assigned" />
      <Count value={type.carryForwardedLeaves} label="Carry Forwarded" />
      <Count value={type.consumedLeaves} label="Consumed" />
      <Count value={type.balanceLeaves} label="Balance" />
    </View>
  </Card>
);

const bars: { label: string; field: keyof TypeSummary }[] = [
  { label: 'Allocated', field: 'assignedLeaves' },
  { label: 'Approved', field: 'approvedLeaveCount' },
  { label: 'Carry Forward', field: 'carryForwardedLeaves' },
  { label: 'Approval Pending', field: 'consumedLeaves' },
  { label: 'Balance', field: 'balanceLeaves' },
];

const usual = Object.values(chartColors);

function LeaveChart({ types }: { types: TypeSummary[] }) {
  const [chosen, setChosen] = useState('all');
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

function WeekCard({ day, isToday }: { day: WeekDay; isToday: boolean }) {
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
        <Text tone="red" style={{ flex: 1 }}>
          {free}
        </Text>
      ) : (
        <View style={{ flex: 1, gap: space.tiny }}>
          <View style={styles.punches}>
            <Icon name="sign-in-alt" size={13} />
            <Text>{day.in || '-'}</Text>
            <Icon name="sign-out-alt" size={13} />
            <Text>{day.out || '-'}</Text>
          </View>
          <Text tone="quiet">{`Total Working Hours - ${day.hours}:${day.minutes} Hrs`}</Text>
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', justifyContent: 'space-between', gap: space.small },
  count: { flex: 1, alignItems: 'center' },
  day: { flexDirection: 'row', alignItems: 'center', gap: space.page },
  date: { width: 48, alignItems: 'center' },
  punches: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
