import type { ReactNode } from 'react';
import { Button, Card, Labelled, Section } from '@/components';

export interface RowsProps<Row> {
  title: string;
  addLabel: string;
  removeLabel: string;
  value: Row[];
  onChange: (rows: Row[]) => void;
  /** In the place of taking a row out at once. */
  onRemove?: (row: Row) => void;
  /** What a new row holds. */
  none: Row;
  problemOf: (row: Row) => string | undefined;
  /** Once there is one, each row says what is wrong with it. */
  error?: string;
  attempt?: number;
  renderFields: (row: Row, change: (row: Row) => void) => ReactNode;
}

/** A part of a form that can be filled in several times; the first one stays. */
export function Rows<Row>(props: RowsProps<Row>) {
  const { title, addLabel, removeLabel, value, onChange, none, problemOf, error, attempt, renderFields } =
    props;
  const { onRemove = (row) => onChange(value.filter((other) => other !== row)) } = props;
  const first = value.findIndex(problemOf);
  return (
    <Section title={title}>
      {value.map((row, at) => (
        <Labelled key={at} error={error && problemOf(row)} attempt={at === first ? attempt : undefined}>
          <Card>
            {renderFields(row, (changed) =>
              onChange(value.map((other) => (other === row ? changed : other))),
            )}
            {at > 0 && <Button kind="plain" icon="times" label={removeLabel} onPress={() => onRemove(row)} />}
          </Card>
        </Labelled>
      ))}
      {value.length === 0 && (
        <Labelled error={error} attempt={attempt}>
          {null}
        </Labelled>
      )}
      <Button
        full
        kind="tint"
        icon="plus"
        label={addLabel}
        onPress={() => onChange([...value, { ...none }])}
      />
    </Section>
  );
}
