import { View } from 'react-native';
import { colors } from '../theme';
import { TickedField, type TickedFieldProps } from './Tick';

export const Switch = (field: TickedFieldProps) => (
  <TickedField {...field} role="switch">
    <View
      style={{
        width: 46,
        height: 26,
        padding: 3,
        borderRadius: 13,
        alignItems: field.value ? 'flex-end' : 'flex-start',
        backgroundColor: field.value ? colors.blue : '#8d98ab',
      }}
    >
      <View style={{ width: 20, height: 20, borderRadius: 10, backgroundColor: colors.white }} />
    </View>
  </TickedField>
);
