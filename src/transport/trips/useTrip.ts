import { useEffect, useState } from 'react';
import { changeRows, useLoad, useReturn } from '@/api';
import { writeDay } from '@/basics';
import { type Account, drafts } from '@/storage';
import type { Trip } from '../records';
import type { Switches } from './onBoard';
import { getTripsBeside, isSameTrip, tripsAction } from './requests';

/** A trip as the portal has it by now, and as the list told it until that is known. */
export function useTrip(account: Account, given: Trip) {
  const [known, setKnown] = useState(given);
  const { value, refresh } = useLoad({ ...getTripsBeside(account, given), words: undefined });
  const now = value?.find((one) => isSameTrip(one, given));
  return {
    // Who was marked doesn't get lost with an answer that leaves it out.
    trip: now ? { ...now, absentPassengers: now.absentPassengers ?? known.absentPassengers } : known,
    refresh,
    /** The lists know it at once: opened again before they could be read anew, the trip shows what was saved. */
    change(made: Partial<Trip>) {
      setKnown((now) => ({ ...now, ...made }));
      changeRows<Trip>([tripsAction], (one) => isSameTrip(one, given), made);
    },
  };
}

const beginning = 'trip.';
const nameOf = ({ uniqueId }: Trip) => `${beginning}${uniqueId}.${writeDay(new Date())}`;

/**
 * Whom one has switched without saving it. A small phone closes the application at any time, and opens the camera
 * instead: this day the trip finds them again.
 */
export function useSwitches(account: Account, trip: Trip) {
  const [name] = useState(() => nameOf(trip));
  const [switches, setSwitches] = useState<Switches>({});
  const [isRead, setRead] = useState(false);
  useEffect(() => {
    void drafts
      .read<Switches>(account, name)
      .catch(() => undefined)
      .then((found) => {
        setSwitches((now) => ({ ...found, ...now }));
        setRead(true);
      });
  }, [name]);
  useEffect(() => {
    if (!isRead) return;
    const isEmpty = Object.keys(switches).length === 0;
    const work = isEmpty ? drafts.remove(account, name) : drafts.write(account, name, switches);
    work.catch(() => {});
  }, [isRead, switches]);
  return [switches, setSwitches] as const;
}

/** Tells the trips that were left, or closed with the application, with such switches. */
export function useUnsavedTrips(account: Account) {
  const [names, setNames] = useState<string[]>([]);
  const look = () =>
    void drafts.all(account, beginning).then(
      (found) => setNames(Object.keys(found)),
      () => {},
    );
  useEffect(look, []);
  useReturn(look);
  return (trip: Trip) => names.includes(nameOf(trip));
}
