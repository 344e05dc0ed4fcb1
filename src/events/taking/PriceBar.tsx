import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Amount, space, Text } from '@/components';
import type { Id } from '@/storage';

interface Props {
  free: boolean;
  /** In rupees. */
  amount?: Id;
  /** The buttons. */
  children?: ReactNode;
}

/** At the foot of a page: what the event costs, and what to do next. */
export const PriceBar = ({ free, amount, children }: Props) => (
  <View style={styles.bar}>
    {free ? <Text kind="heading">Free Event</Text> : <Amount value={amount} />}
    <View style={styles.buttons}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.medium },
  buttons: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: space.small,
  },
});
