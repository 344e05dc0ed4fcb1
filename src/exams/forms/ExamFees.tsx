import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { type Paise, toRupees } from '@/basics';
import { Button, Card, colors, EmptyState, Loaded, Row, rupees, Screen, space, Text } from '@/components';
import { closeScreen } from '@/navigation';
import { GatewayChoice, type Outcome } from '@/payments';
import { useAccount } from '@/storage';
import { examFeePayment, getExamFeeAccounts } from './examFeePayment';
import type { ExamFormItem, FormView } from './examForms';
import { FormHeader } from './FormHeader';
import { getExamFees, totalOf } from './requests';

const money = (amount?: Paise) => (amount === undefined ? 'Not known' : `${rupees(toRupees(amount))} /-`);

/** What a form costs: to pay, or to look back on. */
export function ExamFees({ form, view }: { form: ExamFormItem; view: FormView }) {
  const fees = useLoad(getExamFees(useAccount(), form));
  const total = totalOf(fees.value ?? []);
  const empty = view === 'pay' ? 'Payment details not exist' : 'Form details are not available';
  return (
    <Screen
      footer={view === 'pay' && !!total && <PayFee form={form} due={total} />}
      refreshing={fees.refreshing}
      onRefresh={fees.refresh}
    >
      <FormHeader form={form} />
      <Loaded load={fees} count={1}>
        {(heads) =>
          heads.length === 0 ? (
            <EmptyState icon="receipt" text={empty} />
          ) : (
            <Card style={{ gap: space.medium }}>
              <Row label="Fee Head" value={<Text tone="quiet">Amount</Text>} />
              {heads.map(({ id, name, amount }) => (
                <Row key={id} label={name} value={money(amount)} />
              ))}
              <View style={styles.total}>
                <Row label="Total" value={money(total)} />
              </View>
            </Card>
          )
        }
      </Loaded>
    </Screen>
  );
}

function PayFee({ form, due }: { form: ExamFormItem; due: Paise }) {
  const account = useAccount();
  const accounts = useLoad(getExamFeeAccounts(account, form));
  const [choosing, setChoosing] = useState(false);
  // What may have been paid isn't offered once more: the way back leads to the list.
  const ended = ({ state }: Outcome) => {
    if (state === 'paid' || state === 'unconfirmed') closeScreen('ExamFormScreen');
  };
  return (
    <>
      <Button full label="Pay" onPress={() => setChoosing(true)} />
      <GatewayChoice
        title="Select Gateway"
        payment={choosing ? examFeePayment(account, form, due) : undefined}
        accounts={accounts.value}
        onRetry={accounts.failed ? accounts.refresh : undefined}
        onClose={() => setChoosing(false)}
        onEnd={ended}
      />
    </>
  );
}

const styles = StyleSheet.create({
  total: { borderTopWidth: 1, borderTopColor: colors.line, paddingTop: space.medium },
});
