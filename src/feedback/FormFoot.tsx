import { StyleSheet, View } from 'react-native';
import { Button, corners, Icon, space, Text, type Tone, tones, touchSize } from '@/components';
import { type AssignedFeedbackForm, expiresAt, isSubmitted } from './forms';
import { usePassed } from './usePassed';

interface Props {
  form: AssignedFeedbackForm;
  submittedText: string;
  expiredText: string;
  onStart: () => void;
}

/** At the foot of a form's details: the way to its questions, or why there is none. */
export function FormFoot({ form, submittedText, expiredText, onStart }: Props) {
  const expired = usePassed(expiresAt(form));
  if (isSubmitted(form)) return <Banner icon="check-circle" tone="green" text={submittedText} />;
  if (expired) return <Banner icon="ban" tone="red" text={expiredText} />;
  return <Button full label="Start Feedback" onPress={onStart} />;
}

function Banner({ icon, tone, text }: { icon: string; tone: Tone; text: string }) {
  return (
    <View style={[styles.banner, { backgroundColor: tones[tone].tint }]}>
      <Icon name={icon} size={18} color={tones[tone].text} />
      <Text kind="strong" tone={tone}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    padding: space.medium,
    borderRadius: corners.control,
  },
});
