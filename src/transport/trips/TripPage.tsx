import { useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, changeRows, isDone, noConnection, type Reply, useAction, useLoad } from '@/api';
import { capitalised, readTime, show, toast, writeTime } from '@/basics';
import {
  AttendanceCodeScanner,
  Button,
  Card,
  Dialog,
  EmptyState,
  ErrorState,
  FullPage,
  List,
  ScanResults,
  Screen,
  SearchField,
  Status,
  Switch,
  space,
  Text,
  TextField,
  TimeField,
  useScans,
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
  isUnderWay,
  namedBy,
  type Switches,
  toSave,
  withSwitches,
} from './onBoard';
import {
  cancelTrip,
  endTrip,
  getPassengers,
  readTrip,
  saveAbsent,
  startTrip,
  type TripArea,
  type TripEnd,
  tripsAction,
} from './requests';
import { stopsOf } from './TripList';

const texts = {
  DriverTrips: {
    saved: 'Passenger attendance updated successfully.',
    failed: 'Failed to Update Attendance. Please try again later.',
  },
  Attendance: { saved: 'Attendance updated successfully', failed: 'Failed to update attendance' },
};

const wordsOr = (text: string) => ({
  offline: noConnection.retryToast,
  failed: (message?: string) => toast(message || text, 'long'),
});

const unsaved = {
  title: 'Leave without saving?',
  message: 'Who is on board has changed since it was last saved.',
  yes: 'Leave',
  no: 'Stay',
} as const;

