import { View } from 'react-native';
import type { Option } from './Choice';
import { RadioMark, Tick } from './Tick';

export interface RadioButtonProps<Value> {
  options: Option<Value>[];
  value?: Value | null;
  onChange: (value: Value) => void;
  disabled?: boolean;
}

/** A few options, all in sight. For more than five there is `Choice`. */
export function RadioButton<Value extends string | number | boolean>({
  options,
  value,
  onChange,
  disabled,
}: RadioButtonProps<Value>) {
  return (
    <View role="radiogroup">
      {options.map((option) => {
        const checked = option.value === value;
        return (
          <Tick
            key={String(option.value)}
            role="radio"
            label={option.label}
            checked={checked}
            disabled={disabled}
            onPress={() => onChange(option.value)}
          >
            <RadioMark on={checked} />
          </Tick>
        );
      })}
    </View>
  );
}
