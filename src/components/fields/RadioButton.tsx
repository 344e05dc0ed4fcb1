import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '../theme';
import type { Option } from './Choice';
import { styles, Tick } from './Tick';

export interface RadioButtonProps<Value> {
  options: Option<Value>[];
  value?: Value | null;
  onChange: (value: Value) => void;
  disabled?: boolean;
  /** Drawn under an option, such as its picture. */
  below?: (value: Value) => ReactNode;
}

/** A few options, all in sight. For more than five there is `Choice`. */
export function RadioButton<Value extends string | number | boolean>({
  options,
  value,
  onChange,
  disabled,
  below,
}: RadioButtonProps<Value>) {
  return (
    <View role="radiogroup">
      {options.map((option) => {
        const checked = option.value === value;
        return (
          <Fragment key={String(option.value)}>
            <Tick
              role="radio"
              label={option.label}
              checked={checked}
              disabled={disabled}
              onPress={() => onChange(option.value)}
            >
              <View style={[styles.box, { borderRadius: 11 }, checked && { borderColor: colors.blue }]}>
                {checked && (
                  <View style={{ width: 10, height: 10, borderRadius: 5, backgroundColor: colors.blue }} />
                )}
              </View>
            </Tick>
            {below?.(option.value)}
          </Fragment>
        );
      })}
    </View>
  );
}
