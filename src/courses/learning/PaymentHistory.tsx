import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noConnection, reload, useAction, useLoad } from '@/api';
import { capitalised, decodedName } from '@/basics';
import {
  Button,
  Card,
  colors,
  FullPage,
  HtmlDocument,
  ResultDialog,
  Screen,
  Status,
  Text,
} from '@/components';
import { useAccount, useStored } from '@/storage';
import { studiedCourse } from '../requests';
import { dayOf, getPayments, type ReattemptPaid, receiptHtml } from './payments';
import { askPaymentStatus } from './reattempt';

const states = { success: 'green', failed: 'red' } as const;
const toneOf = ({ paymentStatus }: ReattemptPaid) => states[paymentStatus as keyof typeof states] ?? 'amber';

/** What was paid for further attempts at a test; it shows once there is something. */
export function PaymentHistory({ testId }: { testId: string }) {
  const account = useAccount();
  const { studentData } = useStored();
  const payments = useLoad(getPayments(account, testId));
  const [open, setOpen] = useState(false);
  const [receipt, setReceipt] = useState<ReattemptPaid>();
  const [answer, setAnswer] = useState<{ paid: boolean; message?: string }>();
  const check = useAction({
    rowOf: ({ uid }: ReattemptPaid) => uid,
    ask: ({ uid }) => askPaymentStatus(account, uid),
    mayRepeat: true,
    accept: () => true,
    words: { offline: noConnection.snackbar },
    async done({ status, message }) {
      setAnswer({ paid: status === 'success', message });
      await payments.refresh();
      // A payment that has arrived opens the test.
      void reload(studiedCourse);
    },
  });

  if (!payments.value?.length) return null;
  const name = `${decodedName(studentData?.firstName)} ${decodedName(studentData?.lastName)}`.trim();
  return (
    <>
      <Button full kind="plain" label="Payment History" onPress={() => setOpen(true)} />
      <FullPage open={open} title="Payment History" onClose={() => setOpen(false)}>
        <Screen>
          {payments.value.map((payment) => (
            <Card key={payment.uid}>
              <View style={styles.payment}>
                <View style={styles.fill}>
                  <Text kind="amount">{`₹ ${payment.amount}`}</Text>
                  <Text tone="quiet">{dayOf(payment)}</Text>
                  <Status
                    word={capitalised(payment.paymentStatus) || 'Not confirmed'}
                    tone={toneOf(payment)}
                  />
                </View>
                {payment.paymentStatus === 'success' ? (
                  <Button kind="tint" label="View" onPress={() => setReceipt(payment)} />
                ) : (
                  <Button
                    kind="tint"
                    label="Check Status"
                    loading={check.running}
                    onPress={() => void check.run(payment)}
                  />
                )}
              </View>
            </Card>
          ))}
        </Screen>
      </FullPage>
      <FullPage open={receipt !== undefined} title="Receipt Details" onClose={() => setReceipt(undefined)}>
        <View style={[styles.fill, { backgroundColor: colors.ground }]}>
          {receipt && <HtmlDocument html={receiptHtml(receipt, name)} name="ModalContent" />}
        </View>
      </FullPage>
      <ResultDialog
        open={answer !== undefined}
        onClose={() => setAnswer(undefined)}
        failed={!answer?.paid}
        title={answer?.message || (answer?.paid ? 'Payment Success' : 'Not confirmed yet')}
      />
    </>
  );
}

const styles = StyleSheet.create({
  payment: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
});
