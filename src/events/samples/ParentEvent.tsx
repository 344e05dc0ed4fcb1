import { useState } from 'react';
import { Button, Dialog, Screen, Section, SideScroller, space } from '@/components';
import { go } from '@/navigation';
import { SampleEvent } from './SampleEvent';

const three = [1, 2, 3];

export default function ParentEvent() {
  const [choosing, setChoosing] = useState(false);
  const open = (type: string) => {
    setChoosing(false);
    void go('ParentEventDetails', { type });
  };
  return (
    <Screen>
      <Section title="Registered event">
        <SideScroller contentContainerStyle={{ gap: space.medium }}>
          {three.map((at) => (
            <SampleEvent key={at} width={280} onPress={() => setChoosing(true)} />
          ))}
        </SideScroller>
      </Section>
      <Section title="All events">
        {three.map((at) => (
          <SampleEvent key={at} onPress={() => open('all')} />
        ))}
      </Section>
      <Dialog open={choosing} onClose={() => setChoosing(false)} closeOnPressMask title="Registered event">
        <Button full kind="tint" label="event after execution" onPress={() => open('execution')} />
        <Button full kind="tint" label="registred " onPress={() => open('registred ')} />
      </Dialog>
    </Screen>
  );
}
