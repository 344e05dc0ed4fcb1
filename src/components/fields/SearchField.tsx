import { useEffect, useEffectEvent, useState } from 'react';
import { TextField } from './TextField';

interface Props {
  value: string;
  /** Given the text once typing pauses: an `input` of `usePagedList` is asked for once, not with each letter. */
  onChange: (text: string) => void;
  placeholder?: string;
  /** Milliseconds; 0 for what is searched on the device. */
  pause?: number;
}

/** Narrows a list by what is typed. */
export function SearchField({ value, onChange, placeholder = 'Search', pause = 500 }: Props) {
  const [text, setText] = useState(value);
  const [told, setTold] = useState(value);
  const [before, setBefore] = useState(value);
  if (value !== before) {
    setBefore(value);
    // Changed by something else, such as a button that takes all filters away.
    if (value !== told) setText(value);
  }

  const tell = (typed: string) => {
    const next = typed.trimEnd();
    setTold(next);
    if (next !== value) onChange(next);
  };
  const type = (typed: string) => {
    setText(typed);
    if (!pause || !typed) tell(typed);
  };
  const paused = useEffectEvent(() => tell(text));
  useEffect(() => {
    if (text.trimEnd() === told) return;
    const timer = setTimeout(() => paused(), pause);
    return () => clearTimeout(timer);
  }, [text]);

  return (
    <TextField
      icon="search"
      placeholder={placeholder}
      value={text}
      onChange={type}
      onSubmit={() => tell(text)}
      onClear={() => type('')}
    />
  );
}
