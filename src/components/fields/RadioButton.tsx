import { View } from 'react-native';
import { type FieldProps, Labelled } from './Field';
import { type Option, OptionText, wordsOf } from './Options';
import { RadioMark, Tick } from './Tick';

export interface RadioButtonProps<Value> extends FieldProps {
  options: Option<Value>[];
  value?: Value | null;
  onChange: (value: Value) => void;
}

/** A few options, all in sight. For more than five there is `Choice`. */
export function RadioButton<Value extends string | number | boolean>({
  options,
  value,
  onChange,
  disabled,
  ...around
}: RadioButtonProps<Value>) {
  return (
    <Labelled {...around}>
      <View role="radiogroup" aria-label={around.label}>
        {options.map((option) => {
          const checked = option.value === value;
          return (
            <Tick
              key={String(option.value)}
              role="radio"
              label={wordsOf(option)}
              content={option.note ? <OptionText option={option} /> : undefined}
              checked={checked}
              disabled={disabled}
              onPress={() => onChange(option.value)}
            >
              <RadioMark on={checked} />
            </Tick>
          );
        })}
      </View>
    </Labelled>
  );
}
