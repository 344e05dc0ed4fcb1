/*
 * Shows one chosen value in a field or pill and opens a sheet of options when that is pressed. The
 * caller holds the value; the only state kept here is whether the sheet is open and the options
 * seen so far. `useSeen` turns the value into an option for the field's text, while `OptionList`
 * searches and draws the rows. Pressing a row closes the sheet and hands the option's value to
 * `onChange`.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { sameId } from '@/basics';
import { FilterPill } from '../lists/FilterRow';
import { Icon } from '../pictures/Icon';
import { colors, space, touchSize } from '../theme';
import { type FieldProps, PickedField } from './Field';
import { OptionSheet } from './OptionSheet';
import { isLong, OptionList, type OptionsProps, OptionText, useSeen, wordsOf } from './Options';

export interface ChoiceProps<Value> extends FieldProps, OptionsProps<Value> {
  /** Compared as text. */
  value?: Value | null;
  onChange: (value: Value) => void;
  /**
   * Also the sheet's title and the list's name when there is no label.
   */
  placeholder?: string;
  /** What is chosen, where it may not be among the options yet. */
  text?: string;
  /** For a `FilterRow`. */
  pill?: boolean;
  /** Offers "Clear" in the sheet. */
  onClear?: () => void;
}

/** A field whose value is one of a list. */
export function Choice<Value extends string | number | boolean>(props: ChoiceProps<Value>) {
  // The props are split in two steps: these go to the field, and what is left after the next line
  // goes to `OptionList`. A new prop of `ChoiceProps` that isn't taken out in either line ends up
  // in the list.
  const { label, hideLabel, required, error, note, disabled, attempt, ...choice } = props;
  const { value, onChange, placeholder = 'Select', text, pill, onClear, ...options } = choice;
  const [open, setOpen] = useState(false);
  const seen = useSeen(options);
  // Only undefined and null count as no value, so 0 and false can be chosen. Keys are text: a
  // value of "7" finds the option whose value is the number 7. When nothing is found, the field
  // falls back to `text` and the sheet offers no "Clear".
  const chosen = value === undefined || value === null ? undefined : seen[String(value)];
  const close = () => setOpen(false);
  const Picked = pill ? FilterPill : PickedField;

  return (
    <>
      <Picked
        {...{ label, hideLabel, required, error, note, disabled, attempt, placeholder }}
        text={chosen?.label ?? text}
        icon="chevron-down"
        onPress={() => setOpen(true)}
      />
      <OptionSheet
        open={open}
        title={label || placeholder}
        tall={isLong(options)}
        onClose={close}
        onClear={
          onClear && chosen
            ? () => {
                close();
                onClear();
              }
            : undefined
        }
      >
        <OptionList
          {...options}
          choiceOf={label || placeholder}
          renderOption={(option) => {
            const isChosen = sameId(option.value, chosen?.value);
            return (
              <Pressable
                role="option"
                aria-label={wordsOf(option)}
                aria-selected={isChosen}
                aria-disabled={!!option.disabled}
                disabled={!!option.disabled}
                onPress={() => {
                  // A press is the whole choice, with no draft to confirm: pressing the chosen
                  // option again also closes the sheet and calls `onChange` with the same value.
                  close();
                  onChange(option.value);
                }}
                style={({ pressed }) => [
                  styles.option,
                  pressed && { backgroundColor: colors.ground },
                  option.disabled && { opacity: 0.5 },
                ]}
              >
                <OptionText option={option} people={options.people} strong={isChosen} />
                {isChosen && <Icon name="check" size={16} color={colors.blue} />}
              </Pressable>
            );
          }}
        />
      </OptionSheet>
    </>
  );
}

const styles = StyleSheet.create({
  option: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.page,
    paddingVertical: space.small,
  },
});
