import { useState } from 'react';
import { Tabs } from '@/components';
import { takeFlag } from '@/navigation';
import { TransferReceived } from './TransferReceived';
import { TransferSent } from './TransferSent';

/** Sessions handed to colleagues and taken over from them; a message about a new request shows the latter. */
export default function TransferSessionNavigator() {
  const [first] = useState(() => (takeFlag('transferTab') ? 'TransferReceivedScreen' : 'TransferSentScreen'));
  return (
    <Tabs
      swipes
      first={first}
      tabs={[
        { name: 'TransferSentScreen', label: 'Sent', render: () => <TransferSent /> },
        { name: 'TransferReceivedScreen', label: 'Received', render: () => <TransferReceived /> },
      ]}
    />
  );
}
