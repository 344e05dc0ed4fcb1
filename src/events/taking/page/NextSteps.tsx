import { StyleSheet, View } from 'react-native';
import { Amount, Button, space, Text } from '@/components';
import { type Id, useAccount } from '@/storage';
import type { Standing } from '../../records';
import { nextSteps, type Offer, offerWords } from './offers';

interface Props {
  standing: Standing;
  /** In rupees. */
  amount?: Id;
  waits: boolean;
  onTake: (offer: Offer) => void;
}

/** What the event costs, and what to do next. */
export function NextSteps({ standing, amount, waits, onTake }: Props) {
  const steps = nextSteps(useAccount().kind, standing);
  return (
    <View style={styles.row}>
      {standing.free ? <Text kind="heading">Free Event</Text> : <Amount value={amount} />}
      <View style={styles.buttons}>
        {steps.map((offer, at) => (
          <Button
            key={offer}
            kind={at === steps.length - 1 ? 'filled' : 'tint'}
            label={offerWords[offer].label}
            arrow={offerWords[offer].arrow}
            loading={waits && offer !== 'register'}
            onPress={() => onTake(offer)}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.medium },
  buttons: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: space.small,
  },
});
