import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Reply, useLoad } from '@/api';
import { addUp, toRupees } from '@/basics';
import { Button, Card, colors, ErrorState, Row, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { GatewayChoice, type Payment } from '@/payments';
import { useAccount, useStored } from '@/storage';
import { money, payLabel } from '../money';
import { contactOf, structurePayment } from '../payments';
import { getFeeStructures } from '../requests';
import { createFeeHeadObject } from '../sections/feeHeads';
import { stillDueOf } from '../stillDue';
import { useGateways } from '../useGateways';

export interface StructureToPay {
  /** As the portal sent it. */
  feeStructure: Reply;
  feeStructureId: string;
}

/** A parent pays all that one fee structure of the child still asks. */
export default function ParentFeeStructurePayment() {
  const params = useParams<'ParentFeeStructurePayment'>();
  const account = useAccount();
  const stored = useStored();
  const [payment, setPayment] = useState<Payment>();
  const fees = useLoad(getFeeStructures(account));
  // After a payment the balances are others, and what isn't owed any more may be missing.
  const feeStructure = fees.value
    ? (fees.value.structures[params.feeStructureId] ?? {})
    : params.feeStructure;
  const heads = createFeeHeadObject({ structure: feeStructure })[0]?.feeheadList ?? [];
  const due = addUp(heads.map(({ balance }) => balance));
  const gateways = useGateways(
    payment,
    heads.filter(({ balance }) => balance > 0),
  );

  const pay = () =>
    setPayment({
      ...structurePayment(account, {
        feeStructureId: params.feeStructureId,
        structure: feeStructure as Parameters<typeof structurePayment>[1]['structure'],
        heads: heads.map(({ type, feeHeadId, amount, typeID, balance }) => ({
          type,
          feeHeadId,
          amount: toRupees(amount),
          typeID,
          due: balance,
        })),
        due,
        contact: contactOf(stored),
        child: stored.studentDetails ?? {},
      }),
      stillDue: stillDueOf(account, fees.value),
    });

  return (
    <Screen
      footer={
        fees.failed ? undefined : (
          <Button full label={payLabel(due)} disabled={due === 0 || fees.asking} onPress={pay} />
        )
      }
    >
      <Text kind="heading" role="heading">
        {feeStructure.templateName}
      </Text>
      {fees.failed && <ErrorState text="The latest balances could not be loaded." onRetry={fees.refresh} />}
      <Card style={{ gap: space.medium }}>
        {heads.map((head, at) => (
          <View key={head.feeHeadId} style={at > 0 && styles.next}>
            <Text kind="strong">{head.feeHeadName}</Text>
            <Row label="Total amount" value={money(head.amount)} />
            <Row
              label="Balance amount"
              value={
                <Text kind="strong" tone={head.balance > 0 ? 'amber' : 'green'}>
                  {money(head.balance)}
                </Text>
              }
            />
          </View>
        ))}
      </Card>
      <GatewayChoice
        payment={payment}
        {...gateways}
        title="Proceed To Payment"
        onClose={() => setPayment(undefined)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  next: { paddingTop: space.medium, borderTopWidth: 1, borderColor: colors.line },
});