/** At the door of a bus: who is on board, and the trip from its start to its end. */
export default function TripPage() {
  const { name, params } = useRoute();
  const { trips, tripDetails } = params as { trips?: Trip; tripDetails?: Trip };
  const given = (trips ?? tripDetails) as Trip;
  const area: TripArea = name === 'PassengerList' ? 'DriverTrips' : 'Attendance';
  const account = useAccount();
  // A bus goes on where there is no network.
  useStaysInView();

  const [trip, setTrip] = useState(given);
  const [search, setSearch] = useState('');
  const [scanning, setScanning] = useState(false);
  const [dialog, setDialog] = useState<'start' | 'end' | 'cancel'>();
  const load = useLoad(getPassengers(account, given, area));
  const passengers = load.value ?? [];
  const [switches, setSwitches] = useState<Switches>({});
  const changed = Object.keys(switches).length > 0;
  const absent = withSwitches(absentIn(trip, passengers), switches);
  useLeaveQuestion(changed, unsaved);

  /** The lists know it at once: opened again before they could be read anew, the trip shows what was saved. */
  const keep = (change: Partial<Trip>) => {
    setTrip((now) => ({ ...now, ...change }));
    changeRows<Trip>([tripsAction], ({ uniqueId }) => String(uniqueId) === String(trip.uniqueId), change);
  };
  const savedBefore = useRef<string[]>([]);
  const saving = useAction({
    // Driver and assistant both mark: the whole list is saved, so what the other one has saved goes along.
    before: async () => {
      const now = await readTrip(account, trip).catch(() => undefined);
      savedBefore.current = absentIn(now ?? trip, passengers);
    },
    ask: (made: Switches) => saveAbsent(account, trip, area, withSwitches(savedBefore.current, made)),
    accept: isDone,
    // The whole list each time.
    mayRepeat: true,
    changes: [tripsAction],
    done: ({ message }, made) => {
      keep({ absentPassengers: toSave(withSwitches(savedBefore.current, made)) });
      // What was switched while it was being saved isn't saved yet.
      setSwitches((now) => Object.fromEntries(Object.entries(now).filter(([id, away]) => away !== made[id])));
      show(toast((area === 'Attendance' && message) || texts[area].saved));
    },
    words: {
      offline: noConnection.retryToast,
      failed: (message) => toast((area === 'Attendance' && message) || texts[area].failed, 'long'),
    },
  });
  const changeTo = (status: string) => (reply: Reply) => {
    keep({ status, currentStatus: status });
    setDialog(undefined);
    show(toast(reply.message || `Trip ${status} successfully`));
  };
  const starting = useAction({
    ask: (kilometre: string) => startTrip(account, trip, kilometre),
    accept: isDone,
    mayRepeat: true,
    changes: [tripsAction],
    done: changeTo('started'),
    words: wordsOr('Failed to start trip'),
  });
  const ending = useAction({
    ask: (end: TripEnd) => endTrip(account, trip, area, end),
    accept: isDone,
    mayRepeat: true,
    changes: [tripsAction],
    done: changeTo('completed'),
    words: wordsOr('Failed to complete trip'),
  });
  const cancelling = useAction({
    ask: () => cancelTrip(account, trip.uniqueId),
    accept: acceptStatus,
    mayRepeat: true,
    changes: [tripsAction],
    done: (reply) => {
      setSwitches({});
      changeTo('cancelled')(reply);
    },
    words: wordsOr('Failed to cancel trip'),
  });
  /** Switches that aren't saved go first; without them the trip doesn't end. */
  const end = async (how: TripEnd) => {
    if (changed && !(await saving.run(switches))) return;
    await ending.run(how);
  };

  const mark = (ids: string[], away: boolean) =>
    setSwitches((now) => ({ ...now, ...Object.fromEntries(ids.map((id) => [id, away])) }));
  const shown = passengers.filter(({ userName = '', ovUserId = '' }) =>
    `${userName} ${ovUserId}`.toLowerCase().includes(search.trim().toLowerCase()),
  );
  const over = isOver(trip);
  const running = isUnderWay(trip);
  return (
    <Screen
      ownScroll
      footer={
        !over && (
          <>
            <Button
              full
              label="Save"
              loading={saving.running}
              disabled={load.value === undefined || passengers.length === 0}
              onPress={() => void saving.run(switches)}
            />
            <View style={styles.actions}>
              {area === 'Attendance' && !running && (
                <Button kind="tint" label="Start Trip" onPress={() => setDialog('start')} />
              )}
              {(running || area === 'DriverTrips') && (
                <Button kind="tint" label="End Trip" onPress={() => setDialog('end')} />
              )}
              {area === 'Attendance' && (
                <Button kind="plain" label="Cancel Trip" onPress={() => setDialog('cancel')} />
              )}
            </View>
          </>
        )
      }
    >
      <List
        rows={shown}
        keyOf={idOf}
        loading={load.loading}
        refresh={load.refresh}
        refreshing={load.refreshing}
        header={
          <View style={{ gap: space.small }}>
            <Card>
              <View style={styles.head}>
                <Text kind="heading" style={{ flex: 1 }}>
                  {capitalised(trip.routeName ?? stopsOf(trip))}
                </Text>
                <Status {...tripStatus(trip)} />
              </View>
              {load.value && (
                <Text kind="strong">{`${countOnBoard(passengers, absent)} of ${passengers.length} on board`}</Text>
              )}
              {changed && <Text tone="amber">Not saved yet</Text>}
            </Card>
            <SearchField pause={0} placeholder="Search passenger" value={search} onChange={setSearch} />
            <View style={styles.actions}>
              {!over && <Button kind="tint" icon="qrcode" label="Scan" onPress={() => setScanning(true)} />}
              {/* It counts for everybody, so it hides while only some are in view. */}
              {!search && passengers.length > 0 && !over && (
                <Switch
                  label="All on board"
                  value={countOnBoard(passengers, absent) === passengers.length}
                  onChange={(on) => mark(passengers.map(idOf), !on)}
                />
              )}
            </View>
          </View>
        }
        renderRow={(passenger) => (
          <PassengerRow
            passenger={passenger}
            onBoard={!absent.includes(idOf(passenger))}
            disabled={over}
            onToggle={(on) => mark([idOf(passenger)], !on)}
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
        <Scanning passengers={passengers} onFound={(ids) => mark(ids, false)} />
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
  onBoard: boolean;
  disabled: boolean;
  onToggle: (on: boolean) => void;
}

function PassengerRow({ passenger, onBoard, disabled, onToggle }: RowProps) {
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
          </>
        }
        value={onBoard}
        disabled={disabled}
        onChange={onToggle}
      />
    </Card>
  );
}

/** Card after card: whom each names is on board. */
function Scanning({ passengers, onFound }: { passengers: Passenger[]; onFound: (ids: string[]) => void }) {
  const { scans, rounds, begin, end } = useScans();
  const read = (code: string) => {
    if (!begin(code)) return;
    const found = namedBy(passengers, code);
    if (found.length > 0) onFound(found.map(idOf));
    end(
      code,
      found.length > 0
        ? {
            failed: false,
            title: found.map(({ userName }) => userName).join(' and '),
            lines: [found[0]?.userRole, `QR ID - ${code}`],
          }
        : { failed: true, title: passengers.length > 0 ? 'Invalid QR Code' : 'No Passengers' },
    );
  };
  return (
    <View style={{ flex: 1 }}>
      <AttendanceCodeScanner isScanner isActive reset={rounds} onRead={read} />
      <ScanResults scans={scans} />
    </View>
  );
}

interface StartProps {
  open: boolean;
  running: boolean;
  onClose: () => void;
  onStart: (kilometre: string) => void;
}

function StartDialog({ open, running, onClose, onStart }: StartProps) {
  const [kilometre, setKilometre] = useState('');
  return (
    <Dialog
      open={open}
      title="Start Trip"
      onClose={running ? undefined : onClose}
      action={{ label: 'Start', loading: running, onPress: () => onStart(kilometre) }}
      cancel={{ label: 'Cancel', disabled: running, onPress: onClose }}
    >
      <TextField
        label="Start Kilometre"
        keyboardType="numeric"
        disabled={running}
        value={kilometre}
        onChange={setKilometre}
      />
    </Dialog>
  );
}

interface EndProps {
  open: boolean;
  trip: Trip;
  /** The time and the kilometres, which only one of the two areas sends. */
  asksMore: boolean;
  running: boolean;
  onClose: () => void;
  onEnd: (end: TripEnd) => void;
}

const isBefore = (time: string, start = '') => {
  const [one, other] = [readTime(time), readTime(start)];
  return !!one && !!other && one.hours * 60 + one.minutes < other.hours * 60 + other.minutes;
};

function EndDialog({ open, trip, asksMore, running, onClose, onEnd }: EndProps) {
  const now = new Date();
  const [time, setTime] = useState<string>();
  const [kilometre, setKilometre] = useState('');
  const [error, setError] = useState<string>();
  const chosen = time ?? writeTime(now.getHours(), now.getMinutes());
  const send = () => {
    if (asksMore && isBefore(chosen, trip.startTime))
      return setError('End time must be later than the start time');
    onEnd({ time: chosen, kilometre });
  };
  return (
    <Dialog
      open={open}
      title="End Trip"
      message="Who is on board is saved first."
      onClose={running ? undefined : onClose}
      action={{ label: 'End', loading: running, onPress: send }}
      cancel={{ label: 'Cancel', disabled: running, onPress: onClose }}
    >
      {asksMore && (
        <>
          <TimeField
            label="End Time"
            required
            value={chosen}
            error={error}
            onChange={(picked) => {
              setTime(picked);
              setError(undefined);
            }}
          />
          <TextField
            label="End Kilometre"
            keyboardType="numeric"
            disabled={running}
            value={kilometre}
            onChange={setKilometre}
          />
        </>
      )}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.small,
  },
  passenger: { flexDirection: 'row', alignItems: 'center', paddingVertical: space.small },
});
