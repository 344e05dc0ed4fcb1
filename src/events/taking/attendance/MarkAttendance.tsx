import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction } from '@/api';
import { personName, toast } from '@/basics';
import { Card, Choice, CustomScanner, colors, EmptyState, Icon, Screen, space, Text } from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import type { EventScheduleSlot } from '../../records';
import { markPresent, readTicket, type Ticket } from './requests';

/** Who was marked, or why nobody was. */
type Result = { name: string } | { problem: string };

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
  const { result, rounds, end, startAnew } = useResult();

  const mark = useAction<Ticket>({
    rowOf: ({ participantId }) => participantId,
    ask: (ticket) => markPresent(account, instituteId, slot ?? '', ticket),
    done: ({ data, message }) => {
      const name = personName(data?.userFirstName, data?.userLastName);
      end(name ? { name } : { problem: message || invalid.problem });
    },
    failed: ({ message }, _ticket, kind) =>
      end(kind === 'refused' ? { problem: message || invalid.problem } : undefined),
    words: {
      offline: toast('Please connect to Internet!'),
      unknown: toast('No answer came. Scan the ticket again: it may have been marked already.', 5000),
    },
  });

  const onScanComplete = (code: string) => {
    const ticket = readTicket(code);
    if (ticket?.eventId === String(eventId)) void mark.run(ticket);
    else end(invalid);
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
          {result && <ResultCard result={result} />}
        </View>
      )}
    </Screen>
  );
}

/** The last result, and how often the scanner has been told to read the same code again. */
function useResult() {
  const [result, setResult] = useState<Result>();
  const [rounds, setRounds] = useState(1);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const startAnew = () => setRounds((count) => count + 1);
  const end = (next?: Result) => {
    clearTimeout(timer.current);
    setResult(next);
    timer.current = setTimeout(() => {
      setResult(undefined);
      startAnew();
    }, resultTime);
  };
  return { result, rounds, end, startAnew };
}

function ResultCard({ result }: { result: Result }) {
  const marked = 'name' in result;
  return (
    <View style={styles.result} aria-live="assertive">
      <Card>
        <View style={styles.line}>
          <Icon
            name={marked ? 'check-circle' : 'times-circle'}
            size={40}
            color={marked ? colors.green : colors.red}
          />
          <View style={{ flex: 1 }}>
            <Text kind="title" tone={marked ? 'plain' : 'red'}>
              {marked ? result.name : result.problem}
            </Text>
            {marked && <Text>Attendance have been Marked Successfully!</Text>}
          </View>
        </View>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { padding: space.page },
  scanner: { flex: 1 },
  result: { position: 'absolute', left: space.page, right: space.page, bottom: space.page },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.page },
});
