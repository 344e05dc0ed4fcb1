import { useEffect, useEffectEvent } from 'react';
import { useServerTime } from '@/api';
import { durationText } from '@/basics';
import type { Tone } from '../theme';
import { Text } from './Text';

interface Props {
  /** The moment that is waited for, by the trusted clock: a device's own date doesn't move it. */
  to: Date;
  /** Stands before the time. */
  label?: string;
  /** Takes the place of all that when it is over. */
  endText?: string;
  /** Shows hours also while there are none. */
  hours?: boolean;
  /** Writes the seconds that are left, where "10:05" isn't the form. */
  write?: (seconds: number) => string;
  /** Until five minutes are left; then it turns amber, in the last minute red. */
  tone?: Tone;
  /** Told at first, and again when the time is over. */
  onOver?: (over: boolean) => void;
}

/** Counts down to a moment, second by second, without drawing the screen around it anew. */
export function Countdown({
  to,
  label = '',
  endText,
  hours,
  write = (seconds) => durationText(seconds, hours),
  tone = 'plain',
  onOver,
}: Props) {
  const left = (to.getTime() - useServerTime(1000).getTime()) / 1000;
  const over = left <= 0;
  const tell = useEffectEvent(() => onOver?.(over));
  useEffect(() => void tell(), [over]);
  return (
    <Text
      kind="strong"
      tone={left < 60 ? 'red' : left < 300 ? 'amber' : tone}
      style={{ fontVariant: ['tabular-nums'] }}
    >
      {over && endText ? endText : label + write(Math.max(0, left))}
    </Text>
  );
}
