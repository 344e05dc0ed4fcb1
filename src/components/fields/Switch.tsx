import { View } from 'react-native';
import { colors } from '../theme';
import { Tick, type TickProps } from './Tick';

export interface SwitchProps extends TickProps {
  onChange: (checked: boolean) => void;
}

export function Switch({ onChange, ...line }: SwitchProps) {
  return (
    <Tick {...line} role="switch" onPress={() => onChange(!line.checked)}>
      <View
        style={{
          width: 46,
          height: 26,
          padding: 3,
          borderRadius: 13,
          alignItems: line.checked ? 'flex-end' : 'flex-start',
          backgroundColor: line.checked ? colors.blue : '#8d98ab',
        }}
      >
        <View style={{ width: 20, height: 20, borderRadius: 10, backgroundColor: colors.white }} />
      </View>
    </Tick>
  );
}
