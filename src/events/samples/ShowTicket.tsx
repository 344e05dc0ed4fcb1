import { Button, Screen, Text } from '@/components';
import { go } from '@/navigation';
import { SampleTicket } from './SampleTicket';

export default function ShowTicket() {
  return (
    <Screen footer={<Button full label="Done" onPress={() => void go('RegistrationPayment')} />}>
      <Text tone="quiet">Please show the ticket at the entry door</Text>
      <SampleTicket who="Parent" title="Seminar event" />
    </Screen>
  );
}
