import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction } from '@/api';
import { personName, sameId, timeText, toast } from '@/basics';
import { Choice, CustomScanner, EmptyState, ScanResults, Screen, space, useScans } from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import type { EventScheduleSlot } from '../../records';
import { markPresent, readTicket, type Ticket } from './requests';

const invalid = { failed: true, title: 'Invalid Ticket!' };
const slotText = ({ redableDate, readableStartTime, readableEndTime }: EventScheduleSlot) => {
  const times = [readableStartTime, readableEndTime].filter(Boolean).join(' - ');
  return [redableDate, times && `(${times})`].filter(Boolean).join(' ');
};

/** At the door: marks who comes by the codes on their tickets. */
export default function MarkAttendance() {
  const { eventTitile, slots } = useParams<'MarkAttendance'>();
  const navigation = useNavigation();
  useLayoutEffect(
    () => navigation.setOptions({ title: eventTitile || undefined }),
    [navigation, eventTitile],
  );

  // A queue doesn't wait for the connection: the camera goes on, and each scan says when it couldn't be sent.
  useStaysInView();

  const [slot, setSlot] = useState<Id | undefined>(slots.length === 1 ? slots[0]?.uniqueId : undefined);
  return (
    <Screen ownScroll>
      <View style={styles.slot}>
        <Choice
          label="Select a Slot"
          placeholder="Select a Slot"
          options={slots.map((one) => ({ value: one.uniqueId, label: slotText(one) }))}
          value={slot}
          onChange={setSlot}
        />
      </View>
      {slot === undefined ? (
        <EmptyState icon="qrcode" text="Please select a slot to Mark Attendance" />
      ) : (
        <Door key={slot} slot={slot} />
      )}
    </Screen>
  );
}

interface Marking {
  code: string;
  ticket: Ticket;
}

const ticketName = ({ ticket }: Marking) => `Ticket ${ticket.customId}`;

/** For one slot: in the next one the same ticket counts anew. */
function Door({ slot }: { slot: Id }) {
  const { eventId, instituteId } = useParams<'MarkAttendance'>();
  const account = useAccount();
  const { scans, scanner, end } = useScans((code) => {
    const ticket = readTicket(code);
    if (ticket && sameId(ticket.eventId, eventId)) void mark.run({ code, ticket });
    else end(code, invalid);
  });
  /** What this phone knows of a ticket that is refused: it may only have been held up for too long. */
  const earlier = useRef(new Map<string, string>());

  const mark = useAction<Marking>({
    rowOf: ({ code }) => code,
    ask: ({ ticket }) => markPresent(account, instituteId, slot, ticket),
    done: ({ data, message }, marking) => {
      const name = personName(data?.userFirstName, data?.userLastName);
      if (!name) return refuse(marking, message);
      earlier.current.set(marking.code, `Marked on this phone at ${timeText(new Date())}.`);
      end(marking.code, {
        failed: false,
        title: name,
        lines: ['Attendance have been Marked Successfully!'],
      });
    },
    failed: ({ message }, marking, kind) => {
      if (kind === 'refused') return refuse(marking, message);
      const ticket = ticketName(marking);
      if (kind === 'offline')
        return end(marking.code, { failed: true, title: 'Please connect to Internet!', lines: [ticket] });
      earlier.current.set(marking.code, 'The scan before got no answer: it may have counted.');
      end(marking.code, {
        failed: true,
        title: 'No answer came',
        lines: [ticket, 'Scan it again: it may have been marked already.'],
      });
    },
    // What went wrong stands on the ticket's own card.
    words: { unknown: toast('') },
  });

  const refuse = (marking: Marking, message?: string) => {
    const key = marking.code;
    const lines = [ticketName(marking), earlier.current.get(key)];
    end(key, { failed: true, title: message || invalid.title, lines });
  };

  return (
    <View style={styles.scanner}>
      <CustomScanner isScanner isActive {...scanner} />
      <ScanResults scans={scans} />
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { padding: space.page },
  scanner: { flex: 1 },
});
