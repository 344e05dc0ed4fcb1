/*
 * Shows several chosen values in a field or pill and lets them be changed in a sheet. Opening
 * copies the caller's `value` into a draft, `Ticks` edits that draft, and the button at the bottom
 * closes the sheet and passes the draft to `onChange`. Closing in another way leaves `value` as it
 * was.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { Id } from '@/storage';
import { Button } from '../buttons/Button';
import { FilterPill } from '../lists/FilterRow';
import { space } from '../theme';
import { type FieldProps, PickedField } from './Field';
import { OptionSheet } from './OptionSheet';
import { isLong, useSeen } from './Options';
import { type TickListProps, Ticks } from './TickList';

export interface ChoicesProps<Value extends Id> extends FieldProps, TickListProps<Value> {
  placeholder?: string;
  /** What the field shows while something is chosen; their names unless given. */
  text?: string;
  /** On the button that takes the choice over. */
  action?: string;
  /** For a `FilterRow`. */
  pill?: boolean;
}

/** How many names the field shows. */
const few = 3;

/** A field whose value is several of a list. */
export function Choices<Value extends Id>(props: ChoicesProps<Value>) {
  const { label, hideLabel, required, error, note, disabled, attempt, ...choice } = props;
  const { value, onChange, placeholder = 'Select', text, action = 'Done', pill, ...options } = choice;
  const [open, setOpen] = useState(false);
  // The draft is filled at each opening, so ticks left from an abandoned one don't come back.
  // While it differs from `value`, a tap beside the sheet doesn't close it. The comparison heeds
  // order: 1,2 against 2,1 counts as changed.
  const [ticked, setTicked] = useState<Value[]>([]);
  const seen = useSeen(options);
  const close = () => setOpen(false);
  const Picked = pill ? FilterPill : PickedField;

  // Five values with known labels give "A, B, C and 2 more".
  const names = value.slice(0, few).map((id) => seen[String(id)]?.label);
  const rest = value.length - names.length;
  const named = names.join(', ') + (rest > 0 ? ` and ${rest} more` : '');
  // One missing label among the first three turns the whole text into a count, such as "5
  // selected". A pill names a single value only, and counts from two on.
  const isNamed = names.every(Boolean) && !(pill && value.length > 1);
  const chosen = text ?? (isNamed ? named : `${value.length} selected`);

  return (
    <>
      <Picked
        {...{ label, hideLabel, required, error, note, disabled, attempt, placeholder }}
        text={value.length > 0 ? chosen : undefined}
        icon="chevron-down"
        onPress={() => {
          setTicked([...value]);
          setOpen(true);
        }}
      />
      <OptionSheet
        open={open}
        title={label || placeholder}
        tall={isLong(options)}
        onClose={close}
        closeOnPressMask={ticked.join() === value.join()}
      >
        <Ticks {...options} seen={seen} value={ticked} onChange={setTicked} />
        <View style={{ padding: space.page }}>
          <Button
            full
            label={action}
            onPress={() => {
              close();
              onChange(ticked);
            }}
          />
        </View>
      </OptionSheet>
    </>
  );
}
