import { confirm, settings } from '@/basics';
import { Button, Card, Row, rupees, Screen, Text } from '@/components';
import { go } from '@/navigation';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { SampleTimes } from './SampleTicket';
import { sample } from './sample';

/** The gateway's own test mode: nobody is charged. */
const demonstration = {
  key: settings.razorpayTestKey,
  currency: 'INR',
  amount: 5000,
  name: 'Orvastine',
  description: 'Registration for a sample event',
  image: sample.banner,
  prefill: { name: sample.person, contact: '9800000000', email: 'parent@example.com' },
  theme: { color: '#F37254' },
} as const;

async function pay() {
  const end = settings.razorpayTestKey ? await razorpayCheckout.open?.(demonstration) : undefined;
  if (end?.paid) await confirm({ message: `Success: ${end.response.razorpay_payment_id}`, no: '' });
  else await go('ShowTicket');
}

export default function RegistrationPayment() {
  return (
    <Screen
      footer={
        <>
          <Row label="Amount" value={rupees(sample.due)} />
          <Button full label="Pay" onPress={() => void pay()} />
        </>
      }
    >
      <Text tone="quiet">Please verify the details and pay</Text>
      <Card>
        <Text kind="heading">{sample.title}</Text>
        <Row label="Seminar event" value="1 Ticket" />
        <SampleTimes />
      </Card>
    </Screen>
  );
}
