import { type Call, noConnection, orderedRecords, type PagedList, toList, usePagedList } from '@/api';
import { commonFunction, momentText, toast } from '@/basics';
import { Button, Card, List, ProgressDialog, Row, rupees, Screen, Status, type Tone } from '@/components';
import { go } from '@/navigation';
import type { Id } from '@/storage';
import { useStatusCheck } from './statusCheck';
import type { Enquiry } from './types';

/** One attempt to pay. Not every register knows the order and the gateway. */
export interface TransactionLogRow {
  uniqueId: Id;
  timestamp?: string;
  order_id?: string;
  transaction_id?: string;
  gateway_source?: string;
  amount?: Id;
  /** "success", "failed", "pending" or another. */
  transaction_status?: string;
}

/** The portal gives the latest attempts only. */
export const toTransactionLog = (call: Call, path: string, action: string, payload: object) =>
  toList<TransactionLogRow>(call, path, action, () => payload, {
    rows: orderedRecords,
    keyOf: ({ uniqueId }) => String(uniqueId),
    pageSize: Number.POSITIVE_INFINITY,
    words: {
      offline: noConnection.toast,
      failed: (message) => toast(message ?? 'Fetching Transaction, please wait...', 'long'),
    },
  });

const tones: Record<string, Tone> = { success: 'green', failed: 'red', pending: 'amber' };

interface Props<Attempt extends TransactionLogRow> {
  list: PagedList<Attempt>;
  enquiryOf: (row: Attempt) => Enquiry;
  /** Shows the receipt of what was paid, where each payment has its own. */
  onReceipt?: (row: Attempt) => void;
}

/** The attempts to pay one fee, each of which can be asked after. */
export function TransactionLog<Attempt extends TransactionLogRow>({
  list,
  enquiryOf,
  onReceipt,
}: Props<Attempt>) {
  const attempts = usePagedList(list);
  const check = useStatusCheck((response, enquiry) => go('PaymentStatus', { response, enquiry }));
  return (
    <Screen ownScroll>
      <List
        {...attempts}
        emptyText="Transaction logs not yet generated."
        renderRow={(row) => (
          <Card>
            <Row label="Date :" value={momentText(row.timestamp ?? '')} />
            {'order_id' in row && <Row label="Order Id :" value={row.order_id} />}
            <Row label="Transaction Id :" value={row.transaction_id} />
            {'gateway_source' in row && <Row label="Payment Gateway :" value={row.gateway_source} />}
            <Row label="Amount :" value={`${rupees(row.amount)} /-`} />
            <Row
              label="Status :"
              value={
                <Status
                  word={commonFunction.toCamelCase(row.transaction_status)}
                  tone={tones[row.transaction_status ?? '']}
                />
              }
            />
            {onReceipt && row.transaction_status === 'success' ? (
              <Button full kind="tint" label="View" onPress={() => onReceipt(row)} />
            ) : (
              <Button
                full
                kind="tint"
                label="Check Status"
                disabled={check.running}
                onPress={() => void check.run(enquiryOf(row))}
              />
            )}
          </Card>
        )}
      />
      <ProgressDialog open={check.running} text="Loading ..." />
    </Screen>
  );
}
