import { useEffect, useState } from 'react';
import { capitalised } from '@/basics';
import { Card, Choice, type FieldProps, Labelled, TextField } from '@/components';
import { fieldsOf } from './answers';
import { wrongFields } from './checks';
import type { RecordKind } from './records';
import { loadRegions, type Regions, regionsFor, withRegion } from './regions';

interface Props extends FieldProps {
  kind: RecordKind;
  /** All fields as JSON. */
  value: string;
  onChange: (value: string) => void;
}

const longest = 50;
/** What is chosen from the regions, and within what. */
const within: Record<string, string | undefined> = {
  country: undefined,
  state: 'country',
  district: 'state',
};

/** "accountHolderName" gives "Account holder name". */
const labelOf = (field: string) =>
  capitalised(field.replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`)).replace(
    /^(Ifsc|Micr)/,
    (code) => code.toUpperCase(),
  );

/** An address, a place or bank details: several fields that are one answer. */
export function RecordField({ kind, value, onChange, disabled, attempt, ...around }: Props) {
  const { required, error } = around;
  const fields = fieldsOf(kind, value);
  const regions = useRegions(kind !== 'bank');
  const set = (field: string, text: string) =>
    onChange(JSON.stringify(withRegion(fields, field, text, kind)));

  // Once it was found wrong, each field tells by itself whether it still is.
  const [isJudged, setJudged] = useState(false);
  if (error && !isJudged) setJudged(true);
  const wrong = required && isJudged ? wrongFields(kind, value).map(([field]) => field) : [];

  const fieldOf = ([field, text]: [string, string]) => {
    const label = labelOf(field);
    const outer = within[field];
    const waitsFor = !text && outer && fields[outer] === '' ? outer : undefined;
    const problem = text.trim() ? 'not valid' : 'missing';
    const one = {
      label,
      required,
      disabled,
      error: wrong.includes(field) && !waitsFor ? `${label} is ${problem}` : undefined,
      attempt: field === wrong[0] ? attempt : undefined,
      value: text,
      onChange: (next: string) => set(field, next),
    };
    const names = regions && regionsFor(regions, field, fields);
    return field in within && (!names || names.length > 0 || waitsFor) ? (
      <Choice
        key={field}
        {...one}
        disabled={disabled || !!waitsFor}
        placeholder={waitsFor ? `Select the ${waitsFor} first` : 'Select item'}
        loading={!names}
        options={(names ?? []).map((name) => ({ value: name, label: name }))}
        text={text}
        onClear={required ? undefined : () => set(field, '')}
      />
    ) : (
      <TextField
        key={field}
        {...one}
        maxLength={longest}
        note={`Characters typed: ${text.length}/${longest}`}
      />
    );
  };
  return (
    <Labelled {...around}>
      <Card>{Object.entries(fields).map(fieldOf)}</Card>
    </Labelled>
  );
}

/** Nothing while they are loaded; where that fails, everything is typed. */
function useRegions(wanted: boolean) {
  const [regions, setRegions] = useState<Regions>();
  useEffect(() => {
    if (wanted) loadRegions().then(setRegions, () => setRegions({}));
  }, [wanted]);
  return regions;
}
