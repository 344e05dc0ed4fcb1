import { Button, Screen } from '@/components';
import { go, useParams } from '@/navigation';
import { SampleEvent } from './SampleEvent';

/** What can be done next depends on where the parent stands with the event. */
export default function ParentEventDetails() {
  const { type } = useParams<'ParentEventDetails'>();
  const next = {
    all: <Button full label="Register" onPress={() => void go('Registration')} />,
    'registred ': <Button full label="Show Ticket" onPress={() => void go('RegisrationTicket')} />,
  }[type];
  return (
    <Screen footer={next}>
      <SampleEvent />
    </Screen>
  );
}
