import { useEffect, useState } from 'react';
import { capitalised } from '@/basics';
import { Card, Choice, type FieldProps, Labelled, TextField } from '@/components';
import { fieldsOf } from './answers';
import type { RecordKind } from './records';
import { loadRegions, type Regions, regionsFor, withRegion } from './regions';

interface Props extends FieldProps {
  kind: RecordKind;
  /** All fields as JSON. */
  value: string;
  onChange: (value: string) => void;
}

const longest = 50;
const regionFields = ['country', 'state', 'district'];

/** "accountHolderName" gives "Account holder name". */
const labelOf = (field: string) =>
  capitalised(field.replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`)).replace(
    /^(Ifsc|Micr)/,
    (code) => code.toUpperCase(),
  );

/** An address, a place or bank details: several fields that are one answer. */
export function RecordField({ kind, value, onChange, disabled, ...around }: Props) {
  const fields = fieldsOf(kind, value);
  const regions = useRegions(kind !== 'bank');
  const set = (field: string, text: string) =>
    onChange(JSON.stringify(withRegion(fields, field, text, kind)));
  return (
    <Labelled {...around}>
      <Card>
        {Object.entries(fields).map(([field, text]) => {
          const names = regions && regionsFor(regions, field, fields);
          const isChosen = regionFields.includes(field) && (!names || names.length > 0);
          return isChosen ? (
            <Choice
              key={field}
              label={labelOf(field)}
              placeholder="Select item"
              disabled={disabled}
              loading={!names}
              options={(names ?? []).map((name) => ({ value: name, label: name }))}
              value={text}
              text={text}
              onChange={(name) => set(field, name)}
            />
          ) : (
            <TextField
              key={field}
              label={labelOf(field)}
              disabled={disabled}
              maxLength={longest}
              note={`Characters typed: ${text.length}/${longest}`}
              value={text}
              onChange={(typed) => set(field, typed)}
            />
          );
        })}
      </Card>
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
