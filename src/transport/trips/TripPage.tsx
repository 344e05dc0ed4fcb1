/*
 * Shows one trip with its passengers, keeps the switches made on this phone and takes the trip
 * through its steps. The saved absent ones come from the trip, the switches lie on top, and the
 * resulting `absent` feeds the rows, the count and the "All on board" switch. Rows, that switch
 * and the scanner change it through `mark` alone. Start, end and cancel share `step`, which reads
 * the trip again before asking and updates it here afterwards. Ending saves pending switches first
 * and goes no further if that fails.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Action, instituteNow, isDone, noConnection, Problem, reload, useAction, useLoad } from '@/api';
import { capitalised, show, toast, writeDay } from '@/basics';
import {
  Button,
  Card,
  CardHead,
  Dialog,
  EmptyState,
  ErrorState,
  FullPage,
  List,
  Screen,
  SearchField,
  Switch,
  space,
  Text,
} from '@/components';
import { useLeaveQuestion, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import type { Passenger, Trip } from '../records';
import { tripStatus } from '../tripStatus';
import {
  absentIn,
  countOnBoard,
  idOf,
  isOver,
  isRecorded,
  type Switched,
  stateOf,
  switchMore,
  withSwitches,
} from './onBoard';
import { PassengerScan } from './PassengerScan';
import {
  cancelTrip,
  dayOf,
  endTrip,
  getPassengers,
  readTrip,
  startTrip,
  type TripArea,
  type TripEnd,
  tripsAction,
} from './requests';
import { EndDialog, StartDialog } from './TripDialogs';
import { stopsOf } from './TripList';
import { useSaveOnBoard } from './useSaveOnBoard';
import { useSwitches, useTrip } from './useTrip';

const unsaved = {
  title: 'Leave without saving?',
  message: 'Who is on board has changed since it was last saved. This phone keeps the change for today.',
  yes: 'Leave',
  no: 'Stay',
} as const;

/** At the door of a bus: who is on board, and the trip from its start to its end. */
export default function TripPage() {
  const { name, params } = useRoute();
  // The two lists pass the trip under different names; one of the two has to be there, as the cast
  // below doesn't check it.
  const { trips, tripDetails } = params as { trips?: Trip; tripDetails?: Trip };
  const given = (trips ?? tripDetails) as Trip;
  // The route decides how the trip is loaded and ended and which buttons show; a name other than
  // PassengerList counts as Attendance.
  const area: TripArea = name === 'PassengerList' ? 'DriverTrips' : 'Attendance';
  const account = useAccount();
  // A bus goes on where there is no network.
  useStaysInView();

  // `given` stays the trip as the list handed it over and is what the loads and the switches are
  // asked with; `trip` is the current one, which `changeTrip` updates after a step.
  const { trip, refresh: refreshTrip, change: changeTrip } = useTrip(account, given);
  const [search, setSearch] = useState('');
  const [scanning, setScanning] = useState(false);
  // One value for three dialogs, so no two of them can be open together.
  const [dialog, setDialog] = useState<'start' | 'end' | 'cancel'>();
  const load = useLoad(getPassengers(account, given, area));
  const passengers = load.value ?? [];
  const [switches, setSwitches] = useSwitches(account, given);
  // `switchMore` drops a switch that goes back to what is saved, so a key left over means
  // something to save. Switching somebody there and back on a recorded trip clears "Not saved yet"
  // as well.
  const changed = Object.keys(switches).length > 0;
  // On a trip that nobody has recorded this is everybody, so the rows start as absent.
  const saved = absentIn(trip, passengers);
  // With passengers 1, 2 and 3, 2 saved as absent, and switches that put 2 on board and 3 absent,
  // this is ["3"] and the count reads "2 of 3 on board".
  const absent = withSwitches(saved, switches);
  useLeaveQuestion(changed, unsaved);

  const saving = useSaveOnBoard({ account, trip, area, passengers }, setSwitches, changeTrip);
  /** One step in the life of a trip, which a colleague may have taken meanwhile. */
  const step = <Input,>(
    status: 'started' | 'completed' | 'cancelled',
    ask: Action<Input, void>['ask'],
    problem: string,
  ): Action<Input, void> => ({
    // Compares the state just read with the one shown here. If a colleague has completed a trip
    // that still shows as started, this throws "The trip has been completed meanwhile." An empty
    // state has no word to put in, hence the second message.
    before: async () => {
      const now = stateOf(await readTrip(account, trip));
      if (now === stateOf(trip)) return;
      const news = now ? `The trip has been ${now} meanwhile.` : 'The trip has changed meanwhile.';
      // `isNews` is what `failed` below goes by to tell an outdated page from a step that went
      // wrong.
      throw new Problem('refused', { message: news, isNews: true });
    },
    ask,
    accept: isDone,
    // Gives an empty reply if the trip already has the wanted status, otherwise undefined. As that
    // reply has no message, `done` falls back on its own words.
    arrived: async () => (stateOf(await readTrip(account, trip)) === status ? {} : undefined),
    changes: [tripsAction],
    done: ({ message }) => {
      // Both fields are set because `stateOf` reads `currentStatus` when `status` is empty;
      // neither may keep the old state.
      changeTrip({ status, currentStatus: status });
      setDialog(undefined);
      // Who is on board no longer matters once the trip is cancelled. Switches left behind would
      // keep `changed` true, and with it the Save button and the question on leaving.
      if (status === 'cancelled') setSwitches({});
      show(toast(message || `Trip ${status} successfully`));
    },
    // On news the dialog closes and the lists reload, since the step was chosen from a state that
    // is past. After other failures the dialog stays open with what was typed, ready for another
    // try.
    failed: ({ isNews }) => {
      if (!isNews) return;
      void reload(tripsAction);
      setDialog(undefined);
    },
    words: {
      offline: noConnection.retryToast,
      failed: (message) => toast(message || problem, 'long'),
    },
  });
  const starting = useAction(
    step('started', (kilometre: string) => startTrip(account, trip, kilometre), 'Failed to start trip'),
  );
  const ending = useAction(
    step('completed', (how: TripEnd) => endTrip(account, trip, area, how), 'Failed to complete trip'),
  );
  const cancelling = useAction(
    step<void>('cancelled', () => cancelTrip(account, trip.uniqueId), 'Failed to cancel trip'),
  );
  /** Switches that aren't saved go first; without them the trip doesn't end. */
  const end = async (how: TripEnd) => {
    // The save is awaited, so the end is asked for only after it. If it fails, the dialog stays
    // open, because only the steps close it.
    if (changed && !(await saving.save(switches))) return;
    await ending.run(how);
  };

  /** While a save is on its way, what was saved before it says nothing. */
  const mark = (ids: string[], to: Switched) =>
    setSwitches((now) => switchMore(now, ids, to, saving.running || !isRecorded(trip) ? undefined : saved));
  // Name and id are searched as one text, so "ana cs" finds Ana with the id CS-3. An empty search
  // matches everybody. Only the rows narrow: the count, the scanner and the save go on using
  // `passengers`.
  const shown = passengers.filter(({ userName = '', ovUserId = '' }) =>
    `${userName} ${ovUserId}`.toLowerCase().includes(search.trim().toLowerCase()),
  );
  // A trip that is over locks the rows and hides scanning and the steps, but Save stays in the
  // footer while there are switches left.
  const over = isOver(trip);
  // Also true for a trip whose status is "ongoing", which `stateOf` reads as "started".
  const running = stateOf(trip) === 'started';
  // Days are compared as written, which gives the right order only with the year first, then month
  // and day. Today comes from `instituteNow`, not from the phone's own date. A trip of a later day
  // gets no End Trip button.
  const isToCome = dayOf(trip) > writeDay(instituteNow());
  const title = capitalised(trip.routeName ?? stopsOf(trip));
  // Goes by `absent`, so it includes switches that aren't saved; the header and the scanner show
  // the same text.
  const count = `${countOnBoard(passengers, absent)} of ${passengers.length} on board`;
  // DriverTrips can end a trip that was never started here, as it has no Start button. Attendance
  // offers Start until the trip runs, End only after that, and Cancel until it is over.
  return (
    <Screen
      ownScroll
      footer={
        (!over || changed) && (
          <>
            <Button
              full
              label="Save"
              loading={saving.running}
              disabled={load.value === undefined || passengers.length === 0}
              onPress={() => void saving.save(switches)}
            />
            {!over && (
              <View style={styles.actions}>
                {area === 'Attendance' && !running && (
                  <Button kind="tint" label="Start Trip" onPress={() => setDialog('start')} />
                )}
                {(running || area === 'DriverTrips') && !isToCome && (
                  <Button
                    kind="tint"
                    label="End Trip"
                    // What is switched can't be saved while nobody knows who rides along.
                    disabled={changed && load.value === undefined}
                    onPress={() => setDialog('end')}
                  />
                )}
                {area === 'Attendance' && (
                  <Button kind="plain" label="Cancel Trip" onPress={() => setDialog('cancel')} />
                )}
              </View>
            )}
          </>
        )
      }
    >
      <List
        rows={shown}
        keyOf={idOf}
        loading={load.loading}
        refresh={() => Promise.all([load.refresh(), refreshTrip()])}
        refreshing={load.refreshing}
        header={
          <View style={{ gap: space.small }}>
            <Card>
              <CardHead title={title} status={tripStatus(trip)} />
              <Text>{[trip.date, trip.startTime].filter(Boolean).join(' · ')}</Text>
              {load.value && (
                <Text kind="strong">
                  {isRecorded(trip) || changed ? count : 'Nobody has marked who is on board'}
                </Text>
              )}
              {changed && (
                <View style={styles.actions}>
                  <Text tone="amber">Not saved yet</Text>
                  <Button
                    kind="plain"
                    label="Undo"
                    disabled={saving.running}
                    onPress={() => setSwitches({})}
                  />
                </View>
              )}
            </Card>
            <SearchField pause={0} placeholder="Search passenger" value={search} onChange={setSearch} />
            <View style={styles.actions}>
              {!over && <Button kind="tint" icon="qrcode" label="Scan" onPress={() => setScanning(true)} />}
              {/* It counts for everybody, so it hides while only some are in view. */}
              {!search && passengers.length > 0 && !over && (
                <Switch
                  label="All on board"
                  value={countOnBoard(passengers, absent) === passengers.length}
                  onChange={(on) => mark(passengers.map(idOf), on ? 'with all' : 'absent')}
                />
              )}
            </View>
          </View>
        }
        renderRow={(passenger) => (
          <PassengerRow
            passenger={passenger}
            onBoard={!absent.includes(idOf(passenger))}
            savedOnBoard={isRecorded(trip) ? !saved.includes(idOf(passenger)) : undefined}
            disabled={over}
            onToggle={(on) => mark([idOf(passenger)], on ? 'on board' : 'absent')}
          />
        )}
        empty={
          load.failed ? (
            <ErrorState onRetry={load.refresh} />
          ) : (
            <EmptyState icon="users" text="No passenger found." />
          )
        }
      />
      <FullPage open={scanning} title="Scan" onClose={() => setScanning(false)}>
        <PassengerScan
          title={title}
          count={count}
          passengers={passengers}
          onFound={(ids) => mark(ids, 'on board')}
        />
      </FullPage>
      <StartDialog
        open={dialog === 'start'}
        running={starting.running}
        onClose={() => setDialog(undefined)}
        onStart={(kilometre) => void starting.run(kilometre)}
      />
      <EndDialog
        open={dialog === 'end'}
        trip={trip}
        message={
          changed
            ? 'Who is on board is saved first.'
            : isRecorded(trip)
              ? undefined
              : 'Nobody has marked who is on board.'
        }
        asksMore={area === 'Attendance'}
        running={ending.running || saving.running}
        onClose={() => setDialog(undefined)}
        onEnd={(how) => void end(how)}
      />
      <Dialog
        open={dialog === 'cancel'}
        title="Cancel this trip?"
        message="The passengers see that it doesn't run."
        onClose={() => setDialog(undefined)}
        action={{ label: 'Cancel Trip', loading: cancelling.running, onPress: () => void cancelling.run() }}
        cancel={{ label: 'Back', onPress: () => setDialog(undefined) }}
      />
    </Screen>
  );
}

interface RowProps {
  passenger: Passenger;
  /**
   * As it stands on this phone, with the switches that aren't saved yet.
   */
  onBoard: boolean;
  /** As it was last saved, perhaps by a colleague. */
  savedOnBoard?: boolean;
  disabled: boolean;
  onToggle: (on: boolean) => void;
}

/**
 * Before the first save there is no saved state to differ from: `savedOnBoard` comes as undefined,
 * takes the value of `onBoard`, and the "Saved as" note stays away.
 */
function PassengerRow({ passenger, onBoard, savedOnBoard = onBoard, disabled, onToggle }: RowProps) {
  const { userName = '', userRole, ovUserId } = passenger;
  return (
    <Card>
      <Switch
        label={`${userName} on board`}
        content={
          <>
            <Text kind="strong">{userName}</Text>
            <Text kind="note" tone="quiet">
              {[ovUserId, capitalised(userRole)].filter(Boolean).join(' | ')}
            </Text>
            {savedOnBoard !== onBoard && (
              <Text kind="note" tone="amber">{`Saved as ${savedOnBoard ? 'on board' : 'absent'}`}</Text>
            )}
          </>
        }
        value={onBoard}
        disabled={disabled}
        onChange={onToggle}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.small,
  },
});
