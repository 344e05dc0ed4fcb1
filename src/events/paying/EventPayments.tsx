/*
 * Shows the attempts to pay for an event in one tab and, once it is paid, the receipt in a second
 * one that opens first. The title of the screen follows the same payment status.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { Tabs } from '@/components';
import { useParams } from '@/navigation';
import { earlierFee, ReceiptDocument, TransactionLog } from '@/payments';
import { useAccount } from '@/storage';
import { isPaid } from '../records';
import { getReceipt } from './documents';
import { askedFor, eventService, getTransactionLogs } from './payments';

/** What was paid for one's part in an event, and every attempt to pay it. */
export default function EventPayments() {
  const part = useParams<'EventCertificateViewTab'>();
  const account = useAccount();
  const navigation = useNavigation();
  const paid = isPaid(part.paymentStatus);
  // `showCertificate` goes before the status: with it the title is 'Certificate Details' even when
  // nothing is paid.
  const title = part.showCertificate ? 'Certificate Details' : paid ? 'Payment Receipt' : 'Transactions';
  // A layout effect sets the title before the screen is painted, so no other title flashes up.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const log = {
    name: 'Transaction Logs',
    label: 'Transaction',
    render: () => (
      <TransactionLog
        list={getTransactionLogs(account, part)}
        enquiryOf={(row) => earlierFee(eventService(account), askedFor(part), row)}
      />
    ),
  };
  const receipt = {
    name: 'Fee Receipt',
    label: 'Fee Receipt',
    render: () => <ReceiptDocument receipt={getReceipt(account, part)} />,
  };
  // `first` must name a tab that is in the list, so both depend on `paid`.
  return <Tabs tabs={paid ? [log, receipt] : [log]} first={paid ? receipt.name : log.name} />;
}
