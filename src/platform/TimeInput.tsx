import { type Ref, useState } from 'react';

export interface TimeInputProps {
  ref?: Ref<{ focus(): void }>;
  label?: string;
  /** "HH:mm"; empty while no time is given. */
  value: string;
  onChange: (value: string) => void;
  onFocus: () => void;
  onBlur: () => void;
  disabled?: boolean;
  style: { color: string; paddingRight: number };
}

/** What is typed counts once the field is left: on the way to "11" it reads "01". */
function BrowserTimeInput({ ref, label, value, onChange, onBlur, style, ...input }: TimeInputProps) {
  const [typed, setTyped] = useState<string>();
  const leave = () => {
    setTyped(undefined);
    onBlur();
    if (typed !== undefined && typed !== value) onChange(typed);
  };
  return (
    <input
      {...input}
      ref={ref as Ref<HTMLInputElement>}
      type="time"
      aria-label={label}
      value={typed ?? value}
      onChange={({ target }) => setTyped(target.value)}
      onBlur={leave}
      style={{ ...plain, ...style }}
    />
  );
}

const plain = {
  flex: 1,
  minWidth: 0,
  height: 48,
  boxSizing: 'border-box',
  paddingLeft: 14,
  border: 0,
  outline: 0,
  background: 'none',
  font: '16px system-ui, sans-serif',
  textAlign: 'left',
} as const;

/** The browser's own field for a time of day; nothing where there is none. */
export const TimeInput = typeof document === 'undefined' ? undefined : BrowserTimeInput;
