/*
 * Lists the groups invited to one event and lets each be viewed, changed or deleted, and new ones
 * be added. Viewing sets the shown group, which loads its members into MemberPage; saving there
 * runs the updating action. Deleting goes through a typed confirmation and its own action. Both
 * end in the same result dialog, while adding leaves for one of the inviting screens with the
 * event's params.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { capitalised, type Edited, mergedList } from '@/basics';
import {
  Button,
  Card,
  colors,
  DeleteByWord,
  EmptyState,
  Icon,
  List,
  Menu,
  type MenuItem,
  MenuSheet,
  PageTitle,
  ResultDialog,
  Screen,
  Status,
  space,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { reasonOr, timeToRead } from '../requests';
import { MemberPage } from './MemberPage';
import {
  type AttendeeGroup,
  attendeeGroups,
  deleteGroup,
  getAttendeeGroups,
  getInvited,
  updateInvited,
} from './requests';
import { type InvitingScreen, screens, words } from './roles';

/**
 * One change to a group's members, expressed as who is left out and not as who is invited.
 */
interface Leaving {
  group: AttendeeGroup;
  /**
   * Here from is the list as it was when the page was opened and to is the list as saved.
   * MemberPage hands them over in the opposite order, the new one first.
   */
  leftOut: Edited<Id[]>;
}

/** Who is invited to an event, group by group. */
export default function AttendeeGroups() {
  const account = useAccount();
  const event = useParams<'EventAttendeesList'>();
  const groups = useLoad(getAttendeeGroups(account, event));
  // The group whose members are open. Clearing it leaves MemberPage without anything to load,
  // which is what closes it.
  const [shown, setShown] = useState<AttendeeGroup>();
  const [toDelete, setToDelete] = useState<AttendeeGroup>();
  const [adding, setAdding] = useState(false);
  const [result, setResult] = useState<string>();

  const updating = useAction({
    // Reads the group again before sending and applies only this user's change to what is there
    // now. With from 4118 and 4121, to 4118, and 4118, 4121 and 4125 found now, the result is 4118
    // and 4125: one person is invited again, and a colleague's later omission survives. Sending
    // the saved list as it stands would undo that omission.
    latest: async ({ group, leftOut: { from, to } }: Leaving) => {
      const { leftOut: now } = await readNow(getInvited(event, group));
      return { group, leftOut: { from, to: mergedList(now, { from, to }) } };
    },
    // What goes out is the complete merged list, not a difference, so a repeat names the same
    // people again.
    ask: ({ group, leftOut: { to } }) => updateInvited(event, group, to),
    mayRepeat: true,
    accept: isDone,
    changes: [attendeeGroups],
    // Runs only after an accepted update, so a failed one leaves the page open with its ticks in
    // place.
    done: () => {
      setShown(undefined);
      setResult('Attendee updates successfully');
    },
    words: reasonOr('Attendee could not be updates'),
  });
  // A deletion counts as arrived when a fresh read of the groups no longer holds this attendeeId.
  // The empty object returned then has no message, so done falls back to its own text.
  const deleting = useAction({
    rowOf: ({ attendeeId }: AttendeeGroup) => attendeeId,
    ask: (group) => deleteGroup(event, group),
    arrived: async ({ attendeeId }) =>
      (await readNow(getAttendeeGroups(account, event))).some((group) => group.attendeeId === attendeeId)
        ? undefined
        : {},
    accept: isDone,
    changes: [attendeeGroups],
    // An empty message is replaced as well as a missing one, so the result dialog has words to
    // show.
    done: ({ message }) => {
      setToDelete(undefined);
      setResult(message || 'Attendee group deleted successfully');
    },
    words: reasonOr('Could not delete attendee group'),
  });

  // Takes undefined too, because the page title is worked out on each render, even while no group
  // is shown.
  const roleOf = (group?: AttendeeGroup) => capitalised(group?.attendeerole);
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Attendees" onPress={() => setAdding(true)} />}
    >
      <List
        rows={groups.value ?? []}
        keyOf={({ attendeeId }) => attendeeId}
        loading={groups.loading}
        failed={groups.failed}
        retry={() => void groups.refresh()}
        refresh={() => void groups.refresh()}
        refreshing={groups.refreshing}
        renderRow={(group) => (
          <GroupCard
            {...group}
            menu={[
              { label: 'View', icon: 'eye', onPress: () => setShown(group) },
              { label: 'Delete', icon: 'trash-alt', danger: true, onPress: () => setToDelete(group) },
            ]}
          />
        )}
        header={<PageTitle text={event.title} />}
        empty={
          <EmptyState
            icon="users"
            text="Event attendees have not been added yet, click on '+' icon to add attendees."
          />
        }
      />
      <MenuSheet
        open={adding}
        label="Add Attendees"
        onClose={() => setAdding(false)}
        items={Object.entries(screens).map(([screen, role]) => ({
          label: words[role].action,
          icon: words[role].icon,
          // Object.entries widens the keys to string, hence the cast. The event's params are
          // passed on whole, as the inviting screen needs the same ids and title.
          onPress: () => void go(screen as InvitingScreen, event),
        }))}
      />
      <MemberPage
        members={shown && getInvited(event, shown)}
        title={`Edit ${roleOf(shown)} Members`}
        emptyText="List is not available."
        action="Update Attendee"
        running={updating.running}
        onSave={(to, from) => shown && void updating.run({ group: shown, leftOut: { from, to } })}
        onClose={() => setShown(undefined)}
      />
      <DeleteByWord
        open={toDelete !== undefined}
        what={toDelete && nameOf(toDelete)}
        question="Are you sure you want to delete this attendee group?"
        explanation="If you want to delete event group from list please type DELETE in block/capital letters in below input text for confirmation."
        word="DELETE"
        wrongWord="Please type 'DELETE' to delete the Event."
        running={deleting.running}
        onDelete={() => toDelete && void deleting.run(toDelete)}
        onClose={() => setToDelete(undefined)}
      />
      <ResultDialog
        open={result !== undefined}
        text={result}
        closeAfter={timeToRead(result)}
        onClose={() => setResult(undefined)}
      />
    </Screen>
  );
}

/**
 * Gives "Computer Engineering, Semester 5" for a semester and just the stream for a group without
 * a groupTitle, with no stray comma. It labels the menu and names the group in the deletion
 * dialog.
 */
const nameOf = ({ streamTitle, groupTitle }: AttendeeGroup) =>
  [streamTitle, groupTitle].filter(Boolean).join(', ');

function GroupCard({ menu, ...group }: AttendeeGroup & { menu: MenuItem[] }) {
  const { attendeerole, streamTitle = '', groupTitle, attendeeCount = 0 } = group;
  return (
    <Card style={styles.card}>
      <View style={styles.words}>
        <Status word={capitalised(attendeerole)} tone="blue" />
        <Text kind="heading">{streamTitle}</Text>
        {!!groupTitle && <Text>{capitalised(groupTitle)}</Text>}
        <View style={styles.count}>
          <Icon name="users" size={14} color={colors.quiet} label="Invited" />
          <Text tone="quiet">{attendeeCount}</Text>
        </View>
      </View>
      <View style={styles.menu}>
        <Menu items={menu} label={nameOf(group)} />
      </View>
    </Card>
  );
}

/**
 * The menu is pulled up by one medium space and the card has no right padding, so the button sits
 * near the corner.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', paddingRight: 0 },
  words: { flex: 1, gap: space.tiny },
  count: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  menu: { marginTop: -space.medium },
});
