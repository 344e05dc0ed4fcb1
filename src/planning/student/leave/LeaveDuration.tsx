import { View } from 'react-native';
import { RadioButton, RequiredMark, Text } from '@/components';
import { fullDay, type LeaveForm, specificDuration } from './leaveForm';

interface Props {
  value: LeaveForm['leaveDuration'];
  onChange: (value: LeaveForm['leaveDuration']) => void;
  error?: string;
}

const options = [fullDay, specificDuration].map((value) => ({ value, label: value }));

export const LeaveDuration = ({ value, onChange, error }: Props) => (
  <View>
    <Text kind="note" tone="quiet">
      Leave Duration
      <RequiredMark />
    </Text>
    <RadioButton options={options} value={value} onChange={(chosen) => onChange(chosen as typeof value)} />
    {!!error && (
      <Text role="alert" tone="red">
        {error}
      </Text>
    )}
  </View>
);
