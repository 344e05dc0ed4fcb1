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
  bar: {
    flexDirection: 'row',
    // With large letters the buttons stand below the price.
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: space.medium,
    rowGap: space.small,
  },
  buttons: {
    maxWidth: '100%',
    marginLeft: 'auto',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: space.small,
  },
});
