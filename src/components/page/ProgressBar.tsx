import { View } from 'react-native';
import { colors, type Tone, tones } from '../theme';

export interface ProgressBarProps {
  /** From 0 to 1. */
  value: number;
  tone?: Tone;
  /** For charts, whose colours stand for what they compare. */
  color?: string;
  label?: string;
}

export function ProgressBar({ value, tone = 'blue', color = tones[tone].text, label }: ProgressBarProps) {
  const percent = Math.round(Math.min(1, Math.max(0, value || 0)) * 100);
  return (
    <View
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={{ height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: colors.line }}
    >
      <View style={{ height: 8, borderRadius: 4, width: `${percent}%`, backgroundColor: color }} />
    </View>
  );
}
