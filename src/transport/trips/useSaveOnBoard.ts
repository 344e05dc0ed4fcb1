/*
 * Runs one save as a chain: read the trip anew, work out who is absent, then either send that list
 * or stop with a doubt for the user to settle. The ref `last` carries the outcome of `ask` to
 * `done`, `failed` and `save`, so it has to be filled before any of them looks. An answered doubt
 * starts the whole chain again, including the reading. The switches belong to the caller and are
 * altered only through `change`.
 */
import { useRef } from 'react';
import { isDone, noConnection, Problem, reload, useAction } from '@/api';
import { confirm, show, toast } from '@/basics';
import type { Account } from '@/storage';
import type { Passenger, Trip } from '../records';
import {
  absentIn,
  countOnBoard,
  idOf,
  isOver,
  isRecorded,
  type Switches,
  switchesLeft,
  takenBack,
  toSave,
  withSwitches,
} from './onBoard';
import { readTrip, saveAbsent, type TripArea, tripsAction } from './requests';

const texts = {
  DriverTrips: {
    saved: 'Passenger attendance updated successfully.',
    failed: 'Failed to Update Attendance. Please try again later.',
  },
  Attendance: { saved: 'Attendance updated successfully', failed: 'Failed to update attendance' },
};

/** What has to be answered before anything is sent. */
type Doubt = { absentees: string[] } | { nobody: true };

interface Saving {
  switches: Switches;
  /** Nobody is on board, and that is meant so. */
  nobody?: boolean;
}

interface Marked {
  account: Account;
  trip: Trip;
  area: TripArea;
  passengers: readonly Passenger[];
}

/**
 * Saves who is on board. Driver and assistant both mark, and the whole list is saved: so it is read anew just before, and
 * only one's own switches go on top.
 */
export function useSaveOnBoard(
  { account, trip, area, passengers }: Marked,
  change: (changed: (now: Switches) => Switches) => void,
  changeTrip: (made: Partial<Trip>) => void,
) {
  // A ref and not state, because the later steps of the same run need the value at once, without
  // waiting for a render.
  const last = useRef<{ doubt?: Doubt; over?: boolean; absent: string[] }>({ absent: [] });

  const { run, running } = useAction<Saving, Trip>({
    before: async () => {
      // Cleared before reading: if `readTrip` throws, a doubt left from an earlier run would
      // silence the error and open its question again.
      last.current = { absent: [] };
      const now = await readTrip(account, trip);
      // The answer lacks who was marked.
      if (isRecorded(trip) && !isRecorded(now)) throw new Problem('refused');
      return now;
    },
    ask: async ({ switches, nobody }, now) => {
      const absentees = takenBack(now, switches);
      const absent = withSwitches(absentIn(now, passengers), switches);
      // Asked only while nothing is recorded for the trip and the question hasn't been answered
      // yet.
      const isNobody = !nobody && !isRecorded(now) && countOnBoard(passengers, absent) === 0;
      const doubt = absentees.length > 0 ? { absentees } : isNobody ? { nobody: true as const } : undefined;
      last.current = { doubt, over: isOver(now), absent };
      return doubt
        ? { success: false, expired: false, APIResult: {} }
        : saveAbsent(account, trip, area, absent);
    },
    accept: isDone,
    // The whole list each time.
    mayRepeat: true,
    changes: [tripsAction],
    done: ({ message }, { switches }) => {
      // Takes the list that was sent, not the current switches, which may have moved on meanwhile.
      changeTrip({ absentPassengers: toSave(last.current.absent) });
      // What was switched while it was being saved isn't saved yet.
      change((now) => switchesLeft(now, switches));
      show(toast((area === 'Attendance' && message) || texts[area].saved));
    },
    // The trip may have changed or ended since it was opened.
    failed: () => !last.current.doubt && void reload(tripsAction),
    words: {
      offline: noConnection.retryToast,
      failed: (message) => {
        const { doubt, over } = last.current;
        // A doubt is no failure, so no toast covers the question that follows.
        if (doubt) return undefined;
        if (over) return toast('This trip is over by now: who is on board can no longer be saved.', 'long');
        return toast((area === 'Attendance' && message) || texts[area].failed, 'long');
      },
    },
  });

  // Resolves to true only once a save went through; cancelling or a real failure gives false.
  const save = async ({ switches, nobody }: Saving): Promise<boolean> => {
    if (await run({ switches, nobody })) return true;
    const { doubt } = last.current;
    if (!doubt) return false;
    if ('nobody' in doubt) {
      const title = `Record all ${passengers.length} as absent?`;
      const message = 'Nobody is switched to on board.';
      return (
        (await confirm({ title, message, yes: 'Record', no: 'Cancel' })) && save({ switches, nobody: true })
      );
    }
    const { absentees } = doubt;
    const names = absentees.map((id) => passengers.find((one) => idOf(one) === id)?.userName ?? id);
    const onBoard = await confirm({
      title: names.length > 1 ? 'Are they on board?' : `Is ${names[0]} on board?`,
      message: `Already saved as absent, perhaps by a colleague:\n${names.join('\n')}`,
      yes: 'On Board',
      no: 'Absent',
    });
    // With absentees ['7'] and switches for 7 and 9, "On Board" sets 7 to 'on board' and "Absent"
    // drops 7, leaving the saved absence as it is; 9 keeps its switch both times.
    const answered = (now: Switches): Switches =>
      Object.fromEntries(
        Object.entries(now).flatMap(([id, to]) =>
          !absentees.includes(id) ? [[id, to]] : onBoard ? [[id, 'on board']] : [],
        ),
      );
    // The answer is applied twice: to the caller's latest switches, which may have changed during
    // the question, and below to those of this attempt.
    change(answered);
    return save({ switches: answered(switches), nobody });
  };

  // Leaves `nobody` out, so a caller can't skip the question about an empty vehicle.
  return { save: (switches: Switches) => save({ switches }), running };
}
