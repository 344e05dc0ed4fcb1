import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, foundNew, sayProblem, useAction, useLoad, usePagedList } from '@/api';
import {
  confirm,
  formatDate,
  rupeesText,
  sameId,
  saysWhatWasSent,
  show,
  snackbar,
  toPaise,
  writeDay,
} from '@/basics';
import {
  Amount,
  Button,
  Card,
  Choice,
  colors,
  DateField,
  EmptyState,
  Icon,
  Loaded,
  Row,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { closeScreen, goToTab, isOpen, useKeptForm } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { Availability } from '../Availability';
import type { RouteSchedule, Stop } from '../records';
import { validityOf } from './PassCard';
import {
  getSchedules,
  getStops,
  type PassWish,
  passesAction,
  readPasses,
  readStop,
  requestPass,
  words,
} from './requests';

interface Form {
  from: string;
  to: string;
  stop?: Stop;
  schedule?: RouteSchedule;
}

const errorsOf = ({ from, to, stop, schedule }: Form) => ({
  from: from ? undefined : 'Please Select Form Date',
  to: to ? undefined : 'Please Select To Date',
  stop: stop ? undefined : 'Please Select Your Stop',
  schedule: schedule ? undefined : 'Please Select Your Route',
});

/** "YYYY-MM-DD"; nothing where a pass doesn't tell its day. */
const dayTold = (day: unknown) => formatDate(day, 'YYYY-MM-DD') || undefined;

/** The buses show only once the rest is chosen, so their turn comes last. */
function missingIn(form: Form) {
  const { schedule, ...others } = errorsOf(form);
  return Object.values(others).filter(Boolean).join(',') || schedule || '';
}

/** Asks for a bus pass: for which days, from which stop, on which bus. */
export default function PassRequest() {
  const account = useAccount();
  const isParent = account.kind === 'parent';
  const today = writeDay(new Date());
  const form = useKeptForm<Form>({
    name: `busPass.${account.learnerId}`,
    keep: (typed) => typed,
    start: { from: '', to: '' },
    check: errorsOf,
  });
  const navigation = useNavigation();
  const { from, to, stop, schedule } = form.values;
  const [search, setSearch] = useState('');
  const stops = usePagedList(getStops(account, search));
  const schedules = useLoad(getSchedules(account, stop?.unique_id ?? ''));

  const sending = useAction<PassWish, string[]>({
    ask: (wish) => requestPass(account, wish),
    accept: acceptStatus,
    ...foundNew({
      rows: () => readPasses(account),
      idOf: ({ uniqueId }) => uniqueId,
      isSent: (pass, { from, to, stop, schedule }) =>
        saysWhatWasSent(
          [dayTold(pass.fromDate), from],
          [dayTold(pass.toDate), to],
          [pass.userStopName || undefined, stop.name],
          [pass.routeName, schedule.routeName],
        ),
    }),
    draft: form.draft,
    changes: [passesAction],
    done: ({ message }) => {
      form.saved();
      show(snackbar(message ?? 'The bus pass has been requested.', 'long'));
      const inView = navigation.isFocused();
      closeScreen(isParent ? 'ParentBusPassRequest' : 'BusPassRequestScreen');
      if (isParent && inView) void goToTab('BussPassScreen');
    },
    words,
  });

  const [checking, setChecking] = useState(false);

  /** A parent's pass is issued at once, at the price that the parent has agreed to. */
  const request = async (wish: PassWish) => {
    if (!isParent) return sending.run(wish);
    setChecking(true);
    try {
      const now = await readStop(account, wish.stop);
      const [seen, price] = [toPaise(wish.stop.stop_amount), toPaise(now.stop_amount)];
      if (price !== seen) {
        const question = {
          title: 'The price has changed',
          message: `A bus pass from ${now.name} costs ₹ ${rupeesText(price)} now, not ₹ ${rupeesText(seen)}.`,
          yes: 'Request',
          no: 'Cancel',
        };
        if (!(await confirm(question))) return form.change({ stop: now });
      }
      // Who has left the form meanwhile doesn't want it any more.
      if (isOpen('ParentBusPassRequest')) await sending.run({ ...wish, stop: now });
    } catch (error) {
      sayProblem(error, {
        ...words,
        failed: snackbar('The price could not be checked. Nothing has been requested.', 'long'),
      });
    } finally {
      setChecking(false);
    }
  };

  return (
    <Screen
      footer={
        <Button
          full
          label="Request"
          loading={sending.running || checking}
          onPress={() =>
            form.submit(
              (values) => request(values as PassWish),
              () => show(snackbar(isParent ? 'Please fill all fields' : missingIn(form.values), 'long')),
            )
          }
        />
      }
    >
      <DateField
        label="From Date"
        required
        from={today}
        {...form.field('from')}
        // A last day before the first one is taken back.
        onChange={(day) => form.change({ from: day, to: to && to < day ? '' : to })}
      />
      <DateField label="To Date" required from={from || today} {...form.field('to')} />
      <Choice<Id>
        label="Your Stop"
        required
        searchLabel="Search Stop"
        {...stops}
        options={stops.rows.map(({ unique_id, name, stop_address, stop_amount }) => ({
          value: unique_id,
          label: name,
          note: [stop_address, isParent && stop_amount !== undefined && `₹ ${stop_amount}`]
            .filter(Boolean)
            .join(', '),
        }))}
        onSearch={isParent ? setSearch : undefined}
        value={stop?.unique_id}
        text={stop?.name}
        error={form.errors.stop}
        // The buses of the stop before may not come here.
        onChange={(id) =>
          form.change({
            stop: stops.rows.find(({ unique_id }) => sameId(unique_id, id)),
            schedule: undefined,
          })
        }
      />
      {isParent && stop?.stop_amount !== undefined && (
        <Row label="Amount" value={<Amount value={stop.stop_amount} />} />
      )}
      {stop && (
        <Section title="Select Your Route">
          {!!form.errors.schedule && <Text tone="red">{form.errors.schedule}</Text>}
          <Loaded load={schedules}>
            {(found) =>
              found.length > 0 ? (
                found.map((one) => (
                  <ScheduleCard
                    key={one.scheduleId}
                    // A parent's pass costs what the stop costs.
                    schedule={isParent ? { ...one, amount: undefined } : one}
                    stop={stop}
                    chosen={one.scheduleId === schedule?.scheduleId}
                    onChoose={() => form.change({ schedule: one })}
                  />
                ))
              ) : (
                <EmptyState icon="bus" text="No bus serves this stop." />
              )
            }
          </Loaded>
        </Section>
      )}
    </Screen>
  );
}

interface CardProps {
  schedule: RouteSchedule;
  stop: Stop;
  chosen: boolean;
  onChoose: () => void;
}

const ScheduleCard = ({ schedule, stop, chosen, onChoose }: CardProps) => (
  <Card style={chosen && { borderColor: colors.blue }}>
    <View style={styles.head}>
      <Text kind="heading" style={{ flex: 1 }}>
        {schedule.routeName}
      </Text>
      {chosen && <Icon name="check-circle" size={20} color={colors.blue} />}
    </View>
    {schedule.amount !== undefined && <Amount value={schedule.amount} />}
    {!!validityOf(schedule) && <Text tone="quiet">{`Pass Validity: ${validityOf(schedule)}`}</Text>}
    <Availability occurrences={schedule.occurrenceData} stop={stop.name} />
    <Button full kind="tint" label={chosen ? 'Chosen' : 'Choose'} disabled={chosen} onPress={onChoose} />
  </Card>
);

const styles = StyleSheet.create({ head: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
