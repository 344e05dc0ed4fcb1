/*
 * Shows the optional fees as cards and opens the payment form for the one that is tapped. FeesGate
 * hands over the configuration, Cards loads the heads for the account, and the chosen head is the
 * one state shared with OptionalPayment: setting it opens the form, clearing it closes the form.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useLoad } from '@/api';
import { Card, EmptyState, Grid, Loaded, Screen, Text } from '@/components';
import { useAccount } from '@/storage';
import { FeesGate } from '../area/FeesGate';
import { moneyOf } from '../money';
import { type FeesConfiguration, getOptionalFees, type OptionalFeeHead } from '../requests';
import { OptionalPayment } from './OptionalPayment';

/** Fees that can be paid beside those assigned, by the learner or by a parent. */
export default function OptionalFees() {
  return <FeesGate>{(configuration) => <Cards configuration={configuration} />}</FeesGate>;
}

function Cards({ configuration }: { configuration: FeesConfiguration }) {
  const fees = useLoad(getOptionalFees(useAccount()));
  // OptionalPayment compares heads by reference. A return from the gateway puts the very same
  // object back, so the form opens again with what was typed, while choosing another card's head
  // starts it anew.
  const [chosen, setChosen] = useState<OptionalFeeHead>();
  return (
    <Screen refreshing={fees.refreshing} onRefresh={fees.refresh}>
      <Loaded load={fees}>
        {(heads) =>
          heads.length === 0 ? (
            <EmptyState icon="receipt" text="No optional fees are offered in this academic year." />
          ) : (
            <Grid>
              {heads.map((head) => (
                <Card
                  key={`${head.feeStructureId}/${head.typeId}`}
                  onPress={() => setChosen(head)}
                  style={styles.card}
                >
                  {!!head.feeHeadName && <Text kind="strong">{head.feeHeadName}</Text>}
                  <Text kind="amount">{moneyOf(head.amount)}</Text>
                </Card>
              ))}
            </Grid>
          )
        }
      </Loaded>
      <OptionalPayment
        configuration={configuration}
        head={chosen}
        onReturn={setChosen}
        onClose={() => setChosen(undefined)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, justifyContent: 'space-between' },
});
