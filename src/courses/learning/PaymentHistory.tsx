import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { decodedName } from '@/basics';
import { Button, colors, FullPage, HtmlDocument } from '@/components';
import { TransactionLog } from '@/payments';
import { useAccount, useStored } from '@/storage';
import { getPayments, type ReattemptPaid, receiptHtml } from './payments';
import { reattemptEnquiry } from './reattempt';

/** What was paid for further attempts at a test; it shows once there is something. */
export function PaymentHistory({ testId }: { testId: string }) {
  const account = useAccount();
  const { studentData } = useStored();
  const list = getPayments(account, testId);
  const payments = usePagedList(list);
  const [open, setOpen] = useState(false);
  const [receipt, setReceipt] = useState<ReattemptPaid>();

  if (payments.rows.length === 0) return null;
  const name = `${decodedName(studentData?.firstName)} ${decodedName(studentData?.lastName)}`.trim();
  return (
    <>
      <Button full kind="plain" label="Payment History" onPress={() => setOpen(true)} />
      <FullPage open={open} title="Payment History" onClose={() => setOpen(false)}>
        <TransactionLog
          list={list}
          enquiryOf={({ uniqueId }) => reattemptEnquiry(account, uniqueId)}
          onReceipt={setReceipt}
        />
      </FullPage>
      <FullPage open={receipt !== undefined} title="Receipt Details" onClose={() => setReceipt(undefined)}>
        <View style={styles.receipt}>
          {receipt && <HtmlDocument html={receiptHtml(receipt, name)} name="ModalContent" />}
        </View>
      </FullPage>
    </>
  );
}

const styles = StyleSheet.create({
  receipt: { flex: 1, backgroundColor: colors.ground },
});
