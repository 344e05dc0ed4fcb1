import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { capitalised } from '@/basics';
import {
  Button,
  Card,
  colors,
  EmptyState,
  FullPage,
  HtmlDocument,
  Icon,
  List,
  Loaded,
  Row,
  rupees,
  Screen,
  space,
  Text,
} from '@/components';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { FeesGate } from '../area/FeesGate';
import { feeTabsOf } from '../area/feeTabs';
import { getReceiptHtml, getReceipts, type Receipt } from '../requests';
import { noPeriod } from './periods';
import { RecordFilter } from './RecordFilter';

export default function Receipts() {
  return <FeesGate>{() => <ReceiptList />}</FeesGate>;
}

function ReceiptList() {
  const account = useAccount();
  const [period, setPeriod] = useState(noPeriod);
  const [shown, setShown] = useState<string>();
  // A receipt stays as it was printed.
  const [known] = useState(() => new Map<string, string>());
  const list = usePagedList(getReceipts(account, period));
  const transactions = feeTabsOf(account).transactions;

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={<RecordFilter value={period} cleared={noPeriod} onApply={setPeriod} />}
        renderRow={(receipt) => <ReceiptCard {...receipt} onDownload={() => setShown(receipt.receiptId)} />}
        empty={
          <EmptyState
            icon="receipt"
            text="The receipt data is not currently available. If you have made any transactions in the recent hours or minutes, the corresponding receipts will be made available within 48 hours following the transaction, depending upon the response from the bank."
            action={{
              label: 'Click here to check transaction details',
              onPress: () => void goToTab(transactions),
            }}
          />
        }
      />
      <FullPage open={shown !== undefined} title="Receipt" onClose={() => setShown(undefined)}>
        {shown && <ReceiptDocument receiptId={shown} known={known} />}
      </FullPage>
    </Screen>
  );
}

interface DocumentProps extends Pick<Receipt, 'receiptId'> {
  /** Those that have been opened, by their ids. */
  known: Map<string, string>;
}

function ReceiptDocument({ receiptId, known }: DocumentProps) {
  const load = useLoad({
    ...getReceiptHtml(useAccount(), receiptId),
    when: !known.has(receiptId),
    done: (html) => html && known.set(receiptId, html),
  });
  const value = known.get(receiptId) ?? load.value;
  return (
    <Loaded page load={{ ...load, value }}>
      {(html) =>
        html ? (
          <HtmlDocument html={html} name={`Receipt ${receiptId}`} />
        ) : (
          <Screen>
            <EmptyState icon="receipt" text="The institute has not made this receipt yet." />
          </Screen>
        )
      }
    </Loaded>
  );
}

function ReceiptCard({ onDownload, ...receipt }: Receipt & { onDownload: () => void }) {
  return (
    <Card>
      <Row label="Receipt Date" value={receipt.paymentReadableDate} />
      <Row
        label="Receipt No."
        value={[receipt.receiptSeriesName, receipt.receiptNo].filter(Boolean).join(' - ')}
      />
      <Row label="Receipt Time" value={receipt.time} />
      <Row label="Amount" value={`${rupees(receipt.amount)}/-`} />
      <View style={styles.foot}>
        {!!receipt.facultyName && <Detail icon="user" text={receipt.facultyName} />}
        <Detail icon="money-bill-alt" text={capitalised(receipt.paymentMode)} />
        <View style={styles.button}>
          <Button kind="plain" icon="print" label="Download" onPress={onDownload} />
        </View>
      </View>
    </Card>
  );
}

const Detail = ({ icon, text }: { icon: 'user' | 'money-bill-alt'; text: string }) => (
  <View style={styles.detail}>
    <Icon name={icon} size={14} color={colors.quiet} />
    <Text tone="quiet" style={{ flexShrink: 1 }}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.medium },
  detail: { flexDirection: 'row', alignItems: 'center', gap: space.small, flexShrink: 1 },
  // The button's room for the finger may reach over the card's.
  button: { marginLeft: 'auto', marginRight: -space.page, marginVertical: -space.small },
});
