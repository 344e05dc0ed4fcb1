import { View } from 'react-native';
import { Status, space, Text } from '@/components';
import { type AssignedFeedbackForm, expiresAt, isSubmitted, validFrom, validTo } from './forms';
import { usePassed } from './usePassed';

/** Whether the form is answered, and whether it is too late for that. */
export function FormStatus({ form, submittedWord }: { form: AssignedFeedbackForm; submittedWord: string }) {
  const expired = usePassed(expiresAt(form));
  const submitted = isSubmitted(form);
  return (
    <View style={{ alignItems: 'flex-end', gap: space.tiny }}>
      <Status word={submitted ? submittedWord : 'Pending'} tone={submitted ? 'green' : 'amber'} />
      {expired && !submitted && <Status word="Expired" tone="red" />}
    </View>
  );
}

export function Validity({ form }: { form: AssignedFeedbackForm }) {
  return (
    <View style={{ gap: space.tiny }}>
      <ValidityLine label="Valid From: " moment={validFrom(form)} />
      <ValidityLine label="Valid To: " moment={validTo(form)} />
    </View>
  );
}

function ValidityLine({ label, moment }: { label: string; moment: string }) {
  return (
    <Text tone="quiet">
      <Text kind="strong" tone="quiet">
        {label}
      </Text>
      {moment}
    </Text>
  );
}
