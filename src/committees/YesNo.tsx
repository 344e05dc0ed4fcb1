import { useState } from 'react';
import { Checkbox, type FieldProps, RadioButton } from '@/components';

interface Props extends FieldProps {
  label: string;
  /** "yes", "no", or "" where the portal hasn't told. */
  value: string;
  onChange: (value: string) => void;
}

const both = [
  { value: 'yes', label: 'Yes' },
  { value: 'no', label: 'No' },
];

/** A tick; where nobody knows how it stands, the user has to say so. */
export function YesNo({ value, onChange, ...field }: Props) {
  const [isUnknown] = useState(value === '');
  return isUnknown ? (
    <RadioButton {...field} required options={both} value={value} onChange={onChange} />
  ) : (
    <Checkbox {...field} value={value === 'yes'} onChange={(on) => onChange(on ? 'yes' : 'no')} />
  );
}
