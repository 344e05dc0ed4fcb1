import { useState } from 'react';
import { View } from 'react-native';
import { Button, Filters, Screen, Status, space } from '@/components';
import { go } from '@/navigation';
import { SampleTicket } from './SampleTicket';
import { sample } from './sample';

const days = ['Day 1', 'Day 2', 'Day 3'];

export default function RegisrationTicket() {
  const [day, setDay] = useState('Day 1');
  return (
    <Screen
      footer={<Button full icon="download" label="Download" onPress={() => void go('RegistrationPayment')} />}
    >
      <Filters options={days.map((name) => ({ value: name, label: name }))} value={day} onChange={setDay} />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: space.small }}>
        {days.map((name) => (
          <Status key={name} word={sample.title} tone="blue" />
        ))}
      </View>
      <SampleTicket who="Student" title={sample.title} />
    </Screen>
  );
}
