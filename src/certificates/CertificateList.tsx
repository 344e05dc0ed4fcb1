import { useState } from 'react';
import { View } from 'react-native';
import { reload, useAction, useFront, useLoad, usePagedList } from '@/api';
import { confirm, show, snackbar, toast } from '@/basics';
import { Button, EmptyState, List, ProgressDialog, Screen } from '@/components';
import { go } from '@/navigation';
import { useWhenPaid } from '@/payments';
import { useAccount } from '@/storage';
import { PayCertificate } from './paying/PayCertificate';
import { RequestCard } from './RequestCard';
import { RequestFilters } from './RequestFilters';
import { type CertificateRequestRow, feeOfRequest } from './records';
import { addPrint, getRequestCounts, getRequests, noFilter, offline, requestLoads } from './requests';
import { purposeOf, statusOf } from './standing';

const payDeclined = {
  title: 'This request was declined.',
  message: 'Do you want to pay its fee all the same?',
  yes: 'Pay',
  no: 'Cancel',
  better: 'no' as const,
};

/** The certificates that the learner has asked for. */
export default function CertificateList() {
  const account = useAccount();
  const [filter, setFilter] = useState(noFilter);
  const list = usePagedList(getRequests(account, filter));
  const counts = useLoad(getRequestCounts(account, filter));
  const view = useAction({
    ask: (row: CertificateRequestRow) => addPrint(account, row),
    done: () => show(snackbar('Print history added successfully ...')),
    opens: (_, row) => go('certificateViewTab', row),
    words: {
      offline,
      failed: (message = 'The certificate could not be opened. Please try again.') => toast(message, 'long'),
      unknown: toast('The certificate could not be opened. Please try again.', 'long'),
    },
  });

  const [due, setDue] = useState<CertificateRequestRow>();
  // A paid request may stand on any page.
  useWhenPaid(() => void list.refresh());
  // A fee may have been paid on another device.
  useFront(() => void reload(...requestLoads));

  const showTransactions = () => {
    setDue(undefined);
    if (due) void go('certificateViewTab', due);
  };

  const open = {
    view: view.run,
    restricted: () => show(toast('Certificate Restricted')),
    wait: () => show(toast('Certificate not yet approved')),
    async pay(row: CertificateRequestRow) {
      if (statusOf(row) !== 'Declined' || (await confirm(payDeclined))) setDue(row);
    },
  };

  return (
    <Screen
      ownScroll
      footer={
        <View style={{ flexDirection: 'row', justifyContent: 'flex-end' }}>
          <Button
            icon="plus"
            label="Request a certificate"
            onPress={() => void go('RequestNewCertificate')}
          />
        </View>
      }
    >
      <List
        {...list}
        header={<RequestFilters value={filter} counts={counts.value} onChange={setFilter} />}
        renderRow={(row) => {
          const purpose = purposeOf(row);
          return <RequestCard row={row} onPress={purpose && (() => void open[purpose](row))} />;
        }}
        empty={
          Object.values(filter).some(Boolean) ? (
            <EmptyState icon="certificate" text="No request matches what you have chosen." />
          ) : (
            <EmptyState
              icon="certificate"
              title="No certificates requested yet"
              text="What you ask the office for appears here, with its approval and its fee."
            />
          )
        }
      />
      <ProgressDialog open={view.running} text="Loading ..." />
      <PayCertificate
        fee={due && feeOfRequest(due)}
        onTransactions={due && Number(due.transactionCount) > 0 ? showTransactions : undefined}
        onClose={() => setDue(undefined)}
      />
    </Screen>
  );
}
