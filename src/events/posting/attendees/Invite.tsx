/*
 * Lets the user tick places, leave out single members of each, and send it all as one invitation.
 * The route's name fixes the role, which decides between a tree of departments with semesters and
 * a flat list of departments. Ticks and omissions live in one form, keyed by place; MemberPage
 * edits the omissions of one place at a time. Nothing is sent until the footer button joins the
 * two into an invitation.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Button,
  EmptyState,
  Loaded,
  PageTitle,
  ProgressDialog,
  ResultDialog,
  Screen,
  type TickNode,
  TickTree,
} from '@/components';
import { goBack, useForm, useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { reasonOr, timeToRead } from '../requests';
import { MemberPage } from './MemberPage';
import {
  attendeeGroups,
  type Department,
  findInvited,
  getAttendeeGroups,
  getDepartments,
  getMembers,
  type Invitation,
  invite,
  isInvited,
  type Place,
} from './requests';
import { type InvitingScreen, screens, words } from './roles';

/**
 * Identifies a place across departments: "51/503" for a semester, "51/" for a whole department,
 * which has no groupId.
 */
const keyOf = ({ streamId, groupId }: Place) => `${streamId}/${groupId ?? ''}`;

/**
 * Each semester takes its department's streamId along, since a place is identified by both ids.
 */
const placesOf = ({ streamId, semesters }: Department): Place[] =>
  semesters.map(({ groupId, name }) => ({ streamId, groupId, name }));

interface Choice {
  chosen: Place[];
  /** Stays with a place that is taken back, in case it is chosen again. */
  leftOut: Record<string, Id[]>;
}

const noChoice: Choice = { chosen: [], leftOut: {} };

