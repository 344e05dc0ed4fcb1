import { useState } from 'react';
import type { Reply } from '@/api';
import { capitalised, commonFunction, momentText } from '@/basics';
import { Button, Card, Row, Text } from '@/components';
import { useParams } from '@/navigation';
import { ResultView } from './ResultView';
import { useStatusCheck } from './statusCheck';
import type { Enquiry } from './types';
import { verdictOf } from './verdict';

export interface StatusParams {
  /** The portal's answer to the enquiry. */
  response?: Reply;
  /** Asks again, while the payment isn't confirmed. */
  enquiry?: Enquiry;
}

const titles = {
  paid: 'Transaction Successful',
  failed: 'Transaction Failed',
  unconfirmed: 'Not confirmed yet',
};
const tones = { paid: 'green', failed: 'red', unconfirmed: 'amber' } as const;

/** How an earlier payment stands, with the gateway's record of it where the portal sends one. */
export default function PaymentStatus() {
  const { response = {}, enquiry } = useParams<'PaymentStatus'>() ?? {};
  const [latest, setLatest] = useState(response);
  const check = useStatusCheck(setLatest);
  const { status, message, gateway_response: record }: Reply = latest;
  const state = verdictOf(latest, enquiry)?.state ?? 'unconfirmed';
  const open = state === 'unconfirmed';
  return (
    <ResultView
      state={state}
      title={status && !enquiry?.judges ? `Status : ${capitalised(String(status))}` : titles[state]}
      lines={[
        message,
        open ? 'Your payment may still go through. Please wait before you pay again.' : undefined,
      ]}
      footer={
        open &&
        enquiry && (
          <Button full label="Check Status" loading={check.running} onPress={() => void check.run(enquiry)} />
        )
      }
    >
      {record && (
        <Card>
          <Row label="Reference No:" value={record.reference_no} />
          <Row label="Order No:" value={record.order_no} />
          <Row label="Amount:" value={record.order_amt && `₹${record.order_amt}`} />
          <Row label="Currency:" value={record.order_currncy} />
          <Row label="Date & Time:" value={momentText(record.order_date_time)} />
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
