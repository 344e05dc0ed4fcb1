import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { capitalised } from '@/basics';
import {
  Button,
  Card,
  Choice,
  List,
  Row,
  rupees,
  Screen,
  Status,
  space,
  Text,
  TextField,
  type Tone,
} from '@/components';
import { go } from '@/navigation';
import { useStatusCheck, verdictOf } from '@/payments';
import { useAccount } from '@/storage';
import { FeesGate } from '../area/FeesGate';
import { getTransactions, type TransactionHistoryEntry, transactionStatusEnquiry } from '../requests';
import { noPeriod, type TransactionFilter } from './periods';
import { RecordFilter } from './RecordFilter';

const statuses = [
  { value: 'success', label: 'Success' },
  { value: 'others', label: 'Others' },
] as const;

const successful: TransactionFilter = { ...noPeriod, orderId: '', status: 'success' };

export default function TransactionHistory() {
  return <FeesGate>{() => <Transactions />}</FeesGate>;
}

function Transactions() {
  const account = useAccount();
  const wanted = useRoute().params as Partial<TransactionFilter> | undefined;
  const [known, setKnown] = useState(wanted);
  const [filter, setFilter] = useState({ ...successful, ...wanted });
  if (known !== wanted) {
    setKnown(wanted);
    setFilter({ ...successful, ...wanted });
  }
  const list = usePagedList(getTransactions(account, filter));
  const check = useStatusCheck((response, enquiry) =>
    go(verdictOf(response)?.state === 'paid' ? 'PaymentSuccessScreen' : 'PaymentCancelledScreen', {
      response,
      enquiry,
    }),
  );

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={
          <RecordFilter
            value={filter}
            cleared={successful}
            onApply={setFilter}
            summary={statuses.find(({ value }) => value === filter.status)?.label}
          >
            {({ orderId, status }, change) => (
              <>
                <TextField
                  label="Order Id"
                  placeholder="Enter Order ID"
                  maxLength={20}
                  value={orderId}
                  onChange={(text) => change({ orderId: text })}
                />
                <Choice
                  label="Status"
                  placeholder="Select Status"
                  options={[...statuses]}
                  value={status}
                  onChange={(chosen) => change({ status: chosen })}
                />
              </>
            )}
          </RecordFilter>
        }
        renderRow={(entry) => (
          <Transaction
            {...entry}
            checking={check.runs(String(entry.orderId))}
            onCheck={() => void check.run(transactionStatusEnquiry(account, entry.orderId))}
          />
        )}
        emptyText="Transactions are not available."
      />
    </Screen>
  );
}

const tones: Record<string, Tone> = { paid: 'green', failed: 'red' };

interface Props extends TransactionHistoryEntry {
  checking: boolean;
  onCheck: () => void;
}

function Transaction({ checking, onCheck, ...entry }: Props) {
  const { transactionStatus: status = '', showCheckStatus } = entry;
  return (
    <Card>
      <Text kind="heading">{['Order ID', entry.orderId].filter(Boolean).join(' - ')}</Text>
      <Row label="Transaction ID" value={entry.transactionId} />
      <Row label="Time Details" value={entry.transactionDate} />
      <Row label="Amount" value={`${rupees(entry.amount)}/-`} />
      <View style={styles.foot}>
        <Status
          word={[entry.gatewaySource, `Status - ${capitalised(status)}`].filter(Boolean).join(' : ')}
          tone={tones[verdictOf({ status })?.state ?? ''] ?? 'amber'}
        />
        {['', 'true'].includes(String(showCheckStatus ?? '')) && (
          <Button kind="tint" label="Check Status" loading={checking} onPress={onCheck} />
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.small,
  },
});
