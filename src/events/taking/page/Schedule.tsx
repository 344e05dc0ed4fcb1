/*
 * Lists the programme of an event on one card. Slots are first flattened into pairs of a slot and
 * a guest, and each pair is drawn as the guest, if there is one, above the details of the slot.
 * Entries after the first get a line and some space above them.
 */
import { StyleSheet, View } from 'react-native';
import { fileAddress, personName, plainText } from '@/basics';
import { Avatar, Button, Card, colors, openLink, Section, space, Text } from '@/components';
import type { EventGuest, EventScheduleSlot } from '../../records';
import { Line } from '../EventCard';

/**
 * The id array gives the order, the object gives the records. An id without a record yields an
 * empty list, which flatMap removes, so no undefined guest gets through.
 */
const guestsOf = ({ event_guest_id_array, event_guest_object }: EventScheduleSlot) =>
  Object.values(event_guest_id_array ?? {}).flatMap((id) => event_guest_object?.[String(id)] ?? []);

/** The programme: an entry for each guest, or one for who has none. */
export function Schedule({ slots }: { slots: EventScheduleSlot[] }) {
  // A slot with two guests gives two entries that repeat its times and place.
  const entries = slots.flatMap((slot) => {
    // The list holding one undefined keeps a slot without guests: mapping an empty list would drop
    // the slot from the programme.
    const guests: (EventGuest | undefined)[] = guestsOf(slot);
    return (guests.length ? guests : [undefined]).map((guest) => ({ slot, guest }));
  });
  // The position is the key because several entries can share one slot. The list keeps no state of
  // its own that could end up at the wrong entry.
  return (
    <Section title="Schedule">
      <Card>
        {entries.map(({ slot, guest }, at) => (
          <View key={at} style={[styles.entry, at > 0 && styles.next]}>
            {guest && <Guest {...guest} />}
            <Slot {...slot} />
          </View>
        ))}
      </Card>
    </Section>
  );
}

function Guest({ first_name, last_name, profile_pic, filePath }: EventGuest) {
  const name = personName(first_name, last_name);
  return (
    <View style={styles.guest}>
      <Avatar name={name} source={fileAddress(filePath, profile_pic)} />
      <Text kind="strong" style={{ flexShrink: 1 }}>
        {name}
      </Text>
    </View>
  );
}

function Slot(slot: EventScheduleSlot) {
  // Empty times are removed before joining, so a slot with a start but no end shows just the
  // start, without a dash.
  const times = [slot.readableStartTime, slot.readableEndTime].filter(Boolean).join('-');
  // The ID and the password are shown only beside a link; without one they are left out even if
  // they are filled.
  const { event_link: link, link_id, link_password } = slot;
  return (
    <>
      <Line icon="calendar-alt" text={slot.redableDate} />
      <Line icon="clock" text={times} />
      <Line icon="map-marker-alt" text={plainText(slot.venue ?? '')} />
      <Line icon="book" text={plainText(slot.subject ?? '')} />
      {!!link && (
        <>
          <Button kind="tint" icon="video" label="Link" onPress={() => void openLink(link)} />
          {!!link_id && <Text tone="quiet" selectable>{`ID: ${link_id}`}</Text>}
          {!!link_password && <Text tone="quiet" selectable>{`Password: ${link_password}`}</Text>}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  entry: { gap: space.small },
  next: { marginTop: space.small, paddingTop: space.page, borderTopWidth: 1, borderColor: colors.line },
  guest: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
