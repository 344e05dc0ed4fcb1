import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction } from '@/api';
import { personName, toast } from '@/basics';
import {
  Card,
  Choice,
  CustomScanner,
  colors,
  EmptyState,
  Icon,
  Screen,
  Spinner,
  space,
  Text,
} from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import type { EventScheduleSlot } from '../../records';
import { markPresent, readTicket, type Ticket } from './requests';

/** Who was marked, or why nobody was. */
type Result = { name: string } | { problem: string; note?: string };

const invalid = { problem: 'Invalid Ticket!' };
/** So long a result shows; then the same ticket can be read again. */
const resultTime = 4000;

const slotText = ({ redableDate, readableStartTime, readableEndTime }: EventScheduleSlot) =>
  `${redableDate ?? ''} (${readableStartTime ?? ''} - ${readableEndTime ?? ''})`;

/** At the door: marks who comes by the codes on their tickets. */
export default function MarkAttendance() {
  const { eventId, instituteId, eventTitile, slots } = useParams<'MarkAttendance'>();
  const account = useAccount();
  const navigation = useNavigation();
  useLayoutEffect(
    () => navigation.setOptions({ title: eventTitile || undefined }),
    [navigation, eventTitile],
  );

  // A queue doesn't wait for the connection: the camera goes on, and each scan says when it couldn't be sent.
  useStaysInView();

  const [slot, setSlot] = useState<Id | undefined>(slots.length === 1 ? slots[0]?.uniqueId : undefined);
  const { scans, rounds, begin, end, startAnew } = useScans();
  /** What may have been marked already by a scan that got no answer. */
  const unsure = useRef(new Set<string>());

  const mark = useAction<Marking>({
    rowOf: keyOf,
    ask: ({ ticket, slot }) => markPresent(account, instituteId, slot, ticket),
    done: ({ data, message }, marking) => {
      const name = personName(data?.userFirstName, data?.userLastName);
      end(keyOf(marking), name ? { name } : { problem: message || invalid.problem });
    },
    failed: ({ message }, marking, kind) => {
      const key = keyOf(marking);
      if (kind === 'unanswered') unsure.current.add(key);
      const note = unsure.current.has(key)
        ? 'The scan before got no answer: it may have counted.'
        : undefined;
      end(key, kind === 'refused' ? { problem: message || invalid.problem, note } : undefined);
    },
    words: {
      offline: toast('Please connect to Internet!'),
      unknown: toast('No answer came. Scan the ticket again: it may have been marked already.', 5000),
    },
  });

  const onScanComplete = (code: string) => {
    const ticket = readTicket(code);
    if (ticket?.eventId !== String(eventId) || slot === undefined) {
      begin(code);
      end(code, invalid);
    } else if (begin(keyOf({ ticket, slot }))) void mark.run({ ticket, slot });
  };

  return (
    <Screen ownScroll>
      <View style={styles.slot}>
        <Choice
          label="Select a Slot"
          placeholder="Select a Slot"
          options={slots.map((one) => ({ value: one.uniqueId, label: slotText(one) }))}
          value={slot}
          onChange={(id) => {
            setSlot(id);
            startAnew();
          }}
        />
      </View>
      {slot === undefined ? (
        <EmptyState icon="qrcode" text="Please select a slot to Mark Attendance" />
      ) : (
        <View style={styles.scanner}>
          <CustomScanner isScanner isActive onRead={onScanComplete} reset={rounds} />
          <View style={styles.results} aria-live="assertive">
            {scans.map(({ key, result }) => (
              <ScanCard key={key} result={result} />
            ))}
          </View>
        </View>
      )}
    </Screen>
  );
}

interface Marking {
  ticket: Ticket;
  slot: Id;
}

const keyOf = ({ ticket, slot }: Marking) => `${slot}/${ticket.participantId}`;

interface Scan {
  key: string;
  /** Nothing while its answer is awaited. */
  result?: Result;
}

/**
 * The last scan and those before it that still wait for their answers, in the order of the queue; and how often the
 * scanner has been told to read the same code again.
 */
function useScans() {
  const [scans, setScans] = useState<Scan[]>([]);
  const [rounds, setRounds] = useState(1);
  const waiting = useRef(new Set<string>());
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const startAnew = () => setRounds((count) => count + 1);
  const pending = (all: Scan[]) => all.filter(({ result }) => !result);
  /** False for what is being asked already. */
  const begin = (key: string) => {
    if (waiting.current.has(key)) return false;
    waiting.current.add(key);
    setScans((all) => [...pending(all), { key }]);
    return true;
  };
  const end = (key: string, result?: Result) => {
    waiting.current.delete(key);
    setScans((all) => all.flatMap((scan) => (scan.key !== key ? scan : result ? { key, result } : [])));
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      setScans(pending);
      startAnew();
    }, resultTime);
  };
  return { scans, rounds, begin, end, startAnew };
}

function ScanCard({ result }: Pick<Scan, 'result'>) {
  const name = result && 'name' in result ? result.name : undefined;
  const { problem, note } = result && 'problem' in result ? result : {};
  return (
    <Card>
      <View style={styles.line}>
        {result ? (
          <Icon
            name={name ? 'check-circle' : 'times-circle'}
            size={40}
            color={name ? colors.green : colors.red}
          />
        ) : (
          <Spinner large />
        )}
        <View style={{ flex: 1 }}>
          <Text kind="title" tone={problem ? 'red' : 'plain'}>
            {name ?? problem ?? 'Checking the ticket ...'}
          </Text>
          {!!name && <Text>Attendance have been Marked Successfully!</Text>}
          {!!note && <Text>{note}</Text>}
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  slot: { padding: space.page },
  scanner: { flex: 1 },
  results: {
    position: 'absolute',
    left: space.page,
    right: space.page,
    bottom: space.page,
    gap: space.small,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.page },
});
