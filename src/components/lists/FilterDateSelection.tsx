import { useState } from 'react';
import { DayPicker } from '../fields/DateField';
import { FilterPill } from './FilterRow';

export interface FilterDateSelectionProps {
  label?: string;
  /** "YYYY-MM-DD", or an empty text. */
  currentSelected: string;
  /** Given the picked day, or an empty text when it was taken away. */
  onSelect: (day: string) => void;
  minDate?: string;
  maxDate?: string;
}

/** A day in a `FilterRow`. */
export function FilterDateSelection({
  label = 'Date',
  currentSelected,
  onSelect,
  minDate,
  maxDate,
}: FilterDateSelectionProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <FilterPill
        label={label}
        text={currentSelected}
        placeholder="YYYY-MM-DD"
        icon="calendar-alt"
        onPress={() => setOpen(true)}
        onClear={() => onSelect('')}
      />
      <DayPicker
        open={open}
        label={label}
        value={currentSelected}
        from={minDate}
        to={maxDate}
        onCancel={() => setOpen(false)}
        onPick={(day) => {
          setOpen(false);
          onSelect(day);
        }}
      />
    </>
  );
}
