import { View } from 'react-native';
import { colors } from '../theme';
import { Card } from './Card';

export interface SkeletonProps {
  /** How many cards. */
  count?: number;
  /** The height of the card that will stand here. */
  height?: number;
}

/** Keeps the place of cards that load, so that nothing jumps when they come. */
export function Skeleton({ count = 1, height = 92 }: SkeletonProps) {
  return Array.from({ length: count }, (_, at) => (
    <Card key={at} style={{ height }}>
      <View aria-hidden style={{ gap: 12 }}>
        <View style={{ width: '55%', height: 14, borderRadius: 7, backgroundColor: colors.line }} />
        <View style={{ width: '80%', height: 10, borderRadius: 5, backgroundColor: colors.ground }} />
      </View>
    </Card>
  ));
}
