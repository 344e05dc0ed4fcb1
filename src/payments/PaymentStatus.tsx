import { useState } from 'react';
import type { Reply } from '@/api';
import { commonFunction, momentText } from '@/basics';
import { Button, Card, Row, Text } from '@/components';
import { useParams } from '@/navigation';
import { ResultView } from './ResultView';
import { type EarlierPayment, useStatusCheck } from './statusCheck';
import { judgementOf } from './verdict';

export interface StatusParams {
  /** The portal's answer to the enquiry. */
  response?: Reply;
  payment?: EarlierPayment;
}

const titles = {
  paid: 'Transaction Successful',
  failed: 'Transaction Failed',
  unconfirmed: 'Not confirmed yet',
};
const tones = { paid: 'green', failed: 'red', unconfirmed: 'amber' } as const;

/** How an earlier payment for a certificate or an event stands, with the gateway's record of it. */
export default function PaymentStatus() {
  const { response, payment } = useParams<'PaymentStatus'>() ?? {};
  const [latest, setLatest] = useState(response);
  const check = useStatusCheck(setLatest);
  const { message, gateway_response: record }: Reply = latest ?? {};
  const state = judgementOf(latest ?? {})?.state ?? 'unconfirmed';
  const open = state === 'unconfirmed';
  return (
    <ResultView
      state={state}
      title={titles[state]}
      lines={open ? [message, 'Your payment may still go through. Please wait before you pay again.'] : []}
      footer={
        open &&
        payment && (
          <Button full label="Check Status" loading={check.running} onPress={() => void check.run(payment)} />
        )
      }
    >
      {record && (
        <Card>
          <Row label="Reference No:" value={record.reference_no} />
          <Row label="Order No:" value={record.order_no} />
          <Row label="Amount:" value={record.order_amt && `₹${record.order_amt}`} />
          <Row label="Currency:" value={record.order_currncy} />
          <Row label="Date & Time:" value={momentText(String(record.order_date_time ?? ''))} />
          <Row
            label="Status:"
            value={
              record.order_status && (
                <Text kind="strong" tone={tones[state]}>
                  {commonFunction.toCamelCase(String(record.order_status))}
                </Text>
              )
            }
          />
        </Card>
      )}
    </ResultView>
  );
}
