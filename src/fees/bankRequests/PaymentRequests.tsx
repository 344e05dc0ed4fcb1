import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { capitalised, filesIn, rupeesText, textIn, toPaise } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  Dialog,
  Row,
  recordIn,
  Section,
  Status,
  space,
  Text,
  type Tone,
} from '@/components';
import type { Id } from '@/storage';
import type { PaymentRequestEntry } from '../requests';

const tones: Record<string, Tone> = { pending: 'amber', approved: 'green' };
const money = (amount: Id) => `₹ ${rupeesText(toPaise(amount))}`;

/** The register of payments that the accounts office has been told of. */
export function PaymentRequests({ requests }: { requests: readonly PaymentRequestEntry[] }) {
  const [shown, setShown] = useState<PaymentRequestEntry>();
  if (requests.length === 0) return null;
  return (
    <Section title="Payment Requests">
      {requests.map((request, at) => (
        <Card key={at}>
          <View style={styles.head}>
            <View style={styles.words}>
              <Text kind="strong">{`Requested Fees - ${money(request.amount)}`}</Text>
              <Text tone="quiet">{`Payment Mode - ${textIn(request.payment_mode).toUpperCase() || '-'}`}</Text>
            </View>
            <Status
              word={capitalised(textIn(request.request_status))}
              tone={tones[textIn(request.request_status).toLowerCase()] ?? 'red'}
            />
          </View>
          <Button kind="tint" label="View Details" onPress={() => setShown(request)} />
        </Card>
      ))}
      <Dialog
        open={shown !== undefined}
        onClose={() => setShown(undefined)}
        closeOnPressMask
        title="Payment Details"
      >
        {shown && <Details {...shown} />}
      </Dialog>
    </Section>
  );
}

const filesOf = ({ attachment_object, attachmentPath }: PaymentRequestEntry) =>
  filesIn(attachmentPath, Object.values(recordIn(attachment_object)));

function Details(request: PaymentRequestEntry) {
  const { payment_mode: mode, cheque_dd_number, UTR_number, transactionDateReadable, amount } = request;
  const files = filesOf(request);
  return (
    <View style={{ gap: space.small }}>
      <Row label="Transaction Date :" value={textIn(transactionDateReadable)} />
      <Row label="Payment Mode :" value={textIn(mode).toUpperCase()} />
      <Row label="UTR Number :" value={textIn(UTR_number) || textIn(cheque_dd_number)} />
      <Row label="Requested amount :" value={`${money(amount)}/-`} />
      {files.length > 0 && (
        <>
          <Text kind="strong">Attachments:</Text>
          <Attachments files={files} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: space.small },
  words: { flexShrink: 1 },
});
