import { useState } from 'react';
import { Button, Screen, Text, TextField } from '@/components';
import { go } from '@/navigation';

const fields = [
  ['First name *', 'Enter your first name'],
  ['Middle name *', 'Enter your middle name'],
  ['Last name *', 'Enter your last name'],
  ['Email ID *', 'Enter your email id'],
  ['Contact *', 'Enter contact name'],
  ['Organization Name *', 'Enter organization name'],
  ['Organization Address', 'Enter address'],
] as const;

/** Nothing of what is typed here is kept. */
export default function Registration() {
  const [typed, setTyped] = useState<Record<string, string>>({});
  return (
    <Screen footer={<Button full label="Proceed to Pay" onPress={() => void go('RegistrationPayment')} />}>
      <Text tone="quiet">Please provide your details</Text>
      {fields.map(([label, placeholder]) => (
        <TextField
          key={label}
          label={label}
          placeholder={placeholder}
          value={typed[label] ?? ''}
          onChange={(text) => setTyped({ ...typed, [label]: text })}
        />
      ))}
    </Screen>
  );
}
