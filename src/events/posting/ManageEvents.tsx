/*
 * Lists the posted events and gives each row a menu that depends on who posted it. Deleting passes
 * through two pieces of state: the menu item sets the chosen event, which opens the dialog asking
 * for a typed word, and that dialog runs the action. Once it is done, the chosen event is cleared
 * and a message is set, which opens the result.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { findRow, isDone, useAction, usePagedList } from '@/api';
import { formatDate, personName, sameId } from '@/basics';
import {
  Card,
  DeleteByWord,
  EmptyState,
  List,
  Menu,
  type MenuItem,
  ResultDialog,
  Screen,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { deleteEvent, type EventRow, getPostedEvents, postedEvents, reasons, timeToRead } from './requests';

/** All events of the institute; one's own can be changed, deleted and given their attendees. */
export default function ManageEvents() {
  const account = useAccount();
  const events = usePagedList(getPostedEvents(account));
  // Both the event to be deleted and the switch of the confirming dialog: undefined means closed.
  const [chosen, setChosen] = useState<EventRow>();
  const [deleted, setDeleted] = useState<string>();
  // Whether a deletion has arrived is told from the list itself: the event is searched for by the
  // list's own key. A row that is still found gives undefined, a missing one gives a message in
  // the shape that done reads.
  const deleting = useAction({
    rowOf: ({ eventId }: EventRow) => String(eventId),
    ask: (event) => deleteEvent(account, event),
    arrived: async (event) => {
      const list = getPostedEvents(account);
      const left = await findRow(list, (row) => list.keyOf(row) === list.keyOf(event));
      return left ? undefined : { message: 'The event has been deleted.' };
    },
    accept: isDone,
    changes: [postedEvents],
    // The row is taken out of the loaded pages first, so the list is already right when the dialog
    // closes. A missing message becomes an empty string, because undefined would keep the result
    // dialog shut.
    done: ({ message }, event) => {
      events.remove(event);
      setChosen(undefined);
      setDeleted(message ?? '');
    },
    words: reasons,
  });

  const menuOf = (event: EventRow): MenuItem[] => {
    // The account's year steps in only when the event has no year of its own, that is when aca_yr
    // is undefined.
    const { eventId, Title: title, streamId, aca_yr: yearId = account.yearId } = event;
    const view: MenuItem = {
      label: 'View',
      icon: 'eye',
      onPress: () => void go('FacultyEventDetails', { eventId }),
    };
    // Everything beyond viewing is kept for the person who posted the event; others get a menu of
    // one item.
    if (!sameId(event.postedById, account.userId)) return [view];
    // The edit form and the attendee list share these params; the latter also shows the title as
    // its heading.
    const posted = { eventId, title, streamId, yearId };
    return [
      view,
      { label: 'Edit', icon: 'edit', onPress: () => void go('EventsEditFormScreen', posted) },
      { label: 'Attendees', icon: 'users', onPress: () => void go('EventAttendeesList', posted) },
      { label: 'Delete', icon: 'trash-alt', danger: true, onPress: () => setChosen(event) },
    ];
  };

  return (
    <Screen ownScroll>
      <List
        {...events}
        renderRow={(event) => <EventLine {...event} menu={menuOf(event)} />}
        empty={<EmptyState icon="calendar-times" text="Events have not been created yet." />}
      />
      <DeleteByWord
        open={chosen !== undefined}
        what={chosen?.Title}
        question="Are you sure you want to delete this event?"
        explanation="If you want to delete this event please type YES in block/capital letters in below input text for confirmation"
        word="YES"
        wrongWord="Please type 'YES' to delete the Event."
        running={deleting.running}
        onDelete={() => chosen && void deleting.run(chosen)}
        onClose={() => setChosen(undefined)}
      />
      <ResultDialog
        open={deleted !== undefined}
        text={deleted}
        closeAfter={timeToRead(deleted)}
        onClose={() => setDeleted(undefined)}
      />
    </Screen>
  );
}

function EventLine({ menu, ...event }: EventRow & { menu: MenuItem[] }) {
  const { Title = '', StartDate, TypeOfEvent, postedByName, Categories } = event;
  return (
    <Card style={styles.line}>
      <View style={styles.date}>
        <Text kind="title">{formatDate(StartDate, 'D')}</Text>
        <Text kind="note" tone="quiet">
          {formatDate(StartDate, 'MMM, YY')}
        </Text>
      </View>
      <View style={styles.words}>
        <Text kind="heading">{Title}</Text>
        {!!TypeOfEvent && <Text tone="blue">{TypeOfEvent}</Text>}
        {!!postedByName && <Text tone="quiet">{`Posted by ${personName(postedByName)}`}</Text>}
        {!!Categories && <Text>{Categories}</Text>}
      </View>
      <View style={styles.menu}>
        <Menu items={menu} label={Title} />
      </View>
    </Card>
  );
}

/**
 * The fixed width of the date keeps the titles of all rows in line, whether the day has one digit
 * or two.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: space.medium, paddingRight: 0 },
  date: { width: 60, alignItems: 'center' },
  words: { flex: 1, gap: space.tiny },
  menu: { marginTop: -space.medium },
});
