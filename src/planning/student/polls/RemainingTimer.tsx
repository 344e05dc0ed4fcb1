import { Text } from '@/components';
import { validity } from './polls';

/** Counts down to the moment when a poll closes. */
export function RemainingTimer({ left }: { left: number }) {
  const { text, tone } = validity(left);
  return (
    <Text kind="strong" tone={tone} style={{ fontVariant: ['tabular-nums'] }}>
      {text}
    </Text>
  );
}
