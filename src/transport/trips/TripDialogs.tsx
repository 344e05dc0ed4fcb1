/*
 * Asks for what starting and ending a trip need and hands it up; the requests themselves run in
 * the caller. While `running` is set, the fields and the ways to close are locked, so the input
 * stays until the caller knows the outcome.
 */
import { useState } from 'react';
import { readTime, writeTime } from '@/basics';
import { Dialog, TextField, TimeField } from '@/components';
import type { Trip } from '../records';
import type { TripEnd } from './requests';

interface StartProps {
  open: boolean;
  running: boolean;
  onClose: () => void;
  onStart: (kilometre: string) => void;
}

export function StartDialog({ open, running, onClose, onStart }: StartProps) {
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
  message?: string;
  /** The time and the kilometres, which only one of the two areas sends. */
  asksMore: boolean;
  running: boolean;
  onClose: () => void;
  onEnd: (end: TripEnd) => void;
}

/**
 * Compares minutes since midnight: an end at 09:15 is 555 and a start at 09:40 is 580, so it is
 * before. Equal times aren't, and where `readTime` yields nothing for either one the answer is no.
 */
const isBefore = (time: string, start = '') => {
  const [one, other] = [readTime(time), readTime(start)];
  return !!one && !!other && one.hours * 60 + one.minutes < other.hours * 60 + other.minutes;
};

export function EndDialog({ open, trip, message, asksMore, running, onClose, onEnd }: EndProps) {
  const now = new Date();
  const [time, setTime] = useState<string>();
  const [kilometre, setKilometre] = useState('');
  const [error, setError] = useState<string>();
  // Follows the clock at each render until a time is picked or sent.
  const chosen = time ?? writeTime(now.getHours(), now.getMinutes());
  // Without `asksMore` the time isn't checked, yet the current time and an empty kilometre still
  // go to `onEnd`.
  const send = () => {
    if (asksMore && isBefore(chosen, trip.startTime))
      return setError('End time must be later than the start time');
    // Tried again, it is the same wish.
    setTime(chosen);
    onEnd({ time: chosen, kilometre });
  };
  // Drops the held time, so the dialog offers the current one when it is opened again.
  const close = () => {
    setTime(undefined);
    onClose();
  };
  return (
    <Dialog
      open={open}
      title="End Trip"
      message={message}
      onClose={running ? undefined : close}
      action={{ label: 'End', loading: running, onPress: send }}
      cancel={{ label: 'Cancel', disabled: running, onPress: close }}
    >
      {asksMore && (
        <>
          <TimeField
            label="End Time"
            required
            disabled={running}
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
