/*
 * Shows the account's attendance for one chosen month as a list of day cards, with the month
 * picker as the list's header. The month is held in a single text, from which the year and the
 * month number are taken for both the load and the sync. The leave service has to be known before
 * the days are asked for, so its loading and failing count as the list's own. Where a biometric id
 * exists, a footer button asks for that month's logs to be synced. Each record goes through
 * describeDay and hoursText before a card shows it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad } from '@/api';
import { formatDate, show, timeText, toast } from '@/basics';
import {
  Button,
  Card,
  colors,
  EmptyState,
  ErrorState,
  Icon,
  type IconName,
  List,
  Screen,
  Status,
  space,
  Text,
  tones,
} from '@/components';
import { useAccount } from '@/storage';
import { MonthPicker, monthOf } from '../MonthPicker';
import { unknownService, useLeaveService } from '../service';
import { statusOf } from '../words';
import { type AttendanceDay, describeDay, hoursText } from './days';
import { attendanceActions, getAttendance, getBiometricId, syncLogs, syncWords } from './requests';

/** One's own days of a month, as the institute counts them. */
export default function MyAttendance() {
  const account = useAccount();
  const service = useLeaveService();
  const [from, setFrom] = useState(() => monthOf(new Date()).from);
  // The text is split at its dashes, so "2024-03-01" gives 2024 and 3, and the day is ignored. The
  // month counts from 1 here, unlike in a JavaScript Date.
  const [year = 0, month = 1] = from.split('-').map(Number);
  // The hook runs on every render, so it needs arguments even before the service has come. The
  // condition holds the request back until then.
  const load = useLoad({
    ...getAttendance(account, service.value ?? unknownService, year, month),
    when: service.value !== undefined,
  });
  // Once a month has come there is a policy, whatever is missing in others.
  const [hasPolicy, setHasPolicy] = useState(false);
  // State is set while rendering, which React allows only because the condition ends it: without
  // the check of hasPolicy it would render for ever. An empty list counts as a policy too, and
  // only null doesn't. So a later month that gives null shows the plain "not added" text, while
  // the policy message is left to those for whom no month has come yet.
  if (load.value && !hasPolicy) setHasPolicy(true);
  // This is undefined until an answer is there and null where no id is configured. The footer
  // tests for both, and the test also lets TypeScript accept the id in the button's call.
  const biometricId = useLoad(getBiometricId(account)).value;
  const syncing = useAction({
    // Month and id are handed over when the button is pressed, so the call keeps to the month
    // shown at that moment even if another is picked while it runs.
    ask: (span: { year: number; month: number; id: NonNullable<typeof biometricId> }) =>
      syncLogs(account, span.id, span.year, span.month),
    mayRepeat: true,
    changes: attendanceActions,
    done: () => show(toast('The attendance is up to date.')),
    words: syncWords,
  });
  // If the service failed, a retry has to begin there, as the days can't be asked for without it.
  const failed = load.failed || service.failed;
  return (
    <Screen
      ownScroll
      footer={
        biometricId !== undefined &&
        biometricId !== null && (
          <Button
            full
            kind="tint"
            icon="sync"
            label="Sync Logs"
            loading={syncing.running}
            onPress={() => void syncing.run({ year, month, id: biometricId })}
          />
        )
      }
    >
      <List
        rows={load.value ?? []}
        keyOf={({ date }) => date}
        loading={load.loading || service.loading}
        refresh={load.refresh}
        refreshing={load.refreshing}
        header={<MonthPicker value={from} onChange={(next) => setFrom(next.from)} />}
        renderRow={(day) => <DayCard day={day} />}
        empty={
          failed ? (
            <ErrorState onRetry={service.failed ? service.refresh : load.refresh} />
          ) : load.value === null && !hasPolicy ? (
            <EmptyState
              icon="calendar-times"
              title="Attendance Policy Not Assigned"
              text="Failed To Get Attendance ..!"
            />
          ) : (
            <EmptyState icon="calendar" text="Attendance is not added for selected month." />
          )
        }
      />
    </Screen>
  );
}

const Punch = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.punch}>
    <Icon name={icon} size={13} />
    <Text>{text}</Text>
  </View>
);

/**
 * The out time is read only where there is an in time. A day with nothing but a punch out
 * therefore shows "00:00 pm", the same as a day without punches.
 */
function DayCard({ day }: { day: AttendanceDay }) {
  const { title, lines, tone, status } = describeDay(day);
  const { text, tint } = tones[tone];
  return (
    <Card>
      <View style={styles.head}>
        <View style={[styles.date, { backgroundColor: tint }]}>
          <Text kind="strong" style={{ color: text }}>
            {formatDate(day.date, 'D')}
          </Text>
          <Text kind="note" style={{ color: text }}>
            {formatDate(day.date, 'ddd')}
          </Text>
        </View>
        <View style={styles.words}>
          <Text kind="heading">{title}</Text>
          {lines.map((line) => (
            <Text key={line} tone="quiet">
              {line}
            </Text>
          ))}
        </View>
        {!!status && <Status {...statusOf(status)} />}
      </View>
      <View style={styles.punches}>
        <Punch icon="sign-in-alt" text={timeText(day.inTime) ?? '00:00 am'} />
        <Punch icon="clock" text={hoursText(day)} />
        <Punch icon="sign-out-alt" text={(day.inTime && timeText(day.outTime)) || '00:00 pm'} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: space.medium },
  date: { width: 48, height: 48, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: space.tiny },
  punches: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: space.small,
    borderTopWidth: 1,
    borderTopColor: colors.line,
    paddingTop: space.small,
  },
  punch: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