/** Invites learners or parents by semester and staff by department, all of them or without some. */
export default function Invite() {
  const account = useAccount();
  const event = useParams<InvitingScreen>();
  // One component serves several routes, so opening it under a name that is not in screens would
  // leave it without a role.
  const role = screens[useRoute().name as InvitingScreen];
  const bySemester = role === 'student' || role === 'parent';
  const departments = useLoad(getDepartments(account, event));
  // Serves only the "already invited" notes; until it has loaded, the empty list stands in and no
  // notes appear.
  const groups = useLoad({ ...getAttendeeGroups(account, event), words: undefined });
  const form = useForm({ start: noChoice });
  const { chosen, leftOut } = form.values;
  // The place whose members are open. Its omissions go to MemberPage as an empty list when there
  // are none, because undefined would make that page take those the portal holds.
  const [whose, setWhose] = useState<Place>();
  const [done, setDone] = useState<string>();

  const inviting = useAction({
    ask: (invitation: Invitation) => invite(account, event, role, invitation),
    // The groups are read before sending so that findInvited can compare later. If this read
    // fails, no invitation goes out.
    before: () => readNow(getAttendeeGroups(account, event)),
    arrived: (invitation, before) => findInvited(account, event, role, invitation, before),
    accept: isDone,
    changes: [attendeeGroups],
    earlierText:
      'Those whom you had chosen at first are invited. What you have chosen since is not sent yet.',
    // Unticks just what was sent and keeps later ticks: with 51/503 sent and 51/503 and 51/504
    // chosen, 51/504 remains.
    earlier: (_, sent) => {
      const there = sent.map(keyOf);
      form.change(({ chosen }) => ({ chosen: chosen.filter((place) => !there.includes(keyOf(place))) }));
    },
    // Setting the text also disables the send button, so the same choice cannot go out again while
    // the result is shown; closing the result leaves the screen.
    done: () => {
      form.saved();
      setDone('Attendee added successfully.');
    },
    words: reasonOr('Attendee could not be added.'),
  });
  // Starts from the chosen places, so omissions remembered for an unticked place are not sent.
  const chosenNow = (): Invitation =>
    chosen.map((place) => ({ ...place, leftOut: leftOut[keyOf(place)] ?? [] }));
  const send = () => {
    if (chosen.length === 0) return show(toast(words[role].nothingChosen, 'long'));
    void inviting.run(chosenNow());
  };

  const isChosen = (place: Place) => chosen.some((other) => keyOf(other) === keyOf(place));
  const without = (places: Place[]) => {
    const gone = places.map(keyOf);
    return chosen.filter((place) => !gone.includes(keyOf(place)));
  };
  // Unticks the places if all are chosen, otherwise chooses them all. Those already chosen are
  // taken out before the whole set is added, so none appears twice: with A chosen, ticking A and B
  // gives A and B. Choices elsewhere stay.
  const tickAll = (places: Place[]) =>
    form.change({ chosen: places.every(isChosen) ? without(places) : [...without(places), ...places] });

  const isThere = (place: Place) => isInvited(groups.value ?? [], role, place);
  // The omissions are noted only while the place is ticked, as in "Already invited, 2 left out";
  // the button that opens its members follows the same rule.
  const nodeOf = (place: Place): TickNode => {
    const out = leftOut[keyOf(place)]?.length ?? 0;
    const checked = isChosen(place);
    const notes = [isThere(place) && 'Already invited', checked && out > 0 && `${out} left out`];
    return {
      id: keyOf(place),
      label: place.name,
      checked,
      onTick: () => tickAll([place]),
      note: notes.filter(Boolean).join(', '),
      action: checked ? { label: 'All', onPress: () => setWhose(place) } : undefined,
    };
  };
  // One of three gives "mixed", three of three true, none false. An empty list gives false as
  // well, so a department without semesters is not shown as ticked.
  const checkedOf = (places: Place[]): TickNode['checked'] => {
    const count = places.filter(isChosen).length;
    return count > 0 && count < places.length ? 'mixed' : count > 0;
  };
  const nodesOf = (list: Department[]): TickNode[] => {
    if (bySemester)
      return list.map((department) => {
        const places = placesOf(department);
        const there = places.filter(isThere).length;
        return {
          id: department.streamId,
          label: department.name,
          note: there > 0 ? `${there} already invited` : undefined,
          checked: checkedOf(places),
          onTick: () => tickAll(places),
          children: places.map(nodeOf),
          startsOpen: list.length === 1,
          emptyText: 'No data available.',
        };
      });
    // Staff are invited by whole department, so these places carry no groupId. "Select All" stands
    // beside the departments as a row of its own, and its tick is worked out from theirs.
    const places = list.map(({ streamId, name }) => ({ streamId, name }));
    const all = { id: 'all', label: 'Select All', checked: checkedOf(places), onTick: () => tickAll(places) };
    return [all, ...places.map(nodeOf)];
  };

  return (
    <Screen
      footer={
        !!departments.value?.length && (
          <Button
            full
            label="Add Attendee"
            loading={inviting.running}
            disabled={done !== undefined}
            onPress={send}
          />
        )
      }
    >
      <PageTitle text={event.title} />
      <Loaded load={departments} count={4} height={48}>
        {(list) =>
          list.length > 0 ? (
            <TickTree nodes={nodesOf(list)} />
          ) : (
            <EmptyState
              icon="users"
              text={bySemester ? 'Stream and groups data is not available.' : 'Stream data is not available.'}
            />
          )
        }
      </Loaded>
      <ProgressDialog open={inviting.running} text="Adding attendees..." />
      <MemberPage
        members={whose && getMembers(account, event, role, whose)}
        title={words[role].list}
        emptyText={words[role].noMembers}
        action="Save"
        leftOut={whose && (leftOut[keyOf(whose)] ?? [])}
        onClose={() => setWhose(undefined)}
        onSave={(out) => {
          // Kept in the form under the place's key; the portal hears of it only when the
          // invitation is sent.
          if (whose) form.change({ leftOut: { ...leftOut, [keyOf(whose)]: out } });
          setWhose(undefined);
        }}
      />
      <ResultDialog
        open={done !== undefined}
        text={done}
        closeAfter={timeToRead(done)}
        onClose={() => void goBack()}
      />
    </Screen>
  );
}
