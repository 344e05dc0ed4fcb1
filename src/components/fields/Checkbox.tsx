import { View } from 'react-native';
import { Icon } from '../pictures/Icon';
import { colors } from '../theme';
import { styles, Tick, type TickProps } from './Tick';

export interface CheckboxProps extends TickProps {
  onChange: (checked: boolean) => void;
}

export function Checkbox({ onChange, ...line }: CheckboxProps) {
  const on = { backgroundColor: colors.blue, borderColor: colors.blue };
  return (
    <Tick {...line} role="checkbox" onPress={() => onChange(!line.checked)}>
      <View style={[styles.box, { borderRadius: 6 }, line.checked && on]}>
        {line.checked && <Icon name="check" size={12} color={colors.white} />}
      </View>
    </Tick>
  );
}
